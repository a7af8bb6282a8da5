/*
 * Plays the daily respin for tests of the screens that use it. Most getters return the public
 * fields as the test set them, and the methods that the screens call are noted in Calls, some of
 * them changing the fields as well. None of the methods raises RespinUpdate, so a test has to
 * raise it after a change that the screen should notice.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "api/bonuses/records.h"
#include "client/features/daily_spin/daily_respin_model.h"

namespace qs::daily_spin {

// The test sets the values and raises RespinUpdate. At first the feature is on, and no respin is on offer.
class FakeDailyRespinModel : public IDailyRespinModel {
 public:
  bindings::BindableProperty<bool> IsOn{true};
  bool IsAvailable = false;
  bool IsReady = false;
  int Left = 0;
  std::int64_t Cost = 0;
  std::shared_ptr<const daily_spin::RespinData> Data;
  std::vector<std::string> Calls;  // what the screens have reported: "ShowRewardCollection"

  bindings::IBindableProperty<bool>& IsFeatureEnabled() override { return IsOn; }
  bool IsRespinAvailable() const override { return IsAvailable; }
  bool IsRespinReady() const override { return IsReady; }
  // Derived from the flag and the respins left. IsAvailable and IsReady have no influence, so a
  // test sets those separately.
  bool HasRespin() const override { return IsOn.Value() && Left > 0; }
  std::int64_t RespinCost() const override { return Cost; }
  int RespinLeft() const override { return Left; }
  std::shared_ptr<const daily_spin::RespinData> RespinData() const override { return Data; }

  // Takes over the data, and the respins that are left.
  void RespinUnblocked(std::shared_ptr<api::bonuses::IUnlockCurrency> unlockCurrency,
                       std::shared_ptr<const daily_spin::RespinData> data, bool needsToWaitForCollection) override {
    Calls.push_back(needsToWaitForCollection ? "RespinUnblocked, to wait" : "RespinUnblocked");
    // Without an unlock currency no respins are left, yet IsReady still becomes true below.
    Left = unlockCurrency ? unlockCurrency->AvailableSpins : 0;
    Data = std::move(data);
    IsReady = true;
  }
  void ShowRespinMultipliersIfEnabled(bool isEnabled) override {
    Calls.push_back(isEnabled ? "ShowRespinMultipliersIfEnabled" : "HideRespinMultipliers");
    IsReady = isEnabled;
  }
  void SpinRewardCollected() override { Calls.push_back("SpinRewardCollected"); }
  void ShowRewardCollection() override { Calls.push_back("ShowRewardCollection"); }
  void RewardCollectionClaimed() override { Calls.push_back("RewardCollectionClaimed"); }
  std::optional<std::int64_t> TryGetMultiplierForId(int id) override {
    // Without data the loop runs over an empty list, so any id gives nullopt.
    for (const auto& each : Data ? Data->Multipliers : Multipliers()) {
      if (each->Id == id) return each->Multiplier;
    }
    return std::nullopt;
  }
};

}  // namespace qs::daily_spin
