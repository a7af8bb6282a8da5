/*
 * Checks how the client turns between portrait and landscape, and then the quit command and the
 * simulated loading. The orientation tests start the manager, begin a turn by entering or leaving
 * a game or by opening or closing a view, and step the stage until the returned task is done. In
 * between they look at whether the prompt holds the player up. Later tests check the order of turn
 * and popup, and the popup that asks the player before turning.
 */
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/device/orientation_manager.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/gui/popups/info_popup.h"
#include "client/gui/views/application_quit_command.h"
#include "client/gui/views/base_loading_screen_view.h"
#include "client/gui/views/impl/quellstar_orientation_manager.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/missing_view_template_exception.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/ui/orientation_change_popup_view.h"
#include "client/gui/views/ui/orientation_prompt_view.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/scoped_stand_in.h"
#include "engine/ui/canvas_scaler.h"

namespace qs::views {
namespace {

using app::UIState;

// Uses the real orientation manager and everything that depends on it.
class OrientationTest : public testing::Test {
 protected:
  // The prompt's key TURN resolves to "Turn me", the text by which IsPlayerHeldUp finds the prompt
  // on the stage.
  OrientationTest() {
    utils::ApplicationFacade::Initialize({.LocalizationManager = localisation::MakeTexts({{"TURN", "Turn me"}})});
    auto prompt = GrowTemplate<OrientationPromptView>();
    prompt->Get<OrientationPromptView>()->TopText->TranslationKey = "TURN";
    _stage.Bundles().Add("Popup_ChangeOrientationPrompt", std::move(prompt));

    app::BindSlot(_stage.Container(), "DeviceOrientationManager");
    _manager = _stage.Container().Create<QuellstarOrientationManager>();
    _manager->OrientationChanged += [this](bool isPortrait) { _turns.push_back(isPortrait); };
  }
  ~OrientationTest() override { utils::ApplicationFacade::Clear(); }

  void Start() { Finish(_manager->SetOrientationOnAppStart({})); }
  void Finish(const Task<>& turn) {
    _stage.WaitUntil([&] { return turn.IsDone(); });
    EXPECT_FALSE(turn.IsFailed());
  }

  // Input, state model and visible prompt have to agree at each call, so a prompt that stays
  // behind after input is back fails the test even where the caller expects false.
  bool IsPlayerHeldUp() {
    const bool isInputOff = !_stage.Engine().Get<InputSystem>().IsEnabled();
    EXPECT_EQ(_stage.States().GetActiveStatus(UIState::ChangeOrientationPrompt), isInputOff);
    EXPECT_EQ(_stage.Shows("Turn me"), isInputOff);
    return isInputOff;
  }

