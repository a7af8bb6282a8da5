/*
 * Counts restarts and background blocks instead of restarting anything, and raises the restart
 * events synchronously.
 */
#pragma once

#include "client/core/app/background_restart_manager.h"
#include "client/core/app/restart_manager.h"

namespace qs::app {

class FakeRestartManager final : public Object, public IRestartManager, public IBackgroundRestartManager {
 public:
  int RestartAttempts() const override { return Restarts; }
  void Setup(analytics::IInteractionAnalyticsModel&) override {}
  // Counts first, so handlers of either event already see the new RestartAttempts.
  void Restart() override {
    ++Restarts;
    RestartOccured();
    CommandsEnded();
  }
  Action RestartAction() override { return {this, &FakeRestartManager::Restart}; }

  void BlockRestartInBackground() override { ++Blocks; }
  // Goes below zero if unblocks outnumber blocks, which lets a test notice an unpaired call.
  void UnblockRestartInBackground() override { --Blocks; }

  int Restarts = 0;
  int Blocks = 0;
};

}  // namespace qs::app
