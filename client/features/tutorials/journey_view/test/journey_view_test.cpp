/*
 * Tests the journey view from the outside: a test describes its sub-steps, opens the view, clicks
 * or spins, and checks panels, overlays and highlights. The journeys are a fake, so an advance
 * stays pending until the test answers it with Advance or Refuse, which makes the time in between
 * testable. Panels and views can outlive the call that dismisses them, so many checks first let a
 * few frames pass with Step.
 */
#include <gmock/gmock.h>

#include "client/core/app/restart_manager.h"
#include "client/core/app/testing/fake_catch_up.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/tutorials/journey_tutorial_payload.h"
#include "client/features/tutorials/journey_view/anchored_tutorial_object.h"
#include "client/features/tutorials/journey_view/canvas_tutorial_element.h"
#include "client/features/tutorials/journey_view/testing/configured_journey_view.h"
#include "client/features/tutorials/journey_view/tutorial_elements.h"
#include "client/features/tutorials/journey_view/tutorial_elements_subview.h"
#include "client/features/tutorials/testing/fake_journeys_model.h"
#include "client/features/tutorials/testing/fake_tutorial_manager.h"
#include "client/features/wallet/testing/orb_sources.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"

namespace qs::tutorials {
namespace {

using app::UIState;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

struct FakeTutorial final : Object, FakeTutorialManager {};

struct NothingMissed final : Object, app::FakeCatchUp {};

// The journey view with the real store and UI states. The test plays the journeys.
class JourneyViewTest : public testing::Test {
 protected:
  // The fakes are bound before Composition::Initialize, so that the installers' classes meet them
  // and not real services. The journey's name must match the one in the payloads below.
  JourneyViewTest() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Bind<NothingMissed>().As<app::ICatchUp>();
    container.Instance(_journeys).As<IJourneysModel>();
    container.Instance(_tutorial).As<IJourneysTutorialManagerBase>();
    container.Instance(_player).As<slots::IUnifiedPlayer>();
    wallet::OrbSources::BindTo(container);
    for (const char* each : {"WalletInstaller", "CollectionAnimationModel", "TutorialJourneyViewInstaller"})
      app::BindSlot(container, each);
    Composition::Initialize(container);
    _journeys->Add("wildcards", {{}, {}, {}});
    States().ChangeState(UIState::Preloader, UIState::Lobby);
  }

  app::IUIStateModel& States() { return _stage.Container().Get<app::IUIStateModel>(); }

  // The panel is that of the first sub-step.
  void Open(const std::vector<SubStep>& subSteps, bool shouldAutocomplete = true,
            std::shared_ptr<GameObject> panel = nullptr) {
    // Builds a template with the given sub-steps and offers it as the bundle from which the view
    // is then loaded, so the bundle has to be added before OpenView. A second call opens another
    // view and points _view to that one, while the former may still be closing.
    const auto original = GrowTemplate<TutorialJourneyView>();
    ConfigureJourneyView(*original, kSampleEvent, subSteps, shouldAutocomplete);
    const auto& list = *original->Get<TutorialJourneyView>()->TutorialConfigurations[0];
    if (panel) list.Configurations[0].Steps[0].SubStepViewTemplate.Set(std::move(panel));
    _stage.Bundles().Add("Charms_FTUE_JourneyView", original);
    const auto payload =
        std::make_shared<const JourneyTutorialPayload>(JourneyTutorialPayload{"wildcards", kSampleEvent});
    _view = &_stage.OpenView<TutorialJourneyView>(ViewDefinitions::CharmsTutorialJourneyView,
                                                  {.Payload = views::Payload(payload)});
  }
  // The panels on screen.
  int Panels() { return _view ? _view->SubStepContainer->ChildCount() : -1; }
  // The last child is the newest panel, which matters while an older one is still in the
  // container. There must be at least one panel.
  TutorialJourneySubStepView& Panel() {
    return *_view->SubStepContainer->Children().back()->Get<TutorialJourneySubStepView>();
  }
  // Lets two frames pass before it looks, since closing is not immediate. It therefore also moves
  // the test's time on.
  bool IsOpen() {
    _stage.Step(2);
    return static_cast<bool>(_view);
  }

