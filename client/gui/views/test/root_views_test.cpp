/*
 * Tests moving between preloader, lobby and game, and the services around it: input blocking,
 * loading panels, the UI state bridge and the layer that reuses views. The tests start an opening,
 * step the stage and read which view a layer shows. Turns of the screen go through a fake that
 * records calls and can hold them, so a test can look at the moment between the start of a move
 * and its end, or restart in the middle of it.
 */
#include <gmock/gmock.h>

#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/gui/views/back_button_listener.h"
#include "client/gui/views/impl/panel_view_provider.h"
#include "client/gui/views/impl/quellstar_view_layer.h"
#include "client/gui/views/impl/root_view_manager.h"
#include "client/gui/views/impl/view_manager_ui_state_bridge.h"
#include "client/gui/views/interaction_manager.h"
#include "client/gui/views/layer_transform_provider.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"
#include "client/gui/views/root_view_manager_extensions.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "client/gui/views/view_transition.h"
#include "engine/graphics/graphic.h"
#include "engine/ui/button.h"

namespace qs::slots {
// Empty because the tests just pass it along; make_shared needs the complete type.
struct GamePreloaderPayload {};
}  // namespace qs::slots

namespace qs::views {
namespace {

using app::UIState;
using testing::ElementsAre;
using Calls = std::vector<std::string>;

class RootViewsTest : public testing::Test {
 protected:
  RootViewsTest() {
    // Every view gets the same template, because these tests check only the navigation between views.
    for (const CataloguedView* each : ViewDefinitions::All()) {
      for (const std::string& path : {(*each)->LandscapeAssetPath, (*each)->PortraitAssetPath}) {
        stage.Bundles().Add(path, _template);
      }
    }
  }

  // Gives an empty string for a layer without a view, which the tests use to check that a layer is
  // clear.
  std::string Shown(const char* layer) {
    const IManagedView* view = stage.Layers().GetLayer(layer).CurrentView();
    return view ? view->ViewDef()->ViewId : "";
  }

  ViewStage stage;

