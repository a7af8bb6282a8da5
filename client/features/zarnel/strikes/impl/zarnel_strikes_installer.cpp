/*
 * Wires the strikes into the client: it binds the API, the models, the command and the presenters,
 * and adds a status fetch to the catch-up steps. Two constants at the end do the registration as
 * they are constructed, so no other code has to name the installer.
 */
#include "api/zarnel_strike/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/zarnel/strikes/impl/open_zarnel_strikes_command.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_ads_facade.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_async_rewards_model.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_model.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_daily_rewards_collection_presenter.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_final_orb_presenter.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_lobby_presenter.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_message_presenters.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_notification_presenters.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_presenter.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_weekly_rewards_presenter.h"
#include "client/features/zarnel/zarnel_strikes_analytics_model.h"

namespace qs::zarnel {
namespace {

class ZarnelStrikesInstaller final : public Installer {
  // Bound as its own type, since there is no interface in front of it.
  void BindCommon() override { GetContainer().Bind<ZarnelStrikesAdsFacade>(); }
  void BindApi() override { Single<api::zarnel_strike::IZarnelStrikeApi, api::zarnel_strike::ZarnelStrikeApi>(); }
  void BindModels() override {
    // The open command injects the interface and the debug command the class. Both must reach the
    // same object, because the mission and the week are held in it.
    Model<IZarnelStrikesModel, ZarnelStrikesModel>();
    Model<IZarnelStrikesAsyncRewardsModel, ZarnelStrikesAsyncRewardsModel>();
    GetContainer().Bind<ZarnelStrikesAnalyticsModel>();
  }
  // The command keeps no state between calls, so its users need not share one.
  void BindCommands() override { Transient<IOpenZarnelStrikesCommand, OpenZarnelStrikesCommand>(); }
  // Pairs each view type with the presenter that drives it; a new view of the strikes needs a line
  // here too.
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ZarnelStrikesView, ZarnelStrikesPresenter>();
    binder.Bind<ZarnelStrikesIntroView, ZarnelStrikesIntroPresenter>();
    binder.Bind<ZarnelStrikesInfoView, ZarnelStrikesInfoPresenter>();
    binder.Bind<ZarnelStrikesDailyRewardsCollectionView, ZarnelStrikesDailyRewardsCollectionPresenter>();
    binder.Bind<ZarnelStrikesFinalOrbView, ZarnelStrikesFinalOrbPresenter>();
    binder.Bind<ZarnelStrikesWeeklyRewardsView, ZarnelStrikesWeeklyRewardsPresenter>();
    binder.Bind<ZarnelStrikesAsyncRewardsPopupView, ZarnelStrikesAsyncRewardsPopupPresenter>();
    binder.Bind<ZarnelStrikesLobbyView, ZarnelStrikesLobbyPresenter>();
    binder.Bind<ZarnelStrikesNotificationContainer, ZarnelStrikesNotificationPresenter>();
    binder.Bind<ZarnelStrikesObjectiveNotificationView, ZarnelStrikesObjectiveNotificationPresenter>();
  }
};

const CompositionStep kStrikesStep("ZarnelStrikesInstaller", Install<ZarnelStrikesInstaller>);

// Hands over FetchStatus rather than RefreshZarnelStrikes, because the step then gets the task
// itself and can await it and see its failure.
const app::CatchUpStep kStrikesCatchUp{"/zarnel_strike/status",
                                       preloader::With<ZarnelStrikesModel>(&ZarnelStrikesModel::FetchStatus)};

}  // namespace
}  // namespace qs::zarnel
