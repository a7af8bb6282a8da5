/*
 * Checks a method command's arguments against its declared parameters before calling the bound
 * function, which unpacks them by type.
 */
#include "client/core/debug/command_runner.h"

#include "base/exception.h"

namespace qs::debug {

void CommandRunner::Execute(const std::vector<DebugArgument>& arguments) const {
  if (!Method) throw InvalidOperationException(CommandName + " is not a command that can be run");
  if (arguments.size() != Parameters.size()) throw ArgumentException(CommandName + " takes other arguments");
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    // The enum follows the order of the variant's alternatives, so Int32, which is 2, wants index
    // 2. Other is 0 and accepts any argument.
    const auto wanted = static_cast<std::size_t>(Parameters[i].Type);
    if (wanted != 0 && arguments[i].index() != wanted) {
      throw ArgumentException(CommandName + " takes another type for " + Parameters[i].Name);
    }
  }
  Method(arguments);
}

}  // namespace qs::debug
