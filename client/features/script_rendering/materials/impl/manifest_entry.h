#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "base/json.h"

namespace qs::script_rendering {

class BufferedFileStream;

// Read a value of an entry in a native manifest. They throw FormatException if there is none.
const Json& Require(const Json& entry, std::string_view key);
std::uint32_t RequireUint(const Json& entry, std::string_view key);
bool RequireBool(const Json& entry, std::string_view key);
float RequireFloat(const Json& entry, std::string_view key);

// The entry's data in the scene file.
std::vector<std::uint8_t> ReadData(const Json& entry, BufferedFileStream& stream);

}  // namespace qs::script_rendering
