/*
 * Checks whether a spin is ready and, if so, logs the opening and runs the command that opens the
 * popup.
 */
#pragma once

#include "base/container.h"
#include "client/features/daily_spin/daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"
#include "client/features/daily_spin/open_daily_supreme_spin_command.h"
#include "client/gui/popups/handler.h"

namespace qs::daily_spin {

// Opens the daily wheel in the lobby when a free spin is due.
class DailySupremeSpinReadyHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override {
    if (!_dailySpin.IsSpinReady()) return false;
    _analytics.LogDailySpinOpenedByHandler();
    _open.Execute();
    // True means that the opening has begun. The popup itself may come later, as the command can
    // wait for a catalog reload first.
    return true;
  }

 private:
  IDailySupremeSpinModel& _dailySpin = Inject<IDailySupremeSpinModel>();
  IDailySupremeSpinAnalyticsModel& _analytics = Inject<IDailySupremeSpinAnalyticsModel>();
  IOpenDailySupremeSpinCommand& _open = Inject<IOpenDailySupremeSpinCommand>();
};

}  // namespace qs::daily_spin
