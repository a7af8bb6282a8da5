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
    .Bindings = {"BonusesInstaller", "BonusModel", "ZarnelBonusService", "ZarnelBonusModel", "TimedBonusModel"},
    .Views = {"ClaimManualBonusPopupView", "ClaimSocialBonusPopupView", "HoldAndSpinBonusView"},
    .StandIns = BindSingle<bonuses::IZarnelBonusModel, NoZarnelBonus>,
});

}  // namespace
}  // namespace qs::app
