#pragma once

#include <string_view>

#include "client/core/debug/command_runner.h"

namespace qs::debug {

struct DebugParameterParser {
  // What somebody typed in, as the parameter's type; none for a type that cannot be typed in. Throws FormatException
  // or OverflowException for what is no such number.
  static DebugArgument Parse(const DebugParameter& parameter, std::string_view text);
};

}  // namespace qs::debug
