/*
 * Parses the text into ordered members, replaces numbers that are whole in all but notation, and
 * writes the result with line breaks and indentation. Cleaning reaches one list deep, while the
 * writer recurses through the whole tree.
 */
#include "client/features/native_slots/bridge/impl/clear_json_floats.h"

#include <cmath>
#include <cstdint>
#include <utility>

#include "base/json.h"
#include "client/features/slots/player/payload_translators.h"

namespace qs::native_slots {
namespace {

constexpr double kTolerance = 0.0001;

Json CleanupValue(const Json& value) {
  // A number without a point or exponent is kept as it is, so a large integer loses no digits by
  // passing through double.
  if (!value.IsNumber() || value.NumberDigits().find_first_of(".eE") == std::string_view::npos) return value;
  const auto number = value.As<double>();
  const double whole = std::trunc(number);
  // Two to the 63rd, the first value past std::int64_t. It is excluded below and its negative
  // allowed, since casting a double outside that range is undefined. So 150.0 becomes 150, while
  // 2.5 and 1e300 stay.
  constexpr double kEnd = 9223372036854775808.0;
  const bool isWhole = std::abs(number - whole) < kTolerance && whole >= -kEnd && whole < kEnd;
  return isWhole ? Json(static_cast<std::int64_t>(whole)) : value;
}

// newLine holds the line break and the current indentation, and each level adds two spaces. Empty
// lists and objects have nothing to indent and reach the last branch.
void WriteIndented(std::string& text, const Json& json, const std::string& newLine = "\n") {
  const std::string indented = newLine + "  ";
  if (!json.Items().empty()) {
    const char* before = "[";
    for (const Json& each : json.Items()) {
      text.append(std::exchange(before, ",")).append(indented);
      WriteIndented(text, each, indented);
    }
    text.append(newLine).append("]");
  } else if (!json.Members().empty()) {
    const char* before = "{";
    for (const auto& [name, value] : json.Members()) {
      text.append(std::exchange(before, ",")).append(indented).append(Json(name).ToString()).append(": ");
      WriteIndented(text, value, indented);
    }
    text.append(newLine).append("}");
  } else {
    text.append(json.ToString());
  }
}

}  // namespace

std::string ClearJsonFloats(const std::string& json) {
  if (json.empty()) return json;
  JsonObject members = slots::detail::ParsePayloadObject(json).Members();
  for (auto member = members.begin(); member != members.end(); ++member) {
    if (member->second.IsArray()) {
      JsonArray items = member->second.Items();
      for (Json& each : items) each = CleanupValue(each);
      member.value() = std::move(items);
    } else {
      member.value() = CleanupValue(member->second);
    }
  }
  std::string cleaned;
  WriteIndented(cleaned, std::move(members));
  return cleaned;
}

}  // namespace qs::native_slots
