#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/json.h"

namespace qs::script_rendering {

// How the layer reads the JSON of script games: leniently, since games of many versions are still played. A missing
// value, or one of another type, counts as 0, false or empty; numbers and flags may also be written as texts.

std::string TextOf(const Json& node);
std::int64_t IntegerOf(const Json& node);
std::uint32_t HashOf(const Json& node);  // the ids and hashes of the layer
double NumberOf(const Json& node);
bool FlagOf(const Json& node);

// Each of these is empty if the node is not an array.
std::vector<std::uint32_t> ToUIntArray(const Json& node);
std::vector<std::int64_t> ToLongArray(const Json& node);
std::vector<float> ToFloatArray(const Json& node);
std::vector<bool> ToBoolArray(const Json& node);
std::vector<std::string> ToStringArray(const Json& node);

// Follows member names that are separated by slashes: "catalog/textures/entry". Returns null if one is missing. The
// result points into `start`.
const Json* FindNode(const Json& start, std::string_view path);

// The default also replaces an empty text.
std::string GetValueWithDefault(const Json& node, std::string_view key, std::string_view defaultValue);

}  // namespace qs::script_rendering
