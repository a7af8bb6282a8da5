/*
 * Keeps two process-wide stores of command objects: one that callers can read back, and one that
 * passes its objects to a plug-in. Objects that arrive before the plug-in wait in Pending by
 * group. Installing the plug-in hands them over, and later ones go straight to it.
 */
#include "client/core/debug/debug_command_register.h"

#include <utility>

#include "base/exception.h"
#include "base/ordered_map.h"

namespace qs::debug {
namespace {

std::vector<std::shared_ptr<DebugCommand>>& Registered() {
  static std::vector<std::shared_ptr<DebugCommand>> registered;
  return registered;
}

struct ExternalCommands {
  void HandOver(std::shared_ptr<DebugCommand> commands, const std::string& group) {
    // Must come before the next line, which moves the pointer away.
    HandedOver.push_back(commands);
    Plugin->RegisterCommands(std::move(commands), group);
  }

  std::shared_ptr<ICommandRegistryPlugin> Plugin;
  OrderedMap<std::string, std::shared_ptr<DebugCommand>> Pending;  // by group
  std::vector<std::shared_ptr<DebugCommand>> HandedOver;           // kept alive
};

ExternalCommands& External() {
  static ExternalCommands external;
  return external;
}

}  // namespace

void DebugCommandRegister::RegisterCommandsClass(std::shared_ptr<DebugCommand> commands) {
  Registered().push_back(std::move(commands));
}

const std::vector<std::shared_ptr<DebugCommand>>& DebugCommandRegister::CommandClasses() { return Registered(); }

void ExternalDebugCommandsRegistry::InstallPlugin(std::shared_ptr<ICommandRegistryPlugin> plugin) {
  ExternalCommands& external = External();
  // A null plug-in is ignored and leaves the queue waiting for a real one.
  if (!plugin || external.Plugin) return;
  external.Plugin = std::move(plugin);
  // The queue is emptied before the first hand-over and Plugin is already set. If the plug-in
  // registers more commands while it is being called, they go straight to it and do not change the
  // map being walked.
  for (const auto& [group, commands] : std::exchange(external.Pending, {})) external.HandOver(commands, group);
}

void ExternalDebugCommandsRegistry::RegisterCommands(std::shared_ptr<DebugCommand> commands, const std::string& group) {
  ExternalCommands& external = External();
  if (external.Plugin) return external.HandOver(std::move(commands), group);
  // The limit of one object per group applies only while commands wait. With a plug-in installed,
  // repeated groups are passed on.
  if (!external.Pending.try_emplace(group, std::move(commands)).second) {
    throw ArgumentException("Commands are waiting under the group " + group + " already");
  }
}

}  // namespace qs::debug
