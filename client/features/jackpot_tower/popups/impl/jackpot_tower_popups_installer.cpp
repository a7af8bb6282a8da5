/*
 * Pairs the popup views of the tower with the presenters that drive them. The installer is not
 * created by a visible call: a constant at namespace scope registers it as a named composition
 * step, and the presenters are bound when the installer is run.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_claim_rewards_popups.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_diamonds_shop_popup.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_entry_popups.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_event_end_conversion_popup.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_give_up_confirmation_popup.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_info_popup.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_loading_screen.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_no_access_popup.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_wrong_door_popup.h"

namespace qs::jackpot_tower {
namespace {

class JackpotTowerPopupsInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<JackpotTowerLoadingScreenView, JackpotTowerLoadingScreenPresenter>();
    binder.Bind<JackpotTowerFreeEntryPopupView, JackpotTowerFreeEntryPopupPresenter>();
    binder.Bind<JackpotTowerPaidEntryPopupView, JackpotTowerPaidEntryPopupPresenter>();
    binder.Bind<JackpotTowerNoAccessPopupView, JackpotTowerNoAccessPopupPresenter>();
    binder.Bind<JackpotTowerInfoPopupView, JackpotTowerInfoPopupPresenter>();
    binder.Bind<JackpotTowerDiamondsShopPopup, JackpotTowerDiamondShopPopupPresenter>();
    // The tests open this view and the next two through JackpotTowerClaimRewardsView, yet each of
    // the three has a presenter and a binding of its own.
    binder.Bind<JackpotTowerClaimRewardsView, JackpotTowerClaimRewardsPresenter>();
    binder.Bind<JackpotTowerClaimRewardsWithExitView, JackpotTowerClaimRewardsWithExitPresenter>();
    binder.Bind<JackpotTowerExpiredRewardsView, JackpotTowerExpiredRewardsPresenter>();
    binder.Bind<JackpotTowerWrongDoorPopupView, JackpotTowerWrongDoorPopupPresenter>();
    binder.Bind<JackpotTowerGiveUpConfirmationPopupView, JackpotTowerGiveUpConfirmationPopupPresenter>();
    binder.Bind<JackpotTowerEventEndConversionPopupView, JackpotTowerEventEndConversionPopupPresenter>();
  }
};

// The name serves as a key: the fixture of the popup tests passes the same string to BindSlot, so
// the two must change together.
const CompositionStep kPopupsStep("JackpotTowerPopupsInstaller", Install<JackpotTowerPopupsInstaller>);

}  // namespace
}  // namespace qs::jackpot_tower
