// What stands behind a large amount of money; the key is the power of 1000.
#pragma once

#include "data/Table.h"

namespace Config
{
struct UnitsCell
{
    std::string unit;
};

class UnitsConfig : public Table<UnitsConfig, UnitsCell>
{
public:
    void InitData();
};
} // namespace Config
