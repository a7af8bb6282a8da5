/*
 * Leaves the open game by logging the request to analytics and then telling the game loader to
 * exit.
 */
#pragma once

#include "base/container.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/features/slots/exit_game_command.h"
#include "client/features/slots/slot_game_loader.h"

namespace qs::slots {

class ExitGameCommand final : public Object, public IExitGameCommand {
 public:
  void Execute() override {
    // Comes first, so the request is logged even if ExitGame throws.
    _analyticsModel.LogExitGameRequested();
    _slotGameLoader.ExitGame();
  }

 private:
  ISlotGameLoader& _slotGameLoader = Inject<ISlotGameLoader>();
  analytics::IQsAnalyticsModel& _analyticsModel = Inject<analytics::IQsAnalyticsModel>();
};

}  // namespace qs::slots
