#pragma once

#include <string>

namespace qs::native_slots {

// The slot engine writes every number of an event as a double. Returns the text with whole numbers written as integers,
// but only in its own members and in lists among them. Other numbers keep their digits and all members their order,
// since the text may be signed. Throws JsonException unless the text is empty or a JSON object.
std::string ClearJsonFloats(const std::string& json);

}  // namespace qs::native_slots
