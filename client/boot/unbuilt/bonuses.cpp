#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/bonuses/timed_bonus_data.h"
#include "client/features/bonuses/zarnel_bonus_collection_result.h"
#include "client/features/bonuses/zarnel_bonus_model.h"

namespace qs::app {
namespace {

class NoZarnelBonus final : public Object, public bonuses::IZarnelBonusModel {
 public:
  using Status = bonuses::ZarnelBonusModelStackLimitStatus;

  // Callers get references to the properties and may hold on to them, so they are members and not
  // temporaries.
  collections::IBindableProperty<std::shared_ptr<bonuses::StackedTimedBonusData>>& BonusData() override {
    return _data;
  }
  collections::IBindableProperty<bool>& IsCollectionInProgress() override { return _isCollecting; }
  Task<std::shared_ptr<const bonuses::ZarnelBonusCollectionResult>> BeginCollection() override {
    // Awaiting the failed task throws, so the next line is never reached. It only gives the
    // coroutine a return value of the right type.
    co_await Fail();
    co_return nullptr;
  }
  // BeginCollection never succeeds, so there is nothing to end.
  void EndCollection() override {}
  collections::IBindableProperty<std::int64_t>& StackCount() override { return _count; }
  collections::IMutableBindableProperty<Status>& StackLimitStatus() override { return _status; }
  void IncrementStackCount(int) override {}
  TimeSpan TimeToNextReward() const override { return {}; }
  bool IsDiamondTradeEnabled() const override { return false; }
  std::int64_t GetUnlockBonusDiamondValue() const override { return 0; }
  Task<> SkipBonusCooldownTime() override { return Fail(); }

 private:
  static Task<> Fail() {
    // The failure travels inside the task: the call itself does not throw, and the exception
    // appears when the task is awaited.
    return Task<>::FromFailure(std::make_exception_ptr(Exception("There is no hold-and-spin bonus")));
  }

  collections::MutableBindableProperty<std::shared_ptr<bonuses::StackedTimedBonusData>> _data;
  collections::MutableBindableProperty<bool> _isCollecting;
  collections::MutableBindableProperty<std::int64_t> _count;
  // The status is set explicitly, so it does not depend on which enum value happens to be the
  // default.
  collections::MutableBindableProperty<Status> _status{Status::LimitIsNotReached};
};

void BindBonusesStandIns(Container& container) {
  container.Bind<NoZarnelBonus>().As<bonuses::IZarnelBonusModel>().IfUnbound();
}

const Unbuilt kBonuses({
    .Bindings = {"ZarnelBonusService", "ZarnelBonusModel", "TimedBonusModel"},
    .Views = {"HoldAndSpinBonusView"},
    .StandIns = BindBonusesStandIns,
});

}  // namespace
}  // namespace qs::app
