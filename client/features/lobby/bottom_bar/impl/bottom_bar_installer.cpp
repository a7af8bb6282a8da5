/*
 * Connects the bottom bar to the rest of the client: its features, API, models, presenters,
 * loading step, catch-up step and tutorial popup. The installer holds the bindings, and the
 * constants below it hand the pieces over. These constants stand at namespace scope, so nothing in
 * this file has to call them.
 */
#include "api/lobby_modules/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/lobby/bottom_bar/impl/charms_bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/impl/collectables_bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/impl/crash_game_bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/impl/jackpot_tower_bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/impl/lobby_bottom_bar_analytics_model.h"
#include "client/features/lobby/bottom_bar/impl/lobby_bottom_bar_model.h"
#include "client/features/lobby/bottom_bar/impl/lobby_bottom_bar_tutorial_popup_handler.h"
#include "client/features/lobby/bottom_bar/impl/missions_hub_bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/impl/starscapes_bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/impl/zarnel_strike_bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/ui/lobby_bottom_bar_presenter.h"
#include "client/features/lobby/bottom_bar/ui/lobby_bottom_bar_tutorial.h"
#include "client/features/lobby/bottom_bar/ui/tier_text_frame_widget.h"
#include "client/features/lobby/bottom_bar/ui/tier_transition.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::lobby {
namespace {

class BottomBarInstaller final : public Installer {
  // Each feature derives from BottomBarFeatureBase, whose Interfaces list names IBottomBarFeature.
  // A new feature needs a line here as well as its own class.
  void BindCommon() override {
    AllInterfaces<CharmsBottomBarFeature>();
    AllInterfaces<CollectablesBottomBarFeature>();
    AllInterfaces<MissionsHubBottomBarFeature>();
    AllInterfaces<StarscapesBottomBarFeature>();
    AllInterfaces<CrashGameBottomBarFeature>();
    AllInterfaces<ZarnelStrikeBottomBarFeature>();
    AllInterfaces<JackpotTowerBottomBarFeature>();
  }
  void BindApi() override { Single<api::lobby_modules::ILobbyModulesApi, api::lobby_modules::LobbyModulesApi>(); }
  // The bar's model is bound under its interface, which is the type the features inject. The
  // analytics model and the hint are bound under their own classes, so their users must ask for
  // those.
  void BindModels() override {
    Single<LobbyBottomBarAnalyticsModel, LobbyBottomBarAnalyticsModel>();
    Model<ILobbyBottomBarModel, LobbyBottomBarModel>();
    Model<LobbyBottomBarHint, LobbyBottomBarHint>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<LobbyBottomBarTutorialView, LobbyBottomBarTutorialPresenter>();
    binder.Bind<LobbyBottomBarView, LobbyBottomBarPresenter>();
    binder.Bind<TierTransitionView, TierTransitionPresenter>();
    binder.Bind<TierTextFrameWidgetView, TierTextFrameWidgetPresenter>();
  }
};

const CompositionStep kStep("BottomBarInstaller", Install<BottomBarInstaller>);

// Startup is reached through the interface, so this step relies on the binding of
// ILobbyBottomBarModel above.
const preloader::LoadingStep kLoadingSteps[] = {
    {"LobbyBottomBarModel", preloader::With<ILobbyBottomBarModel>(&ILobbyBottomBarModel::Startup)},
};
// CatchUp is taken from the concrete LobbyBottomBarModel, unlike Startup, so changing the model's
// class means changing this line too.
const app::CatchUpStep kCatchUp{"/lobby_modules", preloader::With<LobbyBottomBarModel>(&LobbyBottomBarModel::CatchUp)};

const popups::HandlerSlot kHandler("LobbyBottomBarTutorialPopupHandler",
                                   popups::MakeHandler<LobbyBottomBarTutorialPopupHandler>);

}  // namespace
}  // namespace qs::lobby
