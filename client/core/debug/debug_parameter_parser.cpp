/*
 * Converts text typed on the console into the variant alternative that matches the parameter's
 * declared type, as CommandRunner::Execute requires.
 */
#include "client/core/debug/debug_parameter_parser.h"

#include <algorithm>
#include <string>

#include "base/parse_number.h"

namespace qs::debug {
namespace {

// Removes thousands separators, as in "1,500.25".
std::string WithoutGroups(std::string_view text) {
  // Only commas before the first point are removed: "1,500.25" becomes "1500.25", but "1.5,0"
  // keeps its comma. Without a point, all commas go.
  std::string digits(text);
  const auto fraction = std::find(digits.begin(), digits.end(), '.');
  digits.erase(std::remove(digits.begin(), fraction, ','), fraction);
  return digits;
}

}  // namespace

DebugArgument DebugParameterParser::Parse(const DebugParameter& parameter, std::string_view text) {
  switch (parameter.Type) {
    case DebugParameterType::String:
      return std::string(text);
    case DebugParameterType::Int32:
      // Whole numbers reach ParseNumber with any commas still in them; separators are removed only
      // for float and double.
      return ParseNumber<std::int32_t>(text);
    case DebugParameterType::Single:
      return ParseNumber<float>(WithoutGroups(text));
    case DebugParameterType::Int64:
      return ParseNumber<std::int64_t>(text);
    case DebugParameterType::Double:
      return ParseNumber<double>(WithoutGroups(text));
    case DebugParameterType::Other:
      break;
  }
  // Gives monostate, index 0.
  return {};
}

}  // namespace qs::debug