  // A button that is highlighted in these sub-steps.
  VisibleTutorialElement& Highlight(std::initializer_list<int> subSteps) {
    // The button starts without a canvas, which is what makes IsRaised meaningful for it. The
    // sub-steps are set before the element enters the store, as listeners react to the addition at
    // once.
    GameObject& button = _stage.Canvas().AddChild("Highlighted");
    button.Add<Button>();
    auto& element = button.Add<VisibleTutorialElement>();
    for (const int each : subSteps) element.Initialize(kSampleEvent, each);
    _stage.Container().Get<ITutorialElementsStore>().AddTutorialElements({Self(&element)});
    return element;
  }
  // Raising gives the element's object a canvas and undoing takes it away, so its presence tells
  // the state. This holds only for objects that have no canvas of their own.
  static bool IsRaised(const Component& element) { return element.Owner().Get<Canvas>() != nullptr; }

  views::ViewStage _stage{{"UIStateModel"}};
  const std::shared_ptr<FakeJourneysModel> _journeys = Make<FakeJourneysModel>();
  const std::shared_ptr<FakeTutorial> _tutorial = Make<FakeTutorial>();
  const std::shared_ptr<slots::FakeUnifiedPlayer> _player = Make<slots::FakeUnifiedPlayer>();
  Handle<TutorialJourneyView> _view;
};

TEST_F(JourneyViewTest, LeadsThroughItsSubStepsAndAdvancesTheJourneyOnTheWay) {
  auto& first = Highlight({0});
  Open({{}, {.ShouldAdvanceJourney = true}, {}});
  EXPECT_TRUE(IsRaised(first));
  // Kept as a handle because the second click must reach the first panel and not the one that
  // follows it.
  const Handle panel = &Panel();
  panel->NextButton->Click();
  panel->NextButton->Click();  // a button acts once
  _stage.Step();
  EXPECT_FALSE(IsRaised(first));
  EXPECT_EQ(Panels(), 1);
  // Only the second sub-step advances the journey, so leaving the first must not ask for it.
  EXPECT_THAT(_journeys->Advanced, IsEmpty());

  Panel().NextButton->Click();
  _stage.Step();
  EXPECT_THAT(_journeys->Advanced, ElementsAre("wildcards"));
  EXPECT_TRUE(_view->LoadingPanel->IsActive());
  // While the advance is pending, the loading panel stands in for the sub-step's panel.
  EXPECT_EQ(Panels(), 0);
  _journeys->Advance();
  EXPECT_FALSE(_view->LoadingPanel->IsActive());
  EXPECT_EQ(Panels(), 1);

  Panel().NextButton->Click();
  EXPECT_FALSE(IsOpen());
  EXPECT_FALSE(States().GetActiveStatus(UIState::Tutorial));
  // The last sub-step has no advance of its own, so the count stays at one.
  EXPECT_EQ(_journeys->Advanced.size(), 1u);
}

TEST_F(JourneyViewTest, ShowsOnlyTheLatestOfOverlappingMoves) {
  Open({{.ShouldAdvanceJourney = true}, {}, {.NeedsGeneralRaycastBlocker = false}});
  // The first move starts an advance and waits for it. The second goes from sub-step 1 to 2 in the
  // meantime, so when the advance is answered, the first move must not bring up sub-step 1.
  _view->GoNextSubStep();
  _view->GoNextSubStep();  // as when a highlighted part of the screen disappears
  _journeys->Advance();
  _stage.Step();
  EXPECT_EQ(Panels(), 1);
  EXPECT_FALSE(_view->GeneralRaycastBlocker->IsActive()) << "this is the third sub-step";
  EXPECT_EQ(_journeys->Advanced.size(), 1u) << "one sub-step was left";
}

TEST_F(JourneyViewTest, GoesOnAfterAFailedAdvanceAndOffersARestart) {
  Open({{.ShouldAdvanceJourney = true}, {}});
  Panel().NextButton->Click();
  // A refused advance must not trap the player: the error is reported with the restart as its
  // callback, and the next sub-step still appears.
  _journeys->Refuse();
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Callback, _stage.Container().Get<app::IRestartManager>().RestartAction());
  EXPECT_FALSE(_view->LoadingPanel->IsActive());
  _stage.Step();
  EXPECT_EQ(Panels(), 1);
}

