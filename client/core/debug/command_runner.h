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

// What a command can be given; none for a parameter that nobody can type in.
using DebugArgument = std::variant<std::monostate, std::string, std::int32_t, float, std::int64_t, double>;

// In the order of DebugArgument, named as the console shows them.
enum class DebugParameterType { Other, String, Int32, Single, Int64, Double };

struct DebugParameter {
  std::string Name;
  DebugArgument Default;  // none: it has to be typed in
  DebugParameterType Type = DebugParameterType::Other;
};

// One command as the console knows it.
struct CommandRunner {
  // Runs a method with one argument for each of its parameters; toggles and displays are driven through their own.
  void Execute(const std::vector<DebugArgument>& arguments) const;

  CommandRunnerType Type = CommandRunnerType::Method;
  std::string Name;         // as shown: with "..." when there is something to type in
  std::string CommandName;  // as declared
  DebugToggle Toggle;
  DebugDisplay Display;
  std::vector<DebugParameter> Parameters;
  std::vector<std::string> Options;  // offered for the first parameter
  bool IsImportantToQa = false;

  std::shared_ptr<Object> Instance;  // whose command it is
  std::function<void(const std::vector<DebugArgument>&)> Method;
};

struct CommandGroup {
  std::string Name;
  std::vector<CommandRunner> Commands;
};

}  // namespace qs::debug
