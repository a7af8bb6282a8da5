#pragma once

#include "client/core/app/restart_manager.h"

namespace qs::app {

class RestartManager final : public Object, public IRestartManager {
 public:
  // The first action tears down the running state; the second starts the client again.
  RestartManager(Action mainRestartAction, Action runStartupAction)
      : _mainRestartAction(std::move(mainRestartAction)), _runStartupAction(std::move(runStartupAction)) {}

  int RestartAttempts() const override { return _restartAttempts; }
  void Setup(analytics::IInteractionAnalyticsModel& interactions) override { _interactions = &interactions; }
  void Restart() override;
  Action RestartAction() override { return {this, &RestartManager::Restart}; }

 private:
  const Action _mainRestartAction;
  const Action _runStartupAction;
  int _restartAttempts = 0;
  analytics::IInteractionAnalyticsModel* _interactions = nullptr;
};

}  // namespace qs::app