  ViewStage _stage;
  std::shared_ptr<QuellstarOrientationManager> _manager;
  std::vector<bool> _turns;  // true for a rotation to portrait
};

TEST_F(OrientationTest, IsPortraitInAPortraitGameWhileNoViewNeedsLandscape) {
  Start();
  EXPECT_EQ(_turns, std::vector<bool>());
  EXPECT_TRUE(_manager->EnterGame(false, {}).IsDone());

  const auto turn = _manager->EnterGame(true, {});
  EXPECT_TRUE(IsPlayerHeldUp());
  Finish(turn);
  EXPECT_FALSE(IsPlayerHeldUp());
  EXPECT_TRUE(_manager->IsPortrait());
  const auto& scaler = *_stage.Container().Get<app::MainScene>().Owner().Get<CanvasScaler>();
  EXPECT_EQ(*scaler.ReferenceResolution, (Vector2{1080, 1920}));

  // The generic popup works in portrait and opens at once; the profile view needs landscape and
  // makes the game turn.
  EXPECT_TRUE(_manager->OpenView(ViewDefinitions::GenericPopup, {}).IsDone());
  Finish(_manager->OpenView(ViewDefinitions::ProfileView, {}));
  EXPECT_FALSE(_manager->IsPortrait());
  EXPECT_EQ(*scaler.ReferenceResolution, (Vector2{1920, 1080}));
  EXPECT_TRUE(_manager->OpenView(ViewDefinitions::ServerBusyPopup, {}).IsDone());
  // Landscape is kept while the server busy popup is open, so closing the layer below it starts no
  // turn. The next close brings portrait back.
  EXPECT_TRUE(_manager->CloseView(ViewLayerNames::Popups, {}).IsDone()) << "it must not turn below the other one";
  Finish(_manager->CloseView(ViewLayerNames::ServerBusy, {}));
  EXPECT_TRUE(_manager->IsPortrait());

  Finish(_manager->ExitGame({}));
  EXPECT_FALSE(_manager->IsInPortraitGame());
  // In order: entering the game, opening the profile view, closing the server busy popup, leaving
  // the game.
  EXPECT_EQ(_turns, (std::vector<bool>{true, false, true, false}));
}

TEST_F(OrientationTest, HoldsThePlayerUpUntilTheLastTurnHasEnded) {
  Start();
  const auto first = _manager->EnterGame(true, {});
  // Leaves the game before the first turn has ended. The first task still completes, but without
  // raising OrientationChanged, and the prompt stays for the second, which reports false for
  // landscape.
  const auto second = _manager->ExitGame({});
  Finish(first);
  EXPECT_TRUE(IsPlayerHeldUp());
  EXPECT_EQ(_turns, std::vector<bool>());
  Finish(second);
  EXPECT_FALSE(IsPlayerHeldUp());
  EXPECT_EQ(_turns, std::vector<bool>{false});
}

TEST_F(OrientationTest, UpdatesTheStateWhileInputIsDisabled) {
  Start();
  std::vector<bool> wasInputEnabled;
  _stage.States().Updated += [&] { wasInputEnabled.push_back(_stage.Engine().Get<InputSystem>().IsEnabled()); };
  Finish(_manager->EnterGame(true, {}));
  // One update shows the prompt and one hides it. Input has to go off before the first and come
  // back after the second; otherwise a true would be recorded.
  EXPECT_EQ(wasInputEnabled, (std::vector<bool>{false, false}));
  EXPECT_FALSE(IsPlayerHeldUp());
}

TEST_F(OrientationTest, LetsThePlayerGoOnAfterATurnThatFails) {
  EXPECT_THROW(Spawn(_manager->OpenView(ViewDefinitions::ProfileView, {})), ArgumentOutOfRangeException)
      << "not started";
  Start();
  CancellationSource cancellation;
  const auto cancelled = _manager->EnterGame(true, cancellation.Token());
  EXPECT_TRUE(IsPlayerHeldUp());
  // One step after the cancellation, the task has ended and the player is free again. ExitGame
  // then shows that the manager still works.
  cancellation.Cancel();
  _stage.Step();
  EXPECT_TRUE(cancelled.IsCancelled());
  EXPECT_FALSE(IsPlayerHeldUp());
  Finish(_manager->ExitGame({}));

  _stage.ExpectError("a listener's fault");
  // The listener's exception is reported as the error expected above and does not enter the task,
  // so Finish sees no failure.
  _manager->OrientationChanged += [](bool) { throw Exception("a listener's fault"); };
  Finish(_manager->EnterGame(true, {}));
  EXPECT_FALSE(IsPlayerHeldUp());
}

TEST_F(OrientationTest, DoesNotTurnWithoutAPrompt) {
  Start();
  _stage.Bundles().Break("Popup_ChangeOrientationPrompt");
  // The failure is in the task as soon as EnterGame returns, since Result is asked for without a
  // step in between.
  EXPECT_THROW(_manager->EnterGame(true, {}).Result(), MissingViewTemplateException);
  EXPECT_FALSE(IsPlayerHeldUp());
}

TEST_F(OrientationTest, MayTurnWhileTheClientEnds) {
  Start();
  // Nobody waits for this turn, so the fixture is torn down in the middle of it.
  Spawn(_manager->EnterGame(true, {}));
  EXPECT_TRUE(IsPlayerHeldUp());
}

// Only the templates of the two views are faked.
TEST(TurningViews, OpenOnceTheScreenHasTurnedAndTurnItBackWhenTheyClose) {
  ViewStage stage({"DeviceOrientationManager"});
  for (const char* each : {"GameView", "GameView_Portrait"}) stage.Bundles().Add(each, GrowTemplate<ManagedView>());
  stage.Bundles().Add(ViewDefinitions::ProfileView->LandscapeAssetPath, GrowTemplate<ManagedView>());
  auto& orientation = stage.Container().Get<IQuellstarOrientationManager>();
  std::vector<std::string> steps;
  orientation.OrientationChanged += [&](bool isPortrait) { steps.push_back(isPortrait ? "portrait" : "landscape"); };
  auto& popups = stage.Layers().GetLayer(ViewLayerNames::Popups);
  popups.AddViewStarted += [&] { steps.push_back("popup comes"); };
  popups.AllViewsRemoved += [&] { steps.push_back("popup gone"); };

  for (const bool isStart : {true, false}) {
    const auto turn = isStart ? orientation.SetOrientationOnAppStart() : orientation.EnterGame(true);
    stage.WaitUntil([&] { return turn.IsDone(); });
    turn.Result();
  }
  stage.OpenView(ViewDefinitions::Game);
  EXPECT_EQ(stage.Bundles().Loaded.back(), "GameView_Portrait");
  // The opening waits for the turn to landscape, so the popup comes after it. Closing removes the
  // popup and then turns back, which is why the prompt is active right after the call.
  stage.Views().CloseView(stage.OpenView(ViewDefinitions::ProfileView));
  EXPECT_TRUE(stage.States().GetActiveStatus(UIState::ChangeOrientationPrompt));
  stage.WaitUntil([&] { return !stage.States().GetActiveStatus(UIState::ChangeOrientationPrompt); });
  EXPECT_EQ(steps, (std::vector<std::string>{"portrait", "landscape", "popup comes", "popup gone", "portrait"}));
}

// Starts in portrait, since the question is asked there, while in landscape the callback runs
// without it.
class LandscapeQuestionTest : public OrientationTest {
 protected:
  LandscapeQuestionTest() {
    app::BindSlot(_stage.Container(), "OpenViewBasedOnOrientationCommand");
    Finish(_stage.Container().Get<device::IOrientationManager>().ChangeOrientation(ScreenOrientation::Portrait));
  }

