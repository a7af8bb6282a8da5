/*
 * Finds a command class in the catalogue by its name, constructs only that class, and keeps the
 * runners that its Describe adds to a list. Lookups and runs then search these runners, and an
 * unknown class or command throws ArgumentException.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/core/debug/debug_command.h"

namespace qs::debug {

// The commands of one class, created as the console creates them when it opens:
//
//   const ConsoleCommands commands(container, "WalletDebugCommand");
//   commands.Run("SetCoins", {1000});
class ConsoleCommands {
 public:
  ConsoleCommands(Container& container, std::string_view className) {
    for (const auto& each : DebugCommandCatalogue::Entries()) {
      if (each.Type.Name() != className) continue;
      const auto instance = each.Make(container);
      CommandList list(instance);
      instance->Describe(list);
      _commands = list.Take();
      return;
    }
    throw ArgumentException("There is no command class " + std::string(className));
  }

  const std::vector<CommandRunner>& All() const { return _commands; }
  // Compares the command name, so a command displayed as "Pay..." is found as "Pay". The reference
  // stays valid only as long as this object lives.
  const CommandRunner& operator[](std::string_view name) const {
    for (const CommandRunner& each : _commands) {
      if (each.CommandName == name) return each;
    }
    throw ArgumentException("There is no command " + std::string(name));
  }
  void Run(std::string_view name, const std::vector<DebugArgument>& arguments = {}) const {
    (*this)[name].Execute(arguments);
  }

 private:
  std::vector<CommandRunner> _commands;
};

}  // namespace qs::debug
