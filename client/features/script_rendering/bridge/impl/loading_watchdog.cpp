/*
 * Limits how long a game may take to load. A phase before the last has its own countdown; commands
 * from the game restart it or move on to the next phase, and when it runs out the failure callback
 * gets the phase.
 */
#include "client/features/script_rendering/bridge/loading_watchdog.h"

#include <set>

namespace qs::script_rendering {
namespace {

struct LoadingPhase {
  float Timeout = 0;
  std::set<std::string> RestartOn;  // these show that the phase goes on
  std::set<std::string> AdvanceOn;
};

const LoadingPhase& Describe(LoadingWatchdog::Phase phase) {
  static const LoadingPhase phases[] = {
      {10, {}, {"loading"}},
      {10, {"assetUpdate", "nativeLoad"}, {"readyToRecover", "stakeChanged", "loaded"}},
      {30, {"assetUpdate", "nativeLoad", "beginUserInputState"}, {"loaded", "roundStarted"}},
      {},
  };
  // Rows are looked up by enum value, so their order must follow Phase.
  return phases[static_cast<int>(phase)];
}

}  // namespace

void LoadingWatchdog::OnStart() {
  _isActive = true;
  Enter(Phase::DownloadInitialJavascript);
}

void LoadingWatchdog::Enter(Phase phase) {
  _phase = phase;
  _secondsLeft = Describe(phase).Timeout;
}

void LoadingWatchdog::ProcessPellacorCommand(const std::string& command) {
  const LoadingPhase& phase = Describe(_phase);
  if (phase.RestartOn.contains(command)) Enter(_phase);
  if (phase.AdvanceOn.contains(command)) Enter(static_cast<Phase>(static_cast<int>(_phase) + 1));
}

void LoadingWatchdog::OnUpdate(float seconds) {
  if (!_isActive || _phase == Phase::Completed) return;
  _secondsLeft -= seconds;
  if (_secondsLeft >= 0) return;
  // Cleared before the callback, so the failure is reported once and a handler can call OnStart
  // again.
  _isActive = false;
  _failed(_phase);
}

}  // namespace qs::script_rendering
