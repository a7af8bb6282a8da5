/*
 * Turns registered command classes and objects into runnable commands. Both forms of Find create
 * an object from its catalogue entry, let it describe itself into a CommandList and take the
 * result. The listing form also covers the objects in DebugCommandRegister, while the lookup by
 * name searches the catalogue alone.
 */
#include "client/core/debug/debug_command_finder.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "client/core/debug/debug_command_register.h"

namespace qs::debug {
namespace {

std::vector<CommandRunner> CommandsOf(const std::shared_ptr<DebugCommand>& instance) {
  // The list gives each runner a share of the instance, which keeps a newly created object alive
  // after this call.
  CommandList commands(instance);
  instance->Describe(commands);
  return commands.Take();
}

}  // namespace

std::vector<CommandGroup> DebugCommandFinder::Find(Container& container) {
  std::vector<CommandGroup> groups;
  for (const auto& each : DebugCommandCatalogue::Entries()) {
    groups.push_back({each.Type.Name(), CommandsOf(each.Make(container))});
  }
  for (const auto& each : DebugCommandRegister::CommandClasses()) {
    groups.push_back({each->Type().Name(), CommandsOf(each)});
  }
  return groups;
}

std::optional<CommandRunner> DebugCommandFinder::Find(Container& container, std::string_view commandName,
                                                      bool (*isWanted)(const DebugCommandCatalogue::Entry&)) {
  const auto& entries = DebugCommandCatalogue::Entries();
  const auto entry = std::find_if(entries.begin(), entries.end(), isWanted);
  if (entry == entries.end()) return std::nullopt;

  // Only the first matching class is created, so a command that a later match declares is not
  // found.
  auto commands = CommandsOf(entry->Make(container));
  // Compares CommandName, because Name has "..." appended when the method takes parameters.
  const auto command = std::find_if(commands.begin(), commands.end(),
                                    [&](const CommandRunner& each) { return each.CommandName == commandName; });
  if (command == commands.end()) return std::nullopt;
  return std::move(*command);
}

}  // namespace qs::debug