  // Runs the command with a callback that counts in _opened; closes tells whether the question
  // goes away after OK. The reference cast throws if the view on the Popups layer is of another
  // type.
  OrientationChangePopupView& Ask(bool closes) {
    _stage.Container().Resolve<IOpenViewBasedOnOrientationCommand>()->Execute([this] { ++_opened; }, closes);
    _stage.Step(2);
    return dynamic_cast<OrientationChangePopupView&>(*_stage.Layers().GetLayer(ViewLayerNames::Popups).CurrentView());
  }
  bool IsAsking() {
    _stage.Step(2);
    return _stage.Views().IsViewOpen(*ViewDefinitions::OrientationChangeConfirmationPopup);
  }

  int _opened = 0;
};

TEST_F(LandscapeQuestionTest, OpensWhatThePlayerAgreedTo) {
  auto& question = Ask(true);
  EXPECT_EQ(_opened, 0);
  _stage.Tap(question.OkButton);
  EXPECT_EQ(_opened, 1);
  EXPECT_FALSE(IsAsking());

  _stage.Tap(Ask(false).OkButton);
  EXPECT_EQ(_opened, 2);
  EXPECT_TRUE(IsAsking()) << "what was opened replaces it";
}

TEST_F(LandscapeQuestionTest, StaysInPortraitWhenThePlayerRefuses) {
  // Both ways of refusing, the close button and the back button, close the question without
  // running the callback.
  _stage.Tap(Ask(true).CloseButton);
  EXPECT_FALSE(IsAsking());
  Ask(true).OnBackButtonPressed();
  EXPECT_FALSE(IsAsking());
  EXPECT_EQ(_opened, 0);
}

TEST_F(LandscapeQuestionTest, AsksNobodyInLandscape) {
  Finish(_stage.Container().Get<device::IOrientationManager>().ChangeOrientation(ScreenOrientation::LandscapeLeft));
  _stage.Container().Resolve<IOpenViewBasedOnOrientationCommand>()->Execute([this] { ++_opened; }, true);
  EXPECT_EQ(_opened, 1);
  EXPECT_FALSE(IsAsking());
}

TEST(ApplicationQuitCommand, AsksHidesOrDoesNothing) {
  Stage stage;
  auto& container = stage.Container();
  const auto views = Make<RecordingViewManager>();
  const auto flags = Make<app::FakeFeatureFlagsModel>();
  container.Instance(views).As<IQuellstarViewManager>();
  container.Instance(flags).As<app::IFeatureFlagsModel>();
  app::BindSlot(container, "ApplicationQuitCommand");
  const auto& java = *stage.Platform().Java;
  const auto execute = [&] { container.Resolve<IApplicationQuitCommand>()->Execute(); };

  // The runs cover no flag, the hide flag alone, and both flags. Flags are added and not removed,
  // so the last run shows that quitting goes before hiding: the count of Java calls stays at 1.
  execute();
  EXPECT_TRUE(java.Calls().empty());
  flags->Enabled.insert("feature_app_hide");
  execute();
  EXPECT_EQ(java.Calls(), std::vector<std::string>{"android.app.Activity.moveTaskToBack(true)"});
  EXPECT_EQ(java.LiveHandles(), 0);
  EXPECT_EQ(views->Opened, nullptr);

  flags->Enabled.insert("feature_app_quit");
  execute();
  EXPECT_EQ(java.Calls().size(), 1u);
  EXPECT_TRUE(views->HasOpened(ViewDefinitions::GenericPopup));
  const auto question = views->PayloadAs<popups::InfoPopupViewModel>();
  EXPECT_TRUE(question.Configuration.HasCancelButton);
  // The quit waits for AcceptAction; opening the popup must not end the client.
  EXPECT_FALSE(stage.Engine().HasQuit());
  question.AcceptAction();
  EXPECT_TRUE(stage.Engine().HasQuit());
}

struct Bar final : widgets::BaseProgressBar {
  float Progress() const override { return Share; }
  void SetProgress(float progress) override { Share = progress; }
  float Share = 0;
};
class SomeLoadingScreen final : public BaseLoadingScreenView {};

TEST(LoadingScreen, FillsItsBarWhenTheLoadingIsDone) {
  Stage stage;
  const ScopedStandIn<widgets::BaseProgressBar, Bar> bars;
  auto& screen = stage.Open<SomeLoadingScreen>();
  screen.Initialize();
  int ended = 0;
  screen.OnSimulatedLoadingEnded += [&] { ++ended; };

  screen.UpdateProgressBar(0.5f);
  screen.StartFakeLoading();
  std::vector<float> seen;
  // The readings fall 0.45, 0.55 and 1.05 seconds after the start. The bar goes from 0.5 to 0.75
  // between the first two and to 1 before the last, two equal steps that fill what was missing.
  for (const float seconds : {0.45f, 0.1f, 0.5f}) {
    stage.Wait(seconds);
    seen.push_back(screen.ProgressBar->Progress());
  }
  EXPECT_EQ(seen, (std::vector<float>{0.5f, 0.75f, 1}));
  // A full bar is not yet the end: the event follows within the next 0.2 seconds.
  EXPECT_EQ(ended, 0);
  stage.Wait(0.2f);
  EXPECT_EQ(ended, 1);

  // With zero steps there is nothing to divide the remaining progress into; the loading still has
  // to end and leave the bar full.
  screen.SimulatedLoadingStepCount = 0;
  screen.StartFakeLoading();
  stage.Wait(0.2f);
  EXPECT_EQ(ended, 2);
  EXPECT_EQ(screen.ProgressBar->Progress(), 1);
}

}  // namespace
}  // namespace qs::views
