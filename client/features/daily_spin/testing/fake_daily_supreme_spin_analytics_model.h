/*
 * Turns every analytics call into one line of text and appends it to a single list, so that a test
 * can compare the calls, their arguments and their order in one check. Arguments follow the name
 * after single spaces, with numbers in decimal. Nothing is filtered or merged: the same call made
 * twice gives two entries.
 */
#pragma once

#include <string>
#include <vector>

#include "client/features/daily_spin/daily_supreme_spin_analytics_model.h"

namespace qs::daily_spin {

// Records the methods that were called, without "Log", and their arguments: "DailySpinCollected free".
class FakeDailySupremeSpinAnalyticsModel : public IDailySupremeSpinAnalyticsModel {
 public:
  // Grows in call order and is never cleared here, so a test that wants only later events has to
  // clear it itself.
  std::vector<std::string> Events;

  void LogDailySpinOpenedByHandler() override { Add("DailySpinOpenedByHandler"); }
  void LogDailySpinOpenedByWidget() override { Add("DailySpinOpenedByWidget"); }
  void LogDailySpinWheelSpin() override { Add("DailySpinWheelSpin"); }
  void LogDailySpinIncorrectData() override { Add("DailySpinIncorrectData"); }
  void LogDailySpinCollected(bool isRespin) override { Add("DailySpinCollected " + Kind(isRespin)); }
  void LogDailySpinCollectFail(bool isRespin) override { Add("DailySpinCollectFail " + Kind(isRespin)); }
  void LogDailySpinTutorialDisplayed(int step) override { Add("DailySpinTutorialDisplayed " + std::to_string(step)); }
  void LogDailySpinTutorialClosed(int step) override { Add("DailySpinTutorialClosed " + std::to_string(step)); }
  void LogDailySpinInfoButtonDisplayed(int step) override {
    Add("DailySpinInfoButtonDisplayed " + std::to_string(step));
  }
  void LogSupremeSpinInfoButtonDisplayed(int step) override {
    Add("SupremeSpinInfoButtonDisplayed " + std::to_string(step));
  }
  void LogSupremeSpinPopupTriggered() override { Add("SupremeSpinPopupTriggered"); }
  void LogSupremeSpinPopupDisplayed() override { Add("SupremeSpinPopupDisplayed"); }
  void LogSupremeSpinPaymentClicked(const std::string& productId) override {
    Add("SupremeSpinPaymentClicked " + productId);
  }
  // The change comes before the balance: 200 and 700 give "SupremeSpinPaymentFinished 200 700".
  void LogSupremeSpinPaymentFinished(std::int64_t change, std::int64_t newBalance) override {
    Add("SupremeSpinPaymentFinished " + std::to_string(change) + " " + std::to_string(newBalance));
  }
  void LogSupremeSpinOnSpinClicked(const std::string& multiplier, std::int64_t balance) override {
    Add("SupremeSpinOnSpinClicked " + multiplier + " " + std::to_string(balance));
  }
  void LogSupremeSpinFinished() override { Add("SupremeSpinFinished"); }
  void LogSupremeSpinFinishedNoPurchase() override { Add("SupremeSpinFinishedNoPurchase"); }

 private:
  // Tests compare these words literally, so a new wording here needs the same change in their
  // expected texts.
  static std::string Kind(bool isRespin) { return isRespin ? "respin" : "free"; }
  void Add(std::string event) { Events.push_back(std::move(event)); }
};

}  // namespace qs::daily_spin