TEST_F(JourneyViewTest, ASkipEndsTheTutorialOnceItSucceeds) {
  Open({{.ShouldDisableBackground = true}, {}});
  Panel().SkipButton->Click();
  EXPECT_TRUE(_view->LoadingPanel->IsActive());
  _stage.ExpectError("no connection");
  _journeys->Refuse();
  // The loading panel goes away after the failure, but the overlay has to stay off, because this
  // sub-step disables the background.
  EXPECT_FALSE(_view->LoadingPanel->IsActive() || _view->OverlayImage->IsActive());
  EXPECT_TRUE(IsOpen());

  // The panel must have survived the failed attempt, so that the player can try again.
  Panel().SkipButton->Click();
  _journeys->Advance();
  EXPECT_FALSE(IsOpen());
}

TEST_F(JourneyViewTest, ATimerRemovesThePanelAndCanMoveOn) {
  Open({{.AutoCloseTime = 3}, {.ProgressOnClick = false, .AutoCloseTime = 3}});
  // 3.2 seconds are just past the first timer of 3. The second timer starts when the first one
  // ends, so after 6.4 seconds in total it has run out too.
  _stage.Wait(3.2f);
  EXPECT_EQ(Panels(), 1) << "of the second sub-step";
  _stage.Wait(3.2f);
  EXPECT_EQ(Panels(), 0);
  // With ProgressOnClick off, the timer takes the panel away but does not move on, so the view
  // stays open without a panel.
  EXPECT_TRUE(IsOpen());
}

TEST_F(JourneyViewTest, ASpinClearsTheViewAndCanMoveOn) {
  // Without ProgressOnSpin a spin only clears the screen, and the tutorial remains at its
  // sub-step.
  Open({{.ShouldClearOnSpin = true}});
  _player->PlayStarted();
  _stage.Step();
  EXPECT_EQ(Panels(), 0);
  EXPECT_FALSE(_view->OverlayImage->IsActive() || _view->GeneralRaycastBlocker->IsActive());
  EXPECT_TRUE(IsOpen());

  Open({{.ProgressOnSpin = true, .ShouldAdvanceJourney = true, .ShouldClearOnSpin = true}});
  // Switched off by hand, so that the check after the spin shows whether the spin has switched it
  // on.
  _view->LoadingPanel->SetActive(false);
  _player->PlayStarted();
  _stage.Step();
  EXPECT_FALSE(_view->LoadingPanel->IsActive() || _view->OverlayImage->IsActive()) << "the reels turn";
  _journeys->Advance();
  EXPECT_FALSE(IsOpen());
}

TEST_F(JourneyViewTest, ASpinDuringAnAdvanceLeavesTheNextSubStepAlone) {
  for (const bool progressOnSpin : {false, true}) {
    SCOPED_TRACE(progressOnSpin);
    // The spin comes while the advance is pending, when the first sub-step is already left.
    // Neither its clearing nor its progress may then touch the second one. The third has no
    // raycast blocker, so an active blocker proves that the second is showing.
    Open({{.ProgressOnSpin = progressOnSpin, .ShouldAdvanceJourney = true, .ShouldClearOnSpin = true},
          {},
          {.NeedsGeneralRaycastBlocker = false}});
    Panel().NextButton->Click();
    _player->PlayStarted();
    _journeys->Advance();
    _stage.Step();
    EXPECT_EQ(Panels(), 1);
    EXPECT_TRUE(_view->GeneralRaycastBlocker->IsActive());
  }
}

