/*
 * Supplies a bet-up model without tiers, and lists the unbuilt slot bindings and the game view.
 * RequestTiers() succeeds at once but loads nothing, so Tiers() is empty before and after it.
 */
#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/slots/bet_up_model.h"

namespace qs::app {
namespace {

class NoBetUpTiers final : public Object, public slots::IBetUpModel {
 public:
  const std::vector<std::shared_ptr<const api::event_tiers::TierItem>>& Tiers() const override { return _tiers; }
  std::shared_ptr<IPromise<>> RequestTiers() override { return FulfilledPromise(); }

 private:
  // A member, because Tiers() returns a reference to it.
  const std::vector<std::shared_ptr<const api::event_tiers::TierItem>> _tiers;
};

void BindSlotsStandIns(Container& container) { container.Bind<NoBetUpTiers>().As<slots::IBetUpModel>().IfUnbound(); }

const Unbuilt kSlots({
    .Bindings = {"BetWarningModel", "BetUpModel", "PetMetaErrorHandler"},
    .Views = {"GameView"},
    .StandIns = BindSlotsStandIns,
});

}  // namespace
}  // namespace qs::app