 private:
  std::shared_ptr<GameObject> _template = GrowTemplate<ManagedView>();
};

TEST_F(RootViewsTest, LeadsFromTheLobbyToAGameAndBack) {
  const auto roots = stage.Container().Create<RootViewManager>();
  roots->OpenApplicationPreloader("winter");
  stage.Step(2);
  EXPECT_EQ(stage.Layers().GetLayer(ViewLayerNames::Root).CurrentView()->ViewDef()->ThemeCode, "winter");

  auto opening = roots->OpenLobby();
  // The state changes at the call, before the lobby has finished opening.
  EXPECT_EQ(roots->CurrentState(), RootViewState::Lobby);
  stage.WaitUntil([&] { return opening.IsDone(); });
  EXPECT_EQ(Shown(ViewLayerNames::Root3d), "GamesScroller");
  EXPECT_EQ(Shown(ViewLayerNames::Root), "Lobby");
  EXPECT_TRUE(RootViewManagerExtensions::IsPlayerInLobby(*roots));

  stage.OpenView(ViewDefinitions::PaymentProcessing);
  stage.Orientation().Calls.clear();
  stage.Orientation().HoldTurns();
  opening = roots->OpenGamePreloader(std::make_shared<slots::GamePreloaderPayload>(), false);
  // With the turn held, the preloader already covers the root and the popups are gone, while the
  // 3D view of the lobby remains. FinishTurns completes the task without another step, and then
  // that view is gone too.
  stage.Step(2);
  EXPECT_EQ(Shown(ViewLayerNames::Root), "GamePreloader");
  EXPECT_EQ(Shown(ViewLayerNames::Popups), "");
  EXPECT_EQ(Shown(ViewLayerNames::Root3d), "GamesScroller");  // until the screen has turned
  stage.Orientation().FinishTurns();
  EXPECT_TRUE(opening.IsDone());
  EXPECT_EQ(Shown(ViewLayerNames::Root3d), "");
  EXPECT_THAT(stage.Orientation().Calls, ElementsAre("enter portrait game", "drop Popups"));
  EXPECT_TRUE(stage.States().GetActiveStatus(UIState::Preloader));
  EXPECT_FALSE(RootViewManagerExtensions::IsPlayerInLobby(*roots) || RootViewManagerExtensions::IsPlayerInGame(*roots));

  roots->OpenGame();
  stage.Step(2);
  EXPECT_TRUE(RootViewManagerExtensions::IsPlayerInGame(*roots));
  EXPECT_EQ(Shown(ViewLayerNames::Root), "Game");
  opening = roots->OpenLobbyPreloader();
  stage.WaitUntil([&] { return opening.IsDone(); });
  EXPECT_EQ(Shown(ViewLayerNames::Root), "LobbyPreloader");

  opening = roots->ExitGameWithoutPreloader();
  stage.WaitUntil([&] { return opening.IsDone(); });
  EXPECT_EQ(roots->CurrentState(), RootViewState::Lobby);
  EXPECT_EQ(Shown(ViewLayerNames::Root), "Lobby");
}

TEST_F(RootViewsTest, OffersARestartIfTheGameScreenFailsToLoad) {
  // The failure arises while the view loads, so OpenGame does not throw it; it is reported, with
  // the view's id as metadata and the restart as callback.
  stage.Bundles().Break("GameView");
  const auto roots = stage.Container().Create<RootViewManager>();
  roots->OpenGame();
  stage.Step(2);

  ASSERT_EQ(stage.Errors().Reports.size(), 1u);
  EXPECT_THAT(stage.Errors().Reports[0].Reported.Metadata(), ElementsAre("Game"));
  EXPECT_TRUE(stage.Errors().Reports[0].Callback == stage.Restarts().RestartAction());
}

TEST_F(RootViewsTest, TellsWhetherPremiumMissionsAreBeingExplained) {
  stage.OpenView(ViewDefinitions::GenericPopup);
  EXPECT_FALSE(QuellstarViewManagerExtensions::IsPremiumMissionInfoPopUpOpen(stage.Views()));
  stage.OpenView(ViewDefinitions::PremiumMissionsInfoPopup);
  EXPECT_TRUE(QuellstarViewManagerExtensions::IsPremiumMissionInfoPopUpOpen(stage.Views()));
}

TEST_F(RootViewsTest, GivesUpARoadThatARestartCuts) {
  const auto roots = stage.Container().Create<RootViewManager>();
  const auto cut = roots->OpenLobby();
  // Clears the layers while the lobby is still opening. The cut opening stays unfinished, and must
  // neither put the games scroller on its layer afterwards nor leave the input blocker on.
  for (IViewLayer* each : stage.Layers().Layers()) each->ClearLayer();
  roots->OpenPreloaderTransition();
  stage.Step(3);
  EXPECT_FALSE(cut.IsDone());
  EXPECT_EQ(Shown(ViewLayerNames::Root3d), "");
  EXPECT_EQ(Shown(ViewLayerNames::Root), "PreloaderTransitionView");
  EXPECT_FALSE(stage.States().GetActiveStatus(UIState::ShowingInvisibleInputBlocker));
}

TEST_F(RootViewsTest, OpensNothingForTheRunBeforeARestart) {
  stage.Orientation().HoldTurns();
  stage.Views().OpenView(ViewDefinitions::PaymentProcessing);
  // The opening is waiting for the turn at this moment. When the turn ends after the restart, that
  // opening has to give up, or a view of the old run would appear in the new one.
  stage.Restarts().Restart();
  stage.Orientation().FinishTurns();
  stage.Step(3);
  EXPECT_EQ(Shown(ViewDefinitions::PaymentProcessing->LayerId.c_str()), "");
}

TEST_F(RootViewsTest, EntersAGameWhileAPopupPlaysOut) {
  struct NeverOut final : AbstractViewTransition {
    void PlayIn(Action onComplete) override { onComplete(); }
    // Drops the callback, so the popup's closing transition never ends. Opening a game must not
    // wait for it, or the WaitUntil below could not succeed.
    void PlayOut(Action) override {}
  };
  const auto original = GrowTemplate<ManagedView>();
  original->Add<NeverOut>();
  stage.Bundles().Add("Popup", original);
  const ViewDefinition popup{.ViewId = "Popup", .LayerId = ViewLayerNames::Popups, .LandscapeAssetPath = "Popup"};
  stage.OpenView(std::make_shared<const ViewDefinition>(popup)).CloseView();

  const auto opening = stage.Container().Create<RootViewManager>()->OpenGamePreloader(
      std::make_shared<slots::GamePreloaderPayload>(), true);
  stage.WaitUntil([&] { return opening.IsDone(); });
  EXPECT_NO_THROW(opening.Result());
}

TEST_F(RootViewsTest, KeepsThePlayerFromTouchingWhileSomethingLoads) {
  auto& interactions = stage.Container().Get<IInteractionManager>();
  auto& layer = *stage.Container().Get<ILayerTransformProvider>().GetLayerTransform(ViewLayerNames::InteractionBlocker);
  const auto& blocker = *layer.FindChild("InvisibleBlocker");
  auto& below = stage.OpenView(ViewDefinitions::PaymentProcessing).Owner();
  below.Add<Button>();
  below.Add<Graphic>();
  struct BackKeys final : Component, IBackButtonListener {
    void OnBackButtonPressed() override { ++Count; }
    int Count = 0;
  };
  auto& backKeys = below.Add<BackKeys>();
  // True if exactly one press arrived; the count is reset on reading, so each use measures its own
  // press.
  const auto getsBackKey = [&] {
    stage.PressBack();
    return std::exchange(backKeys.Count, 0) == 1;
  };
  EXPECT_TRUE(stage.CanTap(below));
  EXPECT_TRUE(getsBackKey());

  interactions.BeginInputBlocking();
  interactions.BeginInputBlocking();
  // Blocking is counted: after two begins, one end leaves the blocker active, and the second end
  // lifts it.
  interactions.EndInputBlocking();
  EXPECT_TRUE(blocker.IsActive());
  EXPECT_TRUE(stage.States().GetActiveStatus(UIState::ShowingInvisibleInputBlocker));
  EXPECT_FALSE(stage.CanTap(below));
  EXPECT_FALSE(getsBackKey());
  interactions.EndInputBlocking();
  EXPECT_FALSE(blocker.IsActive());

  // The first call chooses the classic panel, and the second, with false, joins it without loading
  // another one. Each call blocks restarts once more, hence 2 blocks, and both have to end before
  // the panel is hidden.
  interactions.BeginLoadingProcess(true);
  interactions.BeginLoadingProcess(false);
  EXPECT_EQ(layer.ChildCount(), 2);  // only the first call creates a panel
  EXPECT_EQ(stage.Bundles().Loaded.back(), ViewDefinitions::ClassicLoadingPanel->LandscapeAssetPath);
  EXPECT_EQ(stage.Restarts().Blocks, 2);
  EXPECT_FALSE(getsBackKey());
  interactions.EndLoadingProcess();
  // Child 1 is the panel, next to the invisible blocker. The last end hides it but keeps the
  // object; the restart below removes it.
  EXPECT_TRUE(layer.Child(1).IsActive());
  interactions.EndLoadingProcess();
  EXPECT_FALSE(layer.Child(1).IsActive());
  EXPECT_EQ(stage.Restarts().Blocks, 0);
  EXPECT_FALSE(stage.States().GetActiveStatus(UIState::ShowingLoadingPanel));

  stage.Restarts().Restart();
  stage.Step();
  EXPECT_EQ(layer.ChildCount(), 1);

  stage.Bundles().Break(ViewDefinitions::LoadingPanel->LandscapeAssetPath);
  // A panel that fails to load must give its restart block back, or restarts would stay blocked.
  EXPECT_THROW(interactions.BeginLoadingProcess(false), Exception);
  EXPECT_EQ(stage.Restarts().Blocks, 0);
}

TEST(LoadingPanel, KeepsThePlayerFromTouchingWithoutArt) {
  ViewStage stage;
  auto& popups = *stage.Container().Get<ILayerTransformProvider>().GetLayerTransform(ViewLayerNames::Popups);
  auto& below = popups.AddChild("Corner");
  below.Add<Button>();
  below.Add<Graphic>();
  // Placed away from the middle, so the check covers more than the centre of the panel.
  below.Rect().SetLocalPosition({300, 200, 0});
  below.Rect().SetSizeDelta({50, 50});
  EXPECT_TRUE(stage.CanTap(below));
  stage.Container().Get<IInteractionManager>().BeginLoadingProcess(false);
  EXPECT_FALSE(stage.CanTap(below));
}

TEST_F(RootViewsTest, TellsTheStateModelWhichLayersHoldAView) {
  // Not called below, yet needed: it carries the changes of the layers to the state model.
  const auto bridge = stage.Container().Create<ViewManagerUiStateBridge>();
  const auto hasPopup = [&] { return stage.States().GetActiveStatus(UIState::PopupLayer); };
  stage.Views().OpenView(ViewDefinitions::UpsaleResumptionPopup);  // takes a frame to load
  // The layer counts as occupied from the request on, while the view still loads, and until the
  // frame after the close.
  EXPECT_TRUE(hasPopup());
  stage.Step(3);
  EXPECT_TRUE(hasPopup());
  stage.Views().CloseCurrentViewOnLayer(ViewLayerNames::Popups);
  EXPECT_TRUE(hasPopup());
  stage.Step();
  EXPECT_FALSE(hasPopup());
}

TEST_F(RootViewsTest, ShowsAHiddenViewAgain) {
  auto info = std::make_shared<ViewLayerInfo>();
  info->LayerTransform = &stage.Canvas();
  const auto layer = Make<QuellstarViewLayer>(info, stage.Container().Get<PanelViewProvider>());
  int added = 0;
  layer->ViewAdded += [&](std::shared_ptr<ViewData>) { ++added; };
  GameObject* shown = nullptr;
  for (int i = 0; i < 2; ++i) {
    layer->CreateView(std::make_shared<ViewData>(ViewDefinitions::PaymentProcessing));
    ASSERT_EQ(added, i + 1);
    // Remembers the object of the first round; the second round has to show the same one, since
    // closing deactivates the object instead of destroying it.
    if (!shown) shown = &layer->CurrentView()->Current();
    ASSERT_EQ(&layer->CurrentView()->Current(), shown);
    EXPECT_TRUE(shown->IsActive());
    layer->CurrentView()->CloseView();
    stage.Step();
    EXPECT_FALSE(shown->IsActive());
  }
  // Opens the view twice without a close in between. It uses the same object again, so the
  // departure of the first must not hide the second.
  for (int i = 0; i < 2; ++i) layer->CreateView(std::make_shared<ViewData>(ViewDefinitions::PaymentProcessing));
  EXPECT_TRUE(layer->CurrentView()->Current().IsActive()) << "it has replaced itself";
  stage.Bundles().Break("Broken");
  const auto broken =
      std::make_shared<ViewData>(std::make_shared<const ViewDefinition>(ViewDefinition{.ViewId = "Broken"}));
  layer->CreateView(broken);
  // CreateView does not throw here; the failure shows in the ViewOpened promise, and the layer
  // ends up empty although it held a view before.
  EXPECT_EQ(broken->Listener->ViewOpened->State(), PromiseState::Failed);
  EXPECT_FALSE(layer->HasView());
}

}  // namespace
}  // namespace qs::views
