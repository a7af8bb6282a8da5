/*
 * Wires up the hold and spin bonus: the service and the presenters of its two views in one step,
 * and each of the two models in a step of its own.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/bonuses/hold_and_spin/impl/timed_bonus_model.h"
#include "client/features/bonuses/hold_and_spin/impl/zarnel_bonus_model.h"
#include "client/features/bonuses/hold_and_spin/impl/zarnel_bonus_service.h"
#include "client/features/bonuses/hold_and_spin/ui/hold_and_spin_bonus_presenter.h"
#include "client/features/bonuses/hold_and_spin/ui/hold_and_spin_bonus_tier_view.h"
#include "client/gui/views/presenter.h"

namespace qs::bonuses {
namespace {

class HoldAndSpinInstaller final : public Installer {
  void BindServices() override { Model<IZarnelBonusService, ZarnelBonusService>(); }

  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<HoldAndSpinBonusView, HoldAndSpinBonusPresenter>();
    binder.Bind<HoldAndSpinBonusTierView, HoldAndSpinBonusTierPresenter>();
  }
};

// ZarnelBonusModel injects IZarnelBonusService during its construction and subscribes to it at
// once, so the service must be bound before that model is created.
const CompositionStep kHoldAndSpinSteps[] = {
    {"ZarnelBonusService", Install<HoldAndSpinInstaller>},
    {"ZarnelBonusModel", BindModel<IZarnelBonusModel, ZarnelBonusModel>},
    {"TimedBonusModel", BindModel<ITimedBonusModel, TimedBonusModel>},
};

}  // namespace
}  // namespace qs::bonuses
