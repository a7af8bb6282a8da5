#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "client/core/debug/command_runner.h"
#include "client/core/debug/debug_command.h"

namespace qs::debug {

// What the console offers. Everything in a list belongs to objects made for it, which live as long as it does; what one
// of them throws while it is made reaches the caller.
struct DebugCommandFinder {
  // A group for each class, also for one without commands, then one for each object of DebugCommandRegister.
  static std::vector<CommandGroup> Find(Container& container);

  // One command of the first class that is T or derives from it, by the name that it was declared with.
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
