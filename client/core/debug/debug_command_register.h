#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/debug/debug_command.h"

namespace qs::debug {

// Registers existing objects that also offer commands. They are kept until the process exits.
struct DebugCommandRegister {
  static void RegisterCommandsClass(std::shared_ptr<DebugCommand> commands);
  static const std::vector<std::shared_ptr<DebugCommand>>& CommandClasses();
};

// Receives the commands registered with ExternalDebugCommandsRegistry.
class ICommandRegistryPlugin {
 public:
  virtual ~ICommandRegistryPlugin() = default;
  virtual void RegisterCommands(std::shared_ptr<DebugCommand> commands, const std::string& group) = 0;
};

// For libraries that do not depend on the console. Commands are queued until a plug-in is installed.
struct ExternalDebugCommandsRegistry {
  // Only the first plug-in is used.
  static void InstallPlugin(std::shared_ptr<ICommandRegistryPlugin> plugin);
  // Throws ArgumentException if commands are already queued under that group.
  static void RegisterCommands(std::shared_ptr<DebugCommand> commands, const std::string& group);
};

}  // namespace qs::debug
