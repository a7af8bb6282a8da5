/*
 * Puts the engagement flow into the container: the coin sources, the two models, the command that
 * leads from a game to its bonus, and the presenters of the out-of-coins popups and the bonus
 * area. Presenters are bound by view type, so a view that opens gets its logic without further
 * wiring.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/offers/engagement/impl/coin_sources.h"
#include "client/features/offers/engagement/impl/engagement_extension_analytics_model.h"
#include "client/features/offers/engagement/impl/engagement_extension_model.h"
#include "client/features/offers/engagement/impl/open_bonus_ready_from_slot_command.h"
#include "client/features/offers/engagement/ui/bonus_ready_area_presenter.h"
#include "client/features/offers/engagement/ui/out_of_coins_popups.h"

namespace qs::offers {
namespace {

class EngagementExtensionInstaller final : public Installer {
  // One shared instance, so the reset by the extension model reaches the same sources that others
  // inject.
  void BindCommon() override { Single<CoinSources, CoinSources>(); }
  void BindModels() override {
    Model<IEngagementExtensionModel, EngagementExtensionModel>();
    Model<IEngagementExtensionAnalyticsModel, EngagementExtensionAnalyticsModel>();
  }
  // Made anew for each use, since the command ends with its one trip to the lobby.
  void BindCommands() override { Transient<OpenBonusReadyFromSlotCommand, OpenBonusReadyFromSlotCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<OutOfCoinsWithRewardPopupView, OutOfCoinsWithRewardPopupPresenter>();
    binder.Bind<OutOfCoinsPopupWithBonusReady, OutOfCoinsPopupWithBonusReadyPresenter>();
    binder.Bind<OutOfCoinsPopupWithMilestoneRewards, OutOfCoinsPopupWithMilestoneRewardsPresenter>();
    binder.Bind<OutOfCoinsPopupWithLowerBet, OutOfCoinsPopupWithLowerBetPresenter>();
    binder.Bind<OutOfCoinsPopupWithOrbs, OutOfCoinsPopupWithOrbsPresenter>();
    binder.Bind<OutOfCoinsPopupWithZarnelStrikesRewards, OutOfCoinsPopupWithZarnelStrikesRewardsPresenter>();
    binder.Bind<BonusReadyAreaView, BonusReadyAreaPresenter>();
  }
};

// The engagement fixture binds this step by the same name.
const CompositionStep kEngagementStep("EngagementExtensionInstaller", Install<EngagementExtensionInstaller>);

}  // namespace
}  // namespace qs::offers
