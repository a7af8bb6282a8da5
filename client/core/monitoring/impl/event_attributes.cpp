/*
 * Builds a new attribute object and leaves the input unchanged. Every entry goes through Add,
 * which refuses a name that is already taken, so a split part such as "a 1" collides with a real
 * attribute "a 1".
 */
#include "client/core/monitoring/impl/event_attributes.h"

#include <algorithm>

#include "base/log/log.h"
#include "base/text.h"

namespace qs::monitoring {
namespace {

void Add(JsonObject& attributes, const std::string& name, Json value) {
  if (!attributes.emplace(name, std::move(value)).second) throw ArgumentException("There are two attributes " + name);
}

// With a limit of 4, "abcdefghij" under "name" becomes "name": "abcd", "name 1": "efgh" and "name
// 2": "ij".
void AddText(JsonObject& attributes, const std::string& name, std::string_view text, std::size_t maxUnits) {
  int part = 0;
  while (!text.empty()) {
    const std::string_view piece = TruncateUtf16(text, maxUnits);
    Add(attributes, part == 0 ? name : name + " " + std::to_string(part), piece);
    text.remove_prefix(piece.size());
    ++part;
  }
}

}  // namespace

JsonObject ToEventAttributes(const JsonObject& attributes, int maxLength) {
  // With a smaller limit a piece could be empty, and the loop in AddText would never advance.
  const std::size_t maxUnits = std::max(maxLength, 2);  // one character takes up to 2 units
  JsonObject converted;
  for (const auto& [name, value] : attributes) {
    if (name.empty()) continue;
    if (value.IsNull() || value == Json("")) {
      Log::Debug(nullptr, "Null or empty string value with Key: " + name + ". Replacing with Default value, No value");
      Add(converted, name, "No value");
    } else if (value.IsText()) {
      AddText(converted, name, value.As<std::string>(), maxUnits);
    } else {
      Add(converted, name, value);
    }
  }
  return converted;
}

}  // namespace qs::monitoring
