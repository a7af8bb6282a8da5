#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "client/core/debug/command_runner.h"
#include "client/core/debug/debug_command.h"

namespace qs::debug {

// Finds the console's commands. Each call creates new command objects, which live as long as the returned list. An
// exception from their constructors propagates to the caller.
struct DebugCommandFinder {
  // Returns a group for each class, even one without commands, then a group for each object in DebugCommandRegister.
  static std::vector<CommandGroup> Find(Container& container);

  // Finds a command by its declared name in the first class that is T or derives from T.
  template <class T>
  static std::optional<CommandRunner> Find(Container& container, std::string_view commandName) {
    return Find(container, commandName, [](const DebugCommandCatalogue::Entry& entry) {
      try {
        entry.ThrowPointer();
      } catch (T*) {
        return true;
      } catch (...) {
      }
      return false;
    });
  }

 private:
  static std::optional<CommandRunner> Find(Container& container, std::string_view commandName,
                                           bool (*isWanted)(const DebugCommandCatalogue::Entry&));
};

}  // namespace qs::debug
