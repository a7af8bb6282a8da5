#include "client/boot/unbuilt.h"
#include "client/core/wiring/installer.h"
#include "client/features/bonuses/zarnel_bonus_model.h"

namespace qs::app {
namespace {

class NoZarnelBonus final : public Object, public bonuses::IZarnelBonusModel {
 public:
  using Status = bonuses::ZarnelBonusModelStackLimitStatus;

  collections::IBindableProperty<std::int64_t>& StackCount() override { return _count; }
  collections::IMutableBindableProperty<Status>& StackLimitStatus() override { return _status; }
  void IncrementStackCount(int) override {}

 private:
  collections::MutableBindableProperty<std::int64_t> _count;
  collections::MutableBindableProperty<Status> _status{Status::LimitIsNotReached};
};

const Unbuilt kBonuses({
    .Bindings = {"ZarnelBonusService", "ZarnelBonusModel", "TimedBonusModel"},
    // These handlers are built, but they open the two claim popups: see features/bonuses/testing/claim_handler_slots.h.
    .Handlers = {"ManualBonusHandler<IManualVipDiscretionaryBonus>", "ManualBonusHandler<IManualOtherBonus>",
                 "ManualBonusHandler<IManualVipWeeklyBonus>", "SocialAccountConnectBonusHandler"},
    .Views = {"ClaimManualBonusPopupView", "ClaimSocialBonusPopupView", "HoldAndSpinBonusView"},
    .StandIns = BindSingle<bonuses::IZarnelBonusModel, NoZarnelBonus>,
});

}  // namespace
}  // namespace qs::app
