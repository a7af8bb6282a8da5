/*
 * Adds two debug commands that switch the remote configuration on and off in a running client.
 * Both write a flag on the injected model, which checks it at each maintenance query, so a switch
 * takes effect without another load.
 */
#include "base/log/log.h"
#include "client/core/debug/debug_command.h"
#include "client/core/localisation/remote_config_model.h"

namespace qs::localisation {
namespace {

class RemoteConfigDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    const debug::CommandNotes notes{.Group = debug::groups::kRemoteConfig};
    commands.Add("EnableRemoteConfig", this, &RemoteConfigDebugCommand::EnableRemoteConfig, notes);
    commands.Add("DisableRemoteConfig", this, &RemoteConfigDebugCommand::DisableRemoteConfig, notes);
  }

 private:
  void EnableRemoteConfig() {
    _model.RemoteConfigEnabled = true;
    Log::Warn(this, "Remote config enabled");
  }
  void DisableRemoteConfig() {
    // The loaded data stays in the model, so enabling again restores the earlier answer.
    _model.RemoteConfigEnabled = false;
    Log::Warn(this, "Remote config disabled!");
  }

  IRemoteConfigModel& _model = Inject<IRemoteConfigModel>();
};

const debug::DebugCommandClass<RemoteConfigDebugCommand> kCommands;

}  // namespace
}  // namespace qs::localisation
