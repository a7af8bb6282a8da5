/*
 * Fuzz target that parses the same bytes as each parameter type in turn and accepts the library's
 * own exceptions as normal rejections.
 */
#include "base/exception.h"
#include "client/core/debug/debug_parameter_parser.h"

using namespace qs;
using namespace qs::debug;

// What a tester types as the argument of a command.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  // Relies on Other being first and Double last; a type added after Double needs a new bound.
  for (int type = 0; type <= static_cast<int>(DebugParameterType::Double); ++type) {
    try {
      DebugParameterParser::Parse({.Type = static_cast<DebugParameterType>(type)},
                                  {reinterpret_cast<const char*>(data), size});
    } catch (const Exception&) {
    }
  }
  return 0;
}
