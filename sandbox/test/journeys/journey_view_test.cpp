/*
 * Opens a tutorial's journey view over the running client, in the lobby or in a game, and checks
 * what can be tapped, what the backend pays and what remains after leaving. The fixture offers the
 * journey and binds its tutorial before the client starts. Each test then marks live objects with
 * Highlight and calls OpenTutorial, whose list of sub-steps is matched to the marks by index.
 * Highlight needs the object to exist, so the lobby or the game must be open before it.
 */
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/wiring/installer.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/lobby/bottom_bar/testing/fake_bar_features.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/tutorials/journey_view/canvas_tutorial_element.h"
#include "client/features/tutorials/journey_view/testing/configured_journey_view.h"
#include "client/features/tutorials/journey_view/tutorial_elements_subview.h"
#include "client/features/tutorials/journeys_tutorial_manager_base.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/assets.h"
#include "engine/ui/canvas.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using app::UIState;
using tutorials::kSampleEvent;
using tutorials::SubStep;
using views::ViewDefinitions;

class SampleTutorial final : public tutorials::JourneysTutorialManagerBase {
 public:
  using Interfaces = TypeList<tutorials::IJourneysTutorialManagerBase, tutorials::IStartupTutorial>;
  // The caller gets a reference, so the name has to live in a member; a literal returned here
  // would leave the reference dangling.
  const std::string& TutorialJourneyName() const override { return _name; }

 private:
  std::vector<tutorials::TutorialEvent> TutorialEvents() const override { return {kSampleEvent, kSampleEvent}; }
  void OpenExpectedTutorial() override { ShowJourneyView(); }

  // The same name that the fixture offers on the backend.
  const std::string _name = "sample_journey";
};

// Moves the tutorial on when its screen closes.
class LeavingElement final : public tutorials::TutorialElement {
  // With this, clearing the element counts as a reason to advance, so a restart that closes the
  // screen would send a request if the client did not tell the two apart.
  bool ShouldAdvanceOnClear() const override { return true; }
  void Apply() override {}
  void Undo() override {}
};

// The journey view over the running client, opened by a tutorial of this test.
class JourneyViewJourney : public Journey {
 protected:
  static constexpr int kGame = 1;

  // The tests start the client themselves, so the offer and the binding are in place before its
  // first request.
  JourneyViewJourney() {
    GetFeature<Tutorials>().Offer("sample_journey");
    BindAllInterfaces<SampleTutorial>(_stage.Container());
  }

  // Adds the element and its controller to the part's own object, so the controller's raw pointer
  // refers to a neighbour on the same object. The sub-step counts from 0, as in the list for
  // OpenTutorial. The frame at the end lets the new components take part before the tutorial
  // opens.
  template <class Element = tutorials::VisibleTutorialElement>
  void Highlight(const Part& part, int subStep) {
    GameObject& object = _stage.Find(part);
    auto& element = object.Add<Element>();
    element.Initialize(kSampleEvent, subStep);
    object.Add<tutorials::TutorialElementLifecycleController>().TutorialElement = &element;
    _stage.Step();
  }
  // Configures the view's template in place and registers it among the built-in assets under the
  // name it was loaded by, before the tutorial starts, so that the view is built with these
  // sub-steps.
  void OpenTutorial(const std::vector<SubStep>& subSteps) {
    constexpr const char* kTemplate = "FTUE_JourneyView";
    const auto original = _stage.Get<assets::IAssetBundlesService>().LoadAsset<GameObject>(kTemplate);
    tutorials::ConfigureJourneyView(*original, kSampleEvent, subSteps);
    Assets::Current().BuiltIn().Add(kTemplate, original);
    ASSERT_TRUE(_stage.Get<SampleTutorial>().TryStartTutorial({kSampleEvent}));
    _stage.WaitForView(*ViewDefinitions::TutorialJourneyView);
  }
  bool IsTutorialOpen() { return _stage.IsOpen(*ViewDefinitions::TutorialJourneyView); }

  // Asks the loader directly instead of tapping the tile, because the way into the game is not
  // what these tests are about.
  void OpenGame() {
    _stage.Get<slots::ISlotGameLoader>().OpenGame(kGame);
    _stage.WaitForView(*ViewDefinitions::Game);
    _stage.Wait(1);
  }
  bool IsSpinning() { return _stage.Get<app::IUIStateModel>().GetActiveStatus(UIState::Spinning); }
  void Spin() {
    Tap("SpinButton");
    // Waits for the start first: right after the tap the status may not be set yet, and FinishSpin
    // would take that for the end.
    _stage.WaitUntil([&] { return IsSpinning(); });
    FinishSpin();
  }
  void FinishSpin() {
    _stage.WaitUntil([&] { return !IsSpinning(); });
    _stage.Wait(2);
  }
};