TEST_F(JourneyViewTest, ATapMovesOnEvenIfItClosesItsScreen) {
  auto& element = Highlight({0});
  auto& store = _stage.Container().Get<ITutorialElementsStore>();
  // Added before Open, and so ahead of the listener that the element adds to the same button when
  // it is applied. The element thus leaves the store in the middle of the click, and the click
  // must still count.
  element.Owner().Get<Button>()->Clicked += [&] { store.ClearTutorialElements({Self(&element)}); };
  Open({{}, {.NeedsGeneralRaycastBlocker = false}});
  element.Owner().Get<Button>()->Click();
  EXPECT_FALSE(_view->GeneralRaycastBlocker->IsActive()) << "this is the second sub-step";
}

TEST_F(JourneyViewTest, WaitsOverAGameUntilItsPopupsAreClosed) {
  States().ChangeState(UIState::Lobby, UIState::Game);
  // An open popup over a game holds the whole view back, including its overlay and blocker. The
  // panel appears as soon as the popup state ends, without a further frame.
  States().UpdateState(UIState::Popup, true);
  Open({{}});
  EXPECT_EQ(Panels(), 0);
  EXPECT_FALSE(_view->OverlayImage->IsActive() || _view->GeneralRaycastBlocker->IsActive());
  States().UpdateState(UIState::Popup, false);
  EXPECT_EQ(Panels(), 1);
}

TEST_F(JourneyViewTest, ClosesIfItHasNothingToShow) {
  const auto payload =
      std::make_shared<const JourneyTutorialPayload>(JourneyTutorialPayload{"wildcards", kSampleEvent});
  // Goes past Open, so the test configures no sub-steps for this event. The view should then close
  // by itself instead of staying over the screen empty.
  _stage.Views().OpenView(ViewDefinitions::TutorialJourneyView, {.Payload = views::Payload(payload)});
  _stage.Step(3);
  EXPECT_FALSE(_stage.Views().IsViewOpen(*ViewDefinitions::TutorialJourneyView));
}

TEST_F(JourneyViewTest, ResetsOnlyTheElementsThatLeaveTheirScreen) {
  auto& staying = Highlight({0});
  auto& leaving = Highlight({0});
  auto& store = _stage.Container().Get<ITutorialElementsStore>();
  Open({{}, {}});
  // Takes the path of the store's removed event, and RemoveTutorialElement below that of its
  // modified event. Both must reset the element that goes, and the first must not disturb the one
  // that stays.
  store.ClearTutorialElements({Self(&leaving)});
  _stage.Step();
  EXPECT_TRUE(IsRaised(staying));
  EXPECT_FALSE(IsRaised(leaving));
  store.RemoveTutorialElement(Self(&staying));
  _stage.Step();
  EXPECT_FALSE(IsRaised(staying));
}

TEST_F(JourneyViewTest, MovesOnWhenAnElementDisappearsButNotBecauseItEnds) {
  GameObject& button = _stage.Open(
      R"({"name": "Button", "components": [{"type": "VisibleTutorialElement", "fields": {"_shouldAdvanceOnClear": true, )"
      R"("_tutorialEventSubSteps": [{"TutorialEvent": 57, "SubSteps": [0, 1]}]}}]})");
  auto& store = _stage.Container().Get<ITutorialElementsStore>();
  const ITutorialElementsStore::ElementList element = {Self(button.Get<VisibleTutorialElement>())};
  store.AddTutorialElements(element);
  Open({{}, {.ShouldAdvanceJourney = true}});
  // Moves the tutorial to its second sub-step, as _shouldAdvanceOnClear is set. The element is
  // then added again, so that it is also highlighted there.
  store.ClearTutorialElements(element);
  store.AddTutorialElements(element);
  Panel().NextButton->Click();
  ASSERT_EQ(_journeys->Advanced.size(), 1u) << "it was at the second sub-step";
  _journeys->Advance();
  EXPECT_FALSE(IsOpen());
  // Ending the tutorial undoes the highlight, which must not count as a disappearance and ask for
  // a second advance.
  EXPECT_EQ(_journeys->Advanced.size(), 1u);
}

