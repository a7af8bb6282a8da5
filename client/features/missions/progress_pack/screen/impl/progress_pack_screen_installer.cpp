/*
 * Connects each view of the pack's screen and popups with the presenter that drives it, and offers
 * these bindings as a named composition step. The step is a constant at namespace scope, so it is
 * constructed during static initialisation and no code has to call this file directly.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_main_presenter.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_notice_popups.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_objectives_presenter.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_payment_tile_presenter.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_uncollected_rewards_popup.h"

namespace qs::missions {
namespace {

class MissionProgressPackScreenInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<MissionProgressPackMainView, MissionProgressPackMainPresenter>();
    binder.Bind<MissionProgressPackObjectivesSubview, MissionProgressPackObjectivesPresenter>();
    binder.Bind<MissionProgressPackPaymentTileView, MissionProgressPackPaymentTilePresenter>();
    binder.Bind<MissionProgressPackPaymentCompletedView, MissionProgressPackPaymentCompletedPresenter>();
    binder.Bind<MissionProgressPackUncollectedRewardsView, MissionProgressPackUncollectedRewardsPresenter>();
    binder.Bind<MissionProgressPackExpiresSoonView, MissionProgressPackExpiresSoonPresenter>();
    binder.Bind<MissionProgressPackExpiredView, MissionProgressPackExpiredPresenter>();
  }
};

// The test fixture selects this step by the same string through app::BindSlot, so the name has to
// change in both places or the views are left without presenters there.
const CompositionStep kScreenStep("MissionProgressPackScreenInstaller", Install<MissionProgressPackScreenInstaller>);

}  // namespace
}  // namespace qs::missions
