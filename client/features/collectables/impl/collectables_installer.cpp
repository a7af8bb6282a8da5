/*
 * Wires the collectables feature into the client. The installer binds interfaces to their
 * implementations, grouped by the hooks it overrides, and the constants after it add what lies
 * outside those bindings: the composition steps, the popup handlers, and the two steps that call
 * Startup on the collectables model. The classes get each other by injection, so a type that one
 * of them injects has to be bound somewhere in the composition.
 */
#include "api/collectables/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/collectables/cards/collectables_jackpot_item_upgrade_helper.h"
#include "client/features/collectables/cards/collectables_season_end_handler.h"
#include "client/features/collectables/collectables_analytics_model.h"
#include "client/features/collectables/collectables_card_reveal_model.h"
#include "client/features/collectables/collectables_show_wallet_collection_command.h"
#include "client/features/collectables/collectables_wildcards_analytics_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/handlers/collectables_reward_handlers.h"
#include "client/features/collectables/handlers/collectables_set_complete_handlers.h"
#include "client/features/collectables/handlers/collectables_tutorial_handlers.h"
#include "client/features/collectables/impl/card_collection.h"
#include "client/features/collectables/impl/collectables_album_cards_model.h"
#include "client/features/collectables/impl/collectables_album_upgrade_model.h"
#include "client/features/collectables/impl/collectables_model.h"
#include "client/features/collectables/impl/collectables_season_end_model.h"
#include "client/features/collectables/impl/collectables_seasonal_assets_download_manager.h"
#include "client/features/collectables/impl/collectables_trophies_model.h"
#include "client/features/collectables/impl/collectables_view_assets_manager.h"
#include "client/features/collectables/impl/collectables_wild_cards_rewards_model.h"
#include "client/features/collectables/impl/collectables_wildcards_model.h"
#include "client/features/collectables/impl/wild_card_journeys_tutorial_manager.h"
#include "client/features/collectables/prestige/collectables_prestige_facade.h"
#include "client/features/collectables/ui/collectables_top_bar_presenter.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::collectables {
namespace {

class CollectablesInstaller final : public Installer {
  void BindCommon() override {
    Single<ICollectablesViewAssetsManager, CollectablesViewAssetsManager>();
    GetContainer().Bind<CollectablesJackpotItemUpgradeHelper>();
    // Uses a factory because the manager's constructor takes the ITime, which is resolved when the
    // manager is made.
    GetContainer().BindFactory<CollectablesManager>(
        [](Container& container) { return Make<CollectablesManager>(container.Resolve<utils::ITime>()); });
  }
  void BindApi() override { Single<api::collectables::ICollectablesApi, api::collectables::CollectablesApi>(); }
  void BindModels() override {
    // Bound under its own type, as CardCollection injects the class and not an interface.
    GetContainer().Bind<CollectablesAnalyticsModel>();
    Model<ICollectablesSeasonalAssetsDownloadManager, CollectablesSeasonalAssetsDownloadManager>();
    // Names no interface here, since the class is bound under all those it implements.
    AllInterfaces<CollectablesCardRevealModel>();
    Model<ICollectablesTrophiesModel, CollectablesTrophiesModel>();
    Model<ICollectablesSeasonEndModel, CollectablesSeasonEndModel>();
    // The loading and catch-up steps below name this interface too, so they reach the
    // implementation bound here.
    Model<ICollectablesModel, CollectablesModel>();
    Model<ICollectablesAlbumUpgradeModel, CollectablesAlbumUpgradeModel>();
    // Single and not Model like its neighbours, because the class derives from Object and
    // overrides neither Initialize nor Reset.
    Single<ICollectablesAlbumCardsModel, CollectablesAlbumCardsModel>();
    Model<IWildcardsModel, CollectablesWildcardsModel>();
    Model<ICollectablesWildCardsRewardsModel, CollectablesWildCardsRewardsModel>();
    // The interface belongs to rewards, which can so reach the cards without naming a collectables
    // class.
    Model<rewards::ICardCollection, CardCollection>();
    GetContainer().Bind<CollectablesWildcardsAnalyticsModel>();
    AllInterfaces<CollectablesPrestigeFacade>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CollectablesTopBarView, CollectablesTopBarPresenter>();
  }
  void BindCommands() override {
    // Transient, so each resolve gives a new command.
    Transient<ICollectablesShowWalletCollectionCommand, CollectablesShowWalletCollectionCommand>();
  }
};

// The tutorial manager has a step of its own instead of a line in BindModels.
const CompositionStep kSteps[] = {
    {"CollectablesInstaller", Install<CollectablesInstaller>},
    {"WildCardJourneysTutorialManager", BindAllInterfaces<WildCardJourneysTutorialManager>},
};

// Each row pairs a name with the function that makes the handler; the string repeats the class
// name, so a renamed class means two changes.
const popups::HandlerSlot kHandlers[] = {
    {"CollectablesJackpotsSetCompleteHandler", popups::MakeHandler<CollectablesJackpotsSetCompleteHandler>},
    {"CollectablesSeasonEndHandler", popups::MakeHandler<CollectablesSeasonEndHandler>},
    {"CollectablesShowWelcomeTutorialPopupHandler", popups::MakeHandler<CollectablesShowWelcomeTutorialPopupHandler>},
    {"CollectablesWildCardsObtainedTutorialHandler", popups::MakeHandler<CollectablesWildCardsObtainedTutorialHandler>},
    {"CollectablesWildCardsCollectionPopupHandler", popups::MakeHandler<CollectablesWildCardsCollectionPopupHandler>},
};

// Startup spawns its work and returns, so this step does not wait for the cards or their assets.
const preloader::LoadingStep kLoadingStep{"CollectablesModel",
                                          preloader::With<ICollectablesModel>(&ICollectablesModel::Startup)};
// Calls the same Startup as the loading step, which does nothing while the feature is switched
// off.
const app::CatchUpStep kCatchUp{"/collectables/get_collectables",
                                preloader::With<ICollectablesModel>(&ICollectablesModel::Startup)};

}  // namespace
}  // namespace qs::collectables