TEST_F(JourneyViewTest, PlacesItsPanelBesideTheElement) {
  GameObject& button =
      _stage.Open(R"({"name": "Button", "rect": {"position": [300, 200], "size": [80, 40]}, "components": [)"
                  R"({"type": "VisibleTutorialElement", "fields": {"UseElementPosition": {"UseObjectPosition": true, )"
                  R"("TutorialEventSubSteps": [{"TutorialEvent": 57, "SubSteps": [0]}]}, )"
                  R"("_tutorialEventSubSteps": [{"TutorialEvent": 57, "SubSteps": [0]}]}}]})");
  _stage.Container().Get<ITutorialElementsStore>().AddTutorialElements({Self(button.Get<VisibleTutorialElement>())});
  const auto panel = GrowTemplate<AnchoredTutorialObject>();
  panel->Add<TutorialJourneySubStepView>();
  Open({{}}, true, panel);
  _stage.Step();
  // The button is 40 high, so its upper edge lies 20 above its middle. With the Up side and no
  // offset, FindPosition returns the middle of that edge.
  EXPECT_EQ(Panel().Owner().Child(0).Rect().Position().Flat(), button.Rect().Position().Flat() + Vector2(0, 20));
}

TEST_F(JourneyViewTest, LetsItsCoinsFlyFromThePanel) {
  auto& flights = _stage.Container().Get<effects::ICollectionAnimationModel>();
  flights.RegisterTarget(effects::CollectionItemType::Coins, _stage.Canvas().AddChild("Counter").Rect());
  _journeys->Add("wildcards", {{.Rewards = {rewards::samples::Coins()}}});
  const auto panel = GrowTemplate<TutorialJourneySubStepView>();
  // A place away from the origin, so that a flight from a default position would fail the test.
  panel->Rect().SetAnchoredPosition({100, 200});
  Open({{.ShouldAdvanceJourney = true}}, true, panel);
  // Read before the click, because the panel may be gone afterwards.
  const Vector3 place = Panel().Rect().Position();
  Panel().NextButton->Click();
  ASSERT_TRUE(flights.FlyThroughPayload().Value());
  EXPECT_EQ(flights.FlyThroughPayload().Value()->From, place);
}

TEST_F(JourneyViewTest, ShowsAnotherPanelInAPortraitGame) {
  // Set before Open, so that the first panel is already chosen for this orientation. The panel's
  // name tells which template was used.
  _stage.Orientation().Portrait = true;
  Open({{}});
  EXPECT_EQ(Panel().Name(), "PortraitPanel");
}

TEST_F(JourneyViewTest, LeavesNoElementChangedWhenItIsClosed) {
  GameObject& button = _stage.Open(R"({"name": "Button", "components": [{"type": "VisibleTutorialElement", "fields": )"
                                   R"({"_tutorialEventSubSteps": [{"TutorialEvent": 57, "SubSteps": [0, 1]}]}}]})");
  auto& element = *button.Get<VisibleTutorialElement>();
  _stage.Container().Get<ITutorialElementsStore>().AddTutorialElements({Self(&element)});
  Open({{}, {}}, /*shouldAutocomplete=*/false);
  EXPECT_TRUE(IsRaised(element));
  // Closes the view from outside in the middle of the tutorial. The highlight must be undone here
  // as well, although no sub-step has ended.
  _stage.Views().CloseView(*_view);
  EXPECT_FALSE(IsOpen());
  EXPECT_FALSE(IsRaised(element));
}

TEST_F(JourneyViewTest, TheTutorialThatReplacesItKeepsItsHighlights) {
  auto& element = Highlight({0});
  Open({{}}, /*shouldAutocomplete=*/false);
  // Both views highlight the same element and set the same UI state. When the first one finally
  // closes, it must not undo what the second one now relies on.
  Open({{}});
  _stage.Step(2);
  EXPECT_TRUE(IsRaised(element));
  EXPECT_TRUE(States().GetActiveStatus(UIState::Tutorial));
}