TEST_F(JourneyViewJourney, LeadsThroughTheLobbyAndPaysForAStep) {
  // Replaces the bar's features in the container, which has to happen before the client starts.
  lobby::FakeBarFeatures features(_stage.Container());
  StartToLobby();
  Highlight("CharmsButton", 0);
  Highlight("StarscapesButton", 1);
  const std::int64_t coins = GetPlayer().Balance("coins");
  std::vector<effects::CollectionItemType> landed;
  _stage.Get<effects::ICollectionAnimationModel>().AnimationCompleted +=
      [&](std::int64_t, effects::CollectionItemType item) { landed.push_back(item); };
  // The first sub-step advances the journey and the second, with defaults, does not. So one reward
  // is expected: one flight of coins and 25,000 more on the balance.
  OpenTutorial({{.ShouldAdvanceJourney = true}, {}});
  // CharmsButton has index 0, so its neighbour with index 1 and the unmarked profile button are
  // both blocked until it is tapped.
  EXPECT_FALSE(CanTap("StarscapesButton") || CanTap("LobbyView/ProfileButton"));
  Tap("CharmsButton");
  Tap("StarscapesButton");
  EXPECT_THAT(landed, testing::ElementsAre(effects::CollectionItemType::Coins));
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 25'000);
  EXPECT_EQ(features.TakeCalls().size(), 2u) << "both buttons did what they always do";
  ReachLobby();
  EXPECT_FALSE(IsTutorialOpen());
  EXPECT_TRUE(IsInLobby());
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(JourneyViewJourney, LeadsThroughAGame) {
  StartToLobby();
  OpenGame();
  Highlight("IncreaseBetButton", 0);
  Highlight("SpinButton", 1);
  // The first sub-step moves on by a click on the bet button. The second ignores the click and
  // waits for the spin, which also clears the view and advances the journey.
  OpenTutorial(
      {{},
       {.ProgressOnClick = false, .ProgressOnSpin = true, .ShouldAdvanceJourney = true, .ShouldClearOnSpin = true}});
  EXPECT_FALSE(CanTap("SpinButton"));
  Tap("IncreaseBetButton");
  Tap("SpinButton");
  FinishSpin();
  EXPECT_FALSE(IsTutorialOpen());
  _stage.Wait(3);  // the counter still counts
  ExpectBackendsBalance();
  // A further spin shows that the tutorial has left the game playable.
  Spin();
}

TEST_F(JourneyViewJourney, ARestartCompletesNoStep) {
  StartToLobby();
  // Belongs to the second sub-step, so it is current when the restart closes the screen.
  Highlight<LeavingElement>("LobbyView/ProfileButton", 1);
  OpenTutorial({{.ShouldAdvanceJourney = true}, {.ShouldAdvanceJourney = true}});
  Tap("_nextButton");
  // The second sub-step must be ready before the restart; otherwise its element would not be put
  // to the test.
  _stage.WaitUntil([&] { return CanTap("_nextButton"); });
  EXPECT_EQ(CountRequests("POST /journeys/advance"), 1u);
  SoftRestart();
  EXPECT_EQ(CountRequests("POST /journeys/advance"), 1u);
}

TEST_F(JourneyViewJourney, CanBeLeftInEveryWayAndChangesNothing) {
  constexpr const char* kAdvance = "POST /journeys/advance";
  // Makes a tap for later: nothing is touched until Leave is called, when the tutorial is open.
  const auto tap = [this](const char* button) { return [this, button] { Tap(button); }; };
  const struct {
    const char* Way;
    SubStep First;
    std::function<void()> Leave;
  } cases[] = {
      {"back", {}, tap("_previousButton")},
      {"time-out", {.AutoCloseTime = 1}, [] {}},
      {"a spin",
       {.ProgressOnSpin = true, .ShouldClearOnSpin = true, .NeedsGeneralRaycastBlocker = false},
       tap("SpinButton")},
      {"the screen closes", {.NeedsGeneralRaycastBlocker = false}, [this] { TapHomeInGame(); }},
      {"a soft restart", {}, [this] { _stage.Restart(); }},
      {"a failed advance",
       {.ShouldAdvanceJourney = true},
       [this] {
         // The default status 400 is not retried by the client, so the error view appears, and its
         // button has to end the tutorial too.
         FailOnce(kAdvance);
         Tap("_nextButton");
         Tap("ErrorView/_button");
       }},
      {"a skip after a failed one",
       {},
       [this] {
         // Just one request fails. The first skip therefore leaves the tutorial open and logs an
         // error, which must be declared, and the second gets through.
         FailOnce(kAdvance);
         _stage.ExpectError("400");
         Tap("_skipButton");
         _stage.Wait(1);
         EXPECT_TRUE(IsTutorialOpen());
         Tap("_skipButton");
       }},
  };
  StartToLobby();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Way);
    OpenGame();
    Highlight("IncreaseBetButton", 0);
    // Tells afterwards whether the button still exists. Ways that also leave the game take it
    // away, and then the checks inside the game are skipped.
    const Handle button = &_stage.Find("IncreaseBetButton");
    OpenTutorial({each.First});
    EXPECT_TRUE(CanTap("IncreaseBetButton"));
    each.Leave();
    _stage.WaitUntil([&] { return !IsTutorialOpen(); }, 20);
    _stage.Wait(5);
    EXPECT_FALSE(_stage.Get<app::IUIStateModel>().GetActiveStatus(UIState::Tutorial));
    if (button) {
      // A canvas still on the button would mean that the highlight was not undone.
      EXPECT_FALSE(button->Get<Canvas>());
      Tap("IncreaseBetButton");
      Tap("DecreaseBetButton");  // the next game begins with the last bet
      Spin();
      // Leaves the game, so that the next case starts from the lobby as well.
      _stage.PressBack();
    }
    ReachLobby();
  }
}

}  // namespace
}  // namespace qs::sandbox
