/*
 * Stands in for the bonus model in tests. The getters hand out public fields, so a test steers the
 * code under test by setting them and sees what that code wrote by reading them. The fields are
 * independent: a test that needs a certain limit status, a full stack or a wait must set each
 * value itself.
 */
#pragma once

#include "base/completion_source.h"
#include "client/features/bonuses/timed_bonus_data.h"
#include "client/features/bonuses/zarnel_bonus_collection_result.h"
#include "client/features/bonuses/zarnel_bonus_model.h"

namespace qs::bonuses {

// The test sets the values. At first no bonus is ready, and the diamond trade is off.
class FakeZarnelBonusModel : public IZarnelBonusModel {
 public:
  using Status = ZarnelBonusModelStackLimitStatus;

  collections::MutableBindableProperty<std::shared_ptr<StackedTimedBonusData>> Data;
  collections::MutableBindableProperty<bool> IsCollecting;
  CompletionSource<std::shared_ptr<const ZarnelBonusCollectionResult>> Collection;  // the test completes it
  collections::MutableBindableProperty<std::int64_t> Stack;
  collections::MutableBindableProperty<Status> Limit;
  bool IsFull = true;
  TimeSpan Wait;
  bool IsTradeOn = false;
  std::int64_t Price = 0;

  collections::IBindableProperty<std::shared_ptr<StackedTimedBonusData>>& BonusData() override { return Data; }
  collections::IBindableProperty<bool>& IsCollectionInProgress() override { return IsCollecting; }
  // The task ends when the test completes Collection, and IsCollecting stays true until
  // EndCollection is called.
  Task<std::shared_ptr<const ZarnelBonusCollectionResult>> BeginCollection() override {
    IsCollecting.Set(true);
    return Collection.GetTask();
  }
  void EndCollection() override { IsCollecting.Set(false); }
  collections::IBindableProperty<std::int64_t>& StackCount() override { return Stack; }
  collections::IMutableBindableProperty<Status>& StackLimitStatus() override { return Limit; }
  bool IsStackFull() const override { return IsFull; }
  // Changes the count alone; Limit and IsFull stay as they were.
  void IncrementStackCount(int count) override { Stack.Set(Stack.Value() + count); }
  TimeSpan TimeToNextReward() const override { return Wait; }
  bool IsDiamondTradeEnabled() const override { return IsTradeOn; }
  std::int64_t GetUnlockBonusDiamondValue() const override { return Price; }
  // Already finished, and Wait keeps its value.
  Task<> SkipBonusCooldownTime() override { return Task<>::FromResult(); }
};

}  // namespace qs::bonuses