TEST_F(JourneyViewTest, StillHighlightsElementsWhileItStaysOpenAfterItsEnd) {
  Open({{}}, /*shouldAutocomplete=*/false);
  Panel().NextButton->Click();
  // The view has one sub-step, so the click leads past the end to index 1. An element that is
  // added only then must still be raised, and at once.
  EXPECT_TRUE(IsRaised(Highlight({1})));
}

// A part of a panel that reacts to the panel's button itself.
class CollectingPart final : public Component {
 public:
  int Collected = 0;

 private:
  void OnCreated() override {
    // The part has to sit below a panel when it is created, because it looks for the panel among
    // its parents.
    Owner().GetInParents<TutorialJourneySubStepView>()->GoNextSubStep += {this, [this] { ++Collected; }};
  }
};

TEST_F(JourneyViewTest, LeavesTheListenersOfThePanelsParts) {
  const auto panel = GrowTemplate<TutorialJourneySubStepView>();
  panel->AddChild("Part").Add<CollectingPart>();
  Open({{}, {}}, true, panel);
  // Holding the part itself keeps its counter readable after the click has dismissed the panel.
  // The count shows that the view, when it lets go of the panel, leaves other listeners in place.
  const auto part = Self(Panel().Owner().GetInChildren<CollectingPart>());
  Panel().NextButton->Click();
  EXPECT_EQ(part->Collected, 1);
}

// A screen with an element that moves the tutorial on when it disappears.
class Screen final : public views::RootView {};
class ScreenPresenter final : public views::BasePresenter<Screen> {};

TEST_F(JourneyViewTest, FollowsTheElementsOfAScreen) {
  _stage.Presenters().Bind<Screen, ScreenPresenter>();
  const auto open = [&](bool isTutorialDue) {
    // Set before the screen opens, so that the screen finds out whether a tutorial is due. If none
    // is, its elements must not reach the store.
    _tutorial->ActiveStep = isTutorialDue ? std::optional(kSampleEvent) : std::nullopt;
    const auto screen = GrowTemplate<Screen>();
    GameObject& part = screen->AddChild("Part");
    part.Add<TutorialElementsSubview>();
    part.AddChild("Hidden").Add<VisibleTutorialElement>().Initialize(kSampleEvent, 0);
    // An inactive element has to be found too, as a screen may show it later.
    part.Child(0).SetActive(false);
    _stage.Bundles().Add("Screen", screen);
    auto& view = _stage.OpenView<Screen>(views::ViewDefinition::Of("Screen", "Screen", "Screen", false, false));
    _stage.Step(2);
    return Handle(&view);
  };
  // One live query serves the whole test: each ToVector call reads the store as it is at that
  // moment.
  const auto elements = _stage.Container().Get<ITutorialElementsStore>().GetTutorialElements(kSampleEvent);
  open(false);
  EXPECT_THAT(elements.ToVector(), IsEmpty());
  const auto screen = open(true);
  EXPECT_EQ(elements.ToVector().size(), 1u);

  GameObject& late = screen->Owner().FindChild("Part")->AddChild("Item");
  // Kept inactive while it is put together, so that the controller already has its TutorialElement
  // when the object becomes active.
  late.SetActive(false);
  auto& element = late.Add<ProgressableTutorialElement>();
  element.Initialize(kSampleEvent, 0);
  late.Add<TutorialElementLifecycleController>().TutorialElement = &element;
  late.SetActive(true);
  _stage.Step();
  EXPECT_EQ(elements.ToVector().size(), 2u);
  // Destroying the object must take just its own element out of the store. The hidden one stays
  // until the screen closes.
  Destroy(late);
  _stage.Step();
  EXPECT_EQ(elements.ToVector().size(), 1u);
  _stage.Views().CloseView(*screen);
  _stage.Step(2);
  EXPECT_THAT(elements.ToVector(), IsEmpty());
}

}  // namespace
}  // namespace qs::tutorials
