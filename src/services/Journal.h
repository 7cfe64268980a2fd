// Plain files in the data folder take the place of services on the network: a line of JSON for each thing told.
#pragma once

#include "engine/assets/Json.h"

namespace Journal
{
// Never throws: who reports an event must not fail by it.
void Add(const std::string& file, const Json& line);
} // namespace Journal
