/*
 * Passes the debug commands that libraries register on to the client's own command register. A
 * composition step installs the plugin, which hands over the shared command object and ignores the
 * string that comes with it.
 */
#include <memory>
#include <string>
#include <utility>

#include "client/core/debug/debug_command_register.h"
#include "client/core/wiring/composition.h"

namespace qs::qa {
namespace {

// Shows the commands of libraries on the QA console.
class CommandRegistryImplementation final : public debug::ICommandRegistryPlugin {
 public:
  void RegisterCommands(std::shared_ptr<debug::DebugCommand> commands, const std::string&) override {
    debug::DebugCommandRegister::RegisterCommandsClass(std::move(commands));
  }
};

const CompositionStep kRegistryStep("CommandRegistryInstaller", [](Container&) {
  debug::ExternalDebugCommandsRegistry::InstallPlugin(std::make_shared<CommandRegistryImplementation>());
});

}  // namespace
}  // namespace qs::qa
