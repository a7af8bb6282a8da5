#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/debug/debug_command.h"

namespace qs::debug {

// Objects that exist already and offer commands too. They stay for the life of the process.
struct DebugCommandRegister {
  static void RegisterCommandsClass(std::shared_ptr<DebugCommand> commands);
  static const std::vector<std::shared_ptr<DebugCommand>>& CommandClasses();
};

// Where ExternalDebugCommandsRegistry hands things on to.
class ICommandRegistryPlugin {
 public:
  virtual ~ICommandRegistryPlugin() = default;
  virtual void RegisterCommands(std::shared_ptr<DebugCommand> commands, const std::string& group) = 0;
};

// For libraries that know no console. What comes before the plug-in waits for it.
struct ExternalDebugCommandsRegistry {
  // Only the first one counts.
  static void InstallPlugin(std::shared_ptr<ICommandRegistryPlugin> plugin);
  // Throws ArgumentException when something else waits under that group.
  static void RegisterCommands(std::shared_ptr<DebugCommand> commands, const std::string& group);
};

}  // namespace qs::debug
