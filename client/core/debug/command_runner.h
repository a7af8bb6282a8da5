#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/object.h"

namespace qs::debug {

// A switch on the console. It keeps no state of its own.
struct DebugToggle {
  std::function<bool()> IsEnabled;
  std::function<void()> Enable;
  std::function<void()> Disable;
};

// A value that the console only shows, read each time it is drawn.
using DebugDisplay = std::function<std::string()>;

enum class CommandRunnerType { Method = 0, Toggle = 1, Display = 2 };

// An argument of a command; monostate for a parameter that cannot be typed in.
using DebugArgument = std::variant<std::monostate, std::string, std::int32_t, float, std::int64_t, double>;

// In the order of DebugArgument, named as the console shows them.
enum class DebugParameterType { Other, String, Int32, Single, Int64, Double };

struct DebugParameter {
  std::string Name;
  DebugArgument Default;  // monostate: the user must type a value
  DebugParameterType Type = DebugParameterType::Other;
};

// One command on the console.
struct CommandRunner {
  // Runs a method command, with one argument per parameter. For other commands, use Toggle or Display.
  void Execute(const std::vector<DebugArgument>& arguments) const;

  CommandRunnerType Type = CommandRunnerType::Method;
  std::string Name;         // display name; has "..." if the command takes input
  std::string CommandName;  // as declared
  DebugToggle Toggle;
  DebugDisplay Display;
  std::vector<DebugParameter> Parameters;
  std::vector<std::string> Options;  // offered for the first parameter
  bool IsImportantToQa = false;

  std::shared_ptr<Object> Instance;  // the object that owns the command
  std::function<void(const std::vector<DebugArgument>&)> Method;
};

struct CommandGroup {
  std::string Name;
  std::vector<CommandRunner> Commands;
};

}  // namespace qs::debug
