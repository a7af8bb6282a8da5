/*
 * Declares one call for each reportable moment of the two wheels, from the opening of the popup to
 * the end of the supreme spin. Callers pass just the values that vary, such as a page or a
 * balance, and the event names stay with the implementation. No call returns a result, so the game
 * can't depend on the reporting.
 */
#pragma once

#include <cstdint>
#include <string>

namespace qs::daily_spin {

class IDailySupremeSpinAnalyticsModel {
 public:
  virtual ~IDailySupremeSpinAnalyticsModel() = default;

  virtual void LogDailySpinOpenedByHandler() = 0;
  virtual void LogDailySpinOpenedByWidget() = 0;
  virtual void LogDailySpinWheelSpin() = 0;
  virtual void LogDailySpinIncorrectData() = 0;
  virtual void LogDailySpinCollected(bool isRespin) = 0;
  virtual void LogDailySpinCollectFail(bool isRespin) = 0;

  // The step is the page of the info popup.
  virtual void LogDailySpinTutorialDisplayed(int step) = 0;
  virtual void LogDailySpinTutorialClosed(int step) = 0;
  virtual void LogDailySpinInfoButtonDisplayed(int step) = 0;
  virtual void LogSupremeSpinInfoButtonDisplayed(int step) = 0;

  virtual void LogSupremeSpinPopupTriggered() = 0;
  virtual void LogSupremeSpinPopupDisplayed() = 0;
  virtual void LogSupremeSpinPaymentClicked(const std::string& productId) = 0;
  // The change comes before the resulting balance. Both have the same type, so swapped arguments
  // would still compile.
  virtual void LogSupremeSpinPaymentFinished(std::int64_t change, std::int64_t newBalance) = 0;
  virtual void LogSupremeSpinOnSpinClicked(const std::string& multiplier, std::int64_t balance) = 0;
  virtual void LogSupremeSpinFinished() = 0;
  virtual void LogSupremeSpinFinishedNoPurchase() = 0;
};

}  // namespace qs::daily_spin
