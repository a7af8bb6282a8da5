#pragma once

#include <string>

#include "base/callback.h"
#include "engine/scene/component.h"

namespace qs::script_rendering {

// Notices when a game makes no progress while it loads. Give it the commands that the game's page sends.
class LoadingWatchdog final : public Component {
 public:
  enum class Phase { DownloadInitialJavascript, DownloadScenePackageFiles, PerformRecovery, Completed };

  // Receives the phase in which the game got stuck.
  void SetErrorHandler(Callback<Phase> handler) { _failed = std::move(handler); }
  void ProcessPellacorCommand(const std::string& command);

 private:
  void OnStart() override;
  void OnUpdate(float seconds) override;
  void Enter(Phase phase);

  Callback<Phase> _failed;
  Phase _phase = Phase::DownloadInitialJavascript;
  float _secondsLeft = 0;
  bool _isActive = false;
};

}  // namespace qs::script_rendering
