#pragma once

#include <string_view>

#include "client/core/debug/command_runner.h"

namespace qs::debug {

struct DebugParameterParser {
  // Converts typed text to the parameter's type; monostate for a type that cannot be typed in. Throws FormatException
  // or OverflowException for an invalid number.
  static DebugArgument Parse(const DebugParameter& parameter, std::string_view text);
};

}  // namespace qs::debug
