/*
 * Joins the client's general event logging with the interface that the two wheels report to. The
 * base class supplies the logging calls, and the overrides choose the name, location and details.
 * There are no fields, so no call depends on an earlier one.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/daily_spin/daily_supreme_spin_analytics_model.h"

namespace qs::daily_spin {

// Bound to IDailySupremeSpinAnalyticsModel by the installer, so a new event has to be declared in
// the interface before callers can reach it.
class DailySupremeSpinAnalyticsModel final : public analytics::AbstractAnalyticsModel,
                                             public IDailySupremeSpinAnalyticsModel {
 public:
  void LogDailySpinOpenedByHandler() override;
  void LogDailySpinOpenedByWidget() override;
  void LogDailySpinWheelSpin() override;
  void LogDailySpinIncorrectData() override;
  void LogDailySpinCollected(bool isRespin) override;
  void LogDailySpinCollectFail(bool isRespin) override;
  void LogDailySpinTutorialDisplayed(int step) override;
  void LogDailySpinTutorialClosed(int step) override;
  void LogDailySpinInfoButtonDisplayed(int step) override;
  void LogSupremeSpinInfoButtonDisplayed(int step) override;
  void LogSupremeSpinPopupTriggered() override;
  void LogSupremeSpinPopupDisplayed() override;
  void LogSupremeSpinPaymentClicked(const std::string& productId) override;
  void LogSupremeSpinPaymentFinished(std::int64_t change, std::int64_t newBalance) override;
  void LogSupremeSpinOnSpinClicked(const std::string& multiplier, std::int64_t balance) override;
  void LogSupremeSpinFinished() override;
  void LogSupremeSpinFinishedNoPurchase() override;
};

}  // namespace qs::daily_spin
