// What all game tables have in common: rows under text keys, in the order of adding, built whole on first use.
#pragma once

#include "base/OrderedMap.h"

#include <string>
#include <string_view>

namespace Config
{
// Each table derives from this with its own row: struct ItemConfig : Table<ItemConfig, ItemCell> { void InitData(); };
// InitData adds every row; afterwards nothing changes. Rows are compared by their address.
template <class Self, class Row> class Table
{
public:
    OrderedMap<std::string, Row> AllData;

    static Self& getInstace()
    {
        static Self* const table = []
        {
            auto* made = new Self; // lives as long as the process, so that no reader outlives it
            made->InitData();
            return made;
        }();
        return *table;
    }

    const Row* getCell(std::string_view key) const { return AllData.Find(key); }
    const Row* getCell(int key) const { return AllData.Find(std::string_view(std::to_string(key))); }
    int GetRowNum() const { return int(AllData.Count()); }

protected:
    Table() = default;
    void Add(int key, Row row) { AllData.Add(std::to_string(key), std::move(row)); }
};

// Assets and text keys come in families with two-digit numbers: Numbered("trophy_0", 7) is "trophy_007".
inline std::string Numbered(std::string_view stem, int number)
{
    std::string name(stem);
    name += char('0' + number / 10);
    name += char('0' + number % 10);
    return name;
}
} // namespace Config
