/*
 * Reads JSON values leniently, so that the number 5 and the text "5" give the same result. TextOf
 * is the base: the number readers parse its text, and what can't be read becomes 0, false or an
 * empty text instead of an error. The array readers apply these functions item by item, and
 * FindNode walks down nested members.
 */
#include "client/features/script_rendering/frames/json_nodes.h"

#include <cmath>
#include <limits>

#include "base/parse_number.h"
#include "base/text.h"

namespace qs::script_rendering {
namespace {

template <class T>
std::vector<T> ToArray(const Json& node, T (*valueOf)(const Json&)) {
  // An unreadable item still adds its fallback value, so positions match those in the node.
  std::vector<T> values;
  for (const Json& each : node.Items()) values.push_back(valueOf(each));
  return values;
}

float FloatOf(const Json& node) { return static_cast<float>(NumberOf(node)); }

}  // namespace

std::string TextOf(const Json& node) {
  switch (node.GetKind()) {
    case Json::Kind::Text:
      return node.As<std::string>();
    case Json::Kind::Number:
      // Passing on the digits, not a double, lets IntegerOf read whole numbers above 2^53 exactly.
      return std::string(node.NumberDigits());
    case Json::Kind::Bool:
      return node.As<bool>() ? "true" : "false";
    default:
      return {};
  }
}

std::int64_t IntegerOf(const Json& node) {
  // Other numbers go through a double and lose their fraction: 2.9 gives 2.
  if (const auto whole = TryParseNumber<std::int64_t>(TextOf(node))) return *whole;
  // The largest double below the limit. Converting a larger one, or no number, is undefined.
  constexpr double kLimit = 9223372036854774784.0;
  const double number = NumberOf(node);
  // NaN fails both comparisons and so gives 0 too.
  return number >= -kLimit && number <= kLimit ? static_cast<std::int64_t>(number) : 0;
}

// Numbers outside the range give 0 and don't wrap: -1 and 4294967296 both become 0.
std::uint32_t HashOf(const Json& node) {
  const std::int64_t number = IntegerOf(node);
  return number >= 0 && number <= std::numeric_limits<std::uint32_t>::max() ? static_cast<std::uint32_t>(number) : 0;
}

double NumberOf(const Json& node) { return TryParseNumber<double>(TextOf(node)).value_or(0); }

// Only a number node is compared with 0. The text "1" is false, while "TRUE" is true.
bool FlagOf(const Json& node) {
  if (node.IsNumber()) return NumberOf(node) != 0;
  return ToLower(TextOf(node)) == "true";
}

std::vector<std::uint32_t> ToUIntArray(const Json& node) { return ToArray(node, HashOf); }
std::vector<std::int64_t> ToLongArray(const Json& node) { return ToArray(node, IntegerOf); }
std::vector<float> ToFloatArray(const Json& node) { return ToArray(node, FloatOf); }
std::vector<bool> ToBoolArray(const Json& node) { return ToArray(node, FlagOf); }
std::vector<std::string> ToStringArray(const Json& node) { return ToArray(node, TextOf); }

// The path "a/b" looks up "a", then "b" inside it. The result points into the tree of `start` and
// lives no longer than that.
const Json* FindNode(const Json& start, std::string_view path) {
  const Json* found = &start;
  while (true) {
    const std::size_t end = path.find('/');
    const auto& members = found->Members();
    const auto member = members.find(path.substr(0, end));
    if (member == members.end()) return nullptr;
    found = &member->second;
    if (end == std::string_view::npos) return found;
    path.remove_prefix(end + 1);
  }
}

std::string GetValueWithDefault(const Json& node, std::string_view key, std::string_view defaultValue) {
  // An empty text, an array or an object counts as missing as well.
  const std::string text = TextOf(node[key]);
  return text.empty() ? std::string(defaultValue) : text;
}

}  // namespace qs::script_rendering
