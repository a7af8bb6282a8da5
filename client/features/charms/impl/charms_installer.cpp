/*
 * Wires the charms feature into the app: it binds the API, models, services and the lobby
 * presenter, then adds a loading step and the catch-up steps. The steps fetch from the container
 * what the installer bound, so they depend on those bindings. Loading starts the charms and shard
 * trade models; catching up refreshes them by the paths in the table.
 */
#include "api/charms/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/charms/assets/charms_characters_download_manager.h"
#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/assets/charms_main_asset_download_manager.h"
#include "client/features/charms/charms_analytics_model.h"
#include "client/features/charms/impl/fragment_reward_view_model.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_boost_model.h"
#include "client/features/charms/models/charms_boost_service.h"
#include "client/features/charms/models/charms_fragments_model.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/features/charms/models/charms_trade_actions_service.h"
#include "client/features/charms/models/charms_usages_trade_model.h"
#include "client/features/charms/trade/charm_boost_rewards_service.h"
#include "client/features/charms/trade/charms_boost_rewards_multiplier_model.h"
#include "client/features/charms/trade/charms_upgrade_flow_controller.h"
#include "client/features/charms/trade/shards_trade_model.h"
#include "client/features/charms/ui/charms_lobby_widget.h"

namespace qs::charms {
namespace {

class CharmsInstaller final : public Installer {
  void BindApi() override { Single<api::charms::ICharmsApi, api::charms::CharmsApi>(); }
  void BindModels() override {
    // Bound directly, not through the helper below, so this line registers neither the initialise
    // nor the reset interface for it.
    GetContainer().Bind<CharmsAnalyticsModel>();
    Bind<CharmsFragmentsModel>();
    Bind<CharmsUsagesTradeModel>();
    Bind<CharmsBoostModel>();
    Bind<CharmSocketModel>();
    Model<ICharmsModel, CharmsModel>();
    Bind<CharmsSelectedModel>();
    Bind<ShardsTradeModel>();
    Bind<CharmBoostRewardsService>();
    Model<ICharmsBoostRewardsMultiplierModel, CharmsBoostRewardsMultiplierModel>();
    Bind<CharmsMainAssetDownloadManager>();
    Bind<CharmsIconsDownloadManager>();
    GetContainer().Bind<CharmsCharactersDownloadManager>().As<ICharmsCharactersDownloadManager>();
  }
  void BindServices() override {
    GetContainer().Bind<CharmsTradeActionsService>();
    GetContainer().Bind<CharmsUsagesTradeActionsService>();
    GetContainer().Bind<CharmsBoostService>();
    GetContainer().Bind<CharmsUpgradeFlowController>();
    GetContainer().Bind<FragmentPictures>();
    Single<IUncollectedRewardsViewModelFactory, UncollectedRewardsViewModelFactory>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CharmsLobbyWidgetView, CharmsLobbyWidgetPresenter>();
  }

  // A model that only this feature knows.
  template <class T>
  void Bind() {
    // Also registers the type under both lifecycle interfaces, so code that asks for those can
    // reach it without knowing the class. The word template is needed because the type of the
    // binding depends on T.
    GetContainer().Bind<T>().template As<IInitialisable, IResettable>();
  }
};

const CompositionStep kStep("CharmsInstaller", Install<CharmsInstaller>);

Task<> StartCharms(Container& container, ProgressSink) {
  // A disabled feature returns a finished task, so loading goes on without starting either model.
  if (!container.Get<CharmsModel>().IsFeatureEnabled()) return Task<>::FromResult();
  // Started first but not awaited: the step ends with the trade model's startup, and the charms
  // may still be loading then. Code that runs after this step can't assume that they are ready.
  container.Get<CharmsModel>().Startup().Ignore();
  return container.Get<ShardsTradeModel>().Startup();
}

const preloader::LoadingStep kLoadingStep("CharmsModel", StartCharms);

// Holds the container by reference across its awaits, so the container must outlive the task.
Task<> RefreshTrades(Container& container, ProgressSink) {
  auto& charms = container.Get<CharmsModel>();
  if (!charms.IsFeatureEnabled()) co_return;
  // The use costs are refreshed to the end before the trade actions are requested; if this await
  // throws, the second refresh doesn't run.
  co_await charms.RefreshUseCosts();
  co_await container.Get<ShardsTradeModel>().RefreshTradeActions();
}

// Refreshing charms needs one method, which the adapter calls on the model. Trades span two models
// and a feature check, hence a function of their own.
const app::CatchUpStep kCatchUps[] = {
    {"/charms", preloader::With<CharmsModel>(&CharmsModel::Refresh)},
    {"/trade/actions", RefreshTrades},
};

}  // namespace
}  // namespace qs::charms
