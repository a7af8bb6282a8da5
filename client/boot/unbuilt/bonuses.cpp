#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/bonuses/zarnel_bonus_model.h"

namespace qs::app {
namespace {

class NoZarnelBonus final : public Object, public bonuses::IZarnelBonusModel {
 public:
  using Status = bonuses::ZarnelBonusModelStackLimitStatus;

  collections::IBindableProperty<std::int64_t>& StackCount() override { return _count; }
  collections::IMutableBindableProperty<Status>& StackLimitStatus() override { return _status; }
  void IncrementStackCount(int) override {}
  TimeSpan TimeToNextReward() const override { return {}; }
  bool IsDiamondTradeEnabled() const override { return false; }
  std::int64_t GetUnlockBonusDiamondValue() const override { return 0; }
  Task<> SkipBonusCooldownTime() override {
    return Task<>::FromFailure(std::make_exception_ptr(Exception("There is no hold-and-spin bonus")));
  }

 private:
  collections::MutableBindableProperty<std::int64_t> _count;
  collections::MutableBindableProperty<Status> _status{Status::LimitIsNotReached};
};

void BindBonusesStandIns(Container& container) {
  container.Bind<NoZarnelBonus>().As<bonuses::IZarnelBonusModel>().IfUnbound();
}

const Unbuilt kBonuses({
    .Bindings = {"ZarnelBonusService", "ZarnelBonusModel", "TimedBonusModel"},
    // These handlers are built, but they open the two claim popups: see features/bonuses/testing/claim_handler_slots.h.
    .Handlers = {"ManualBonusHandler<IManualVipDiscretionaryBonus>", "ManualBonusHandler<IManualOtherBonus>",
                 "ManualBonusHandler<IManualVipWeeklyBonus>", "SocialAccountConnectBonusHandler"},
    .Views = {"ClaimManualBonusPopupView", "ClaimSocialBonusPopupView", "HoldAndSpinBonusView"},
    .StandIns = BindBonusesStandIns,
});

}  // namespace
}  // namespace qs::app
