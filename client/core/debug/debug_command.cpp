/*
 * Builds the list of console commands for one object. Each way of adding a command goes through
 * AddRunner, which appends a runner with the shared fields filled in, and the caller then sets the
 * part that belongs to its kind. Take hands the finished list over, so it comes last.
 */
#include "client/core/debug/debug_command.h"

#include <algorithm>

#include "base/exception.h"

namespace qs::debug {

void CommandList::Add(std::string_view name, DebugToggle toggle, CommandNotes notes) {
  if (!toggle.IsEnabled) return;
  AddRunner(CommandRunnerType::Toggle, name, std::move(notes)).Toggle = std::move(toggle);
}

void CommandList::Add(std::string_view name, DebugDisplay display, CommandNotes notes) {
  if (!display) return;
  AddRunner(CommandRunnerType::Display, name, std::move(notes)).Display = std::move(display);
}

std::vector<CommandRunner> CommandList::Take() {
  // Toggle A, method B, display C, method D becomes B, D, A, C. The stable form is needed to keep
  // the order of declaration within both halves.
  std::stable_partition(_runners.begin(), _runners.end(),
                        [](const CommandRunner& each) { return each.Type == CommandRunnerType::Method; });
  return std::move(_runners);
}

void CommandList::AddMethod(std::string_view name, std::vector<DebugParameterType> types,
                            std::function<void(const std::vector<DebugArgument>&)> method, CommandNotes notes) {
  auto parameters = std::move(notes.Parameters);
  if (parameters.size() != types.size()) {
    throw ArgumentException("The command " + std::string(name) + " does not name each of its parameters once");
  }
  for (std::size_t i = 0; i < types.size(); ++i) {
    parameters[i].Type = types[i];
    const std::size_t given = parameters[i].Default.index();
    // Index 0 means that no default was given. A default written as 1000 is an Int32, index 2, so
    // it is refused for a float parameter, which needs index 3.
    if (given != 0 && given != static_cast<std::size_t>(types[i])) {
      throw ArgumentException("The default of " + parameters[i].Name + " in the command " + std::string(name) +
                              " has another type");
    }
  }
  CommandRunner& runner = AddRunner(CommandRunnerType::Method, name, std::move(notes));
  if (!parameters.empty()) runner.Name += "...";
  runner.Parameters = std::move(parameters);
  runner.Method = std::move(method);
}

CommandRunner& CommandList::AddRunner(CommandRunnerType type, std::string_view name, CommandNotes notes) {
  // The reference holds only until the next command is added, because the vector may then move its
  // elements.
  CommandRunner& runner = _runners.emplace_back();
  runner.Type = type;
  runner.Name = name;
  runner.CommandName = name;
  runner.Options = std::move(notes.Options);
  runner.IsImportantToQa = notes.IsImportantToQa;
  // Every runner shares ownership of the object, since a function bound by the method overload of
  // Add keeps only a raw pointer to it.
  runner.Instance = _instance;
  return runner;
}

std::vector<DebugCommandCatalogue::Entry>& DebugCommandCatalogue::Entries() {
  // Created on first use, so that DebugCommandClass objects in other source files can add entries
  // in whatever order their initialisers run.
  static std::vector<Entry> entries;
  return entries;
}

}  // namespace qs::debug
