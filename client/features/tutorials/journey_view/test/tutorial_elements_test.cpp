/*
 * Checks how tutorial elements change an object and put it back, how a panel is placed beside its
 * target, and how the store reports its contents. The element tests share a fixture with a button
 * in the Root layer and a full-size cover over it in the Tutorial layer, so the button has to be
 * raised before a tap can reach it. They drive an element directly through ActivateBehaviour,
 * Reset and ForceReset, without a journey view. The panel test reuses the button as a target,
 * while the store test needs no stage and builds its own container.
 */
#include "client/features/tutorials/journey_view/tutorial_elements.h"

#include <gmock/gmock.h>

#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/tutorials/journey_view/anchored_tutorial_object.h"
#include "client/features/tutorials/journey_view/canvas_tutorial_element.h"
#include "client/features/tutorials/journey_view/testing/configured_journey_view.h"
#include "client/features/tutorials/journey_view/tutorial_elements_store.h"
#include "client/features/tutorials/journey_view/tutorial_elements_subview.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"

namespace qs::tutorials {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewLayerNames;

// A button of a screen that a tutorial's overlay covers.
class TutorialElementTest : public testing::Test {
 protected:
  TutorialElementTest() {
    // Fills a layer with a stretched image, which takes the touches of whatever lies beneath it,
    // and returns its object so that children can be put on top.
    const auto cover = [&](const char* layer) -> GameObject& {
      GameObject& all = _stage.Container().Get<app::MainScene>().Layer(layer).AddChild("Cover");
      all.Rect().Stretch();
      return all.Add<Image>().Owner();
    };
    _button = &cover(ViewLayerNames::Root).AddChild("Button").Add<Button>();
    // The size matters to APanelStandsBesideItsTarget, whose distances include half of it.
    _button->Rect().SetSizeDelta({100, 100});
    _button->Owner().Add<Image>();
    // Added to the Tutorial layer, this cover plays the dark overlay and blocks the button until
    // an element raises it.
    cover(ViewLayerNames::Tutorial);
  }

  GameObject& Object() { return _button->Owner(); }
  bool CanTap() { return _stage.CanTap(_button); }
  template <class T>
  T& Add() {
    T& element = Object().Add<T>();
    // Lists sub-step 0 of kSampleEvent, so the tests activate and reset with exactly that pair.
    element.Initialize(kSampleEvent, 0);
    return element;
  }

  views::ViewStage _stage;
  Handle<Button> _button;
};

// Visits sub-steps in turn and notes after each whether the object is active. With [1, 3] the runs
// are 1 and 3, so the object hides again at 2. With [0, 1], going back from 1 to 0 resets at 1,
// because 2 is not listed, and applies again at 0, which gives three pluses. Starting at 2 with
// [1, 2] shows nothing, because a run applies at its first sub-step.
TEST_F(TutorialElementTest, ChangesForEachRunOfItsSubSteps) {
  const struct {
    std::string Listed;
    std::vector<int> Visited;
    std::string Expected;
  } cases[] = {
      {"[1, 2]", {0, 1, 2, 3}, "-++-"},
      {"[1, 3]", {0, 1, 2, 3, 4}, "-+-+-"},
      {"[0]", {0, 1}, "+-"},
      {"[0, 1]", {0, 1, 0}, "+++"},
      {"[1, 2]", {2, 3}, "--"},
      {"[]", {0, 1}, "--"},
  };
  for (const auto& each : cases) {
    const std::string subSteps = R"([{"TutorialEvent": 57, "SubSteps": )" + each.Listed + "}]";
    GameObject& object =
        _stage.Open(R"({"name": "Hint", "active": false, "components": [{"type": "ActiveTutorialElement", "fields": )"
                    R"({"_tutorialEventSubSteps": )" +
                    subSteps + "}}]}");
    auto& element = *object.Get<ActiveTutorialElement>();
    std::string shown;
    for (std::size_t i = 0; i < each.Visited.size(); ++i) {
      // The sub-step that is left is reset before the new one is activated; the other way round,
      // the reset could undo what the new one had just applied.
      if (i > 0) element.Reset(kSampleEvent, each.Visited[i - 1]);
      if (element.IsStepValid(kSampleEvent, each.Visited[i])) element.ActivateBehaviour(kSampleEvent, each.Visited[i]);
      shown += object.IsActive() ? '+' : '-';
    }
    EXPECT_EQ(shown, each.Expected) << each.Listed;
    element.ForceReset();
    // BetUp is in none of the records, so the element has to ignore it even though some cases list
    // sub-step 1.
    element.ActivateBehaviour(TutorialEvent::BetUp, 1);
    EXPECT_FALSE(object.IsActive());
  }
}

TEST_F(TutorialElementTest, AVisibleOneCanBeTappedAboveTheOverlay) {
  auto& element = Add<VisibleTutorialElement>();
  int clicks = 0;
  element.ProgressEvent += [&] { ++clicks; };
  // Click bypasses the overlay, so this proves that an element which is not activated passes no
  // click on, rather than that the button is covered.
  _button->Click();
  EXPECT_EQ(clicks, 0);

  // Activates twice with a reset between them and no step, so removal and re-adding meet in one
  // frame. The single tap below must still count once, which a listener left over from the first
  // round would break.
  element.ActivateBehaviour(kSampleEvent, 0);
  element.Reset(kSampleEvent, 0);
  element.ActivateBehaviour(kSampleEvent, 0);  // as when the player goes back
  _stage.Step();
  EXPECT_EQ(_stage.WhyNotTap(_button), "");
  _stage.Tap(_button);
  EXPECT_EQ(clicks, 1);

  element.Reset(kSampleEvent, 0);
  _stage.Step();
  // The button had neither component before, so both must be gone again, and the cover must block
  // it as at the start.
  EXPECT_FALSE(CanTap() || Object().Get<Canvas>() || Object().Get<GraphicRaycaster>());
  _button->Click();
  EXPECT_EQ(clicks, 1);
}

// Both the object's own canvas and one nested in it have to be raised, and each must get its own
// former layer back. Joining the two names lets one comparison check both.
TEST_F(TutorialElementTest, ACanvasOfTheScreenGetsItsSortingBack) {
  auto& own = Object().Add<Canvas>();
  auto& inner = Object().AddChild("Badge").Add<Canvas>();
  own.SortingLayer = "Screen";
  inner.SortingLayer = "Badges";
  inner.OverrideSorting = true;
  auto& element = Add<VisibleTutorialElement>();
  element.ActivateBehaviour(kSampleEvent, 0);
  EXPECT_EQ(own.GetSorting().Layer + inner.GetSorting().Layer, "TutorialSubjectTutorialSubject");
  element.Reset(kSampleEvent, 0);
  _stage.Step();
  EXPECT_EQ(own.GetSorting().Layer + inner.GetSorting().Layer, "ScreenBadges");
  // The test set OverrideSorting on the inner canvas but not on this one, so here it must return
  // to false.
  EXPECT_FALSE(own.OverrideSorting) << "it would cover the popups above its screen";
}

TEST_F(TutorialElementTest, ANotInteractableOneIsOnlySeen) {
  Object().Add<Canvas>();
  // The raycaster belongs to the screen, so the element may switch it off for the sub-step but
  // must leave it in place and enabled afterwards.
  auto& raycaster = Object().Add<GraphicRaycaster>();
  auto& element = Add<VisibleNotInteractableTutorialElement>();
  element.ActivateBehaviour(kSampleEvent, 0);
  EXPECT_EQ(Object().Get<Canvas>()->GetSorting().Layer, "TutorialPopup");
  EXPECT_FALSE(CanTap());
  element.Reset(kSampleEvent, 0);
  EXPECT_TRUE(raycaster.IsEnabled());
}

TEST_F(TutorialElementTest, AHiddenOneStaysHiddenUntilItsScreenMayShowIt) {
  auto& element = Add<HidableTutorialElement>();
  // In the first round the object is active beforehand, and Apply remembers that. In the second it
  // is inactive, and the screen shows it during the sub-step: it has to stay hidden at once, yet
  // appear after the reset.
  for (const bool isShownMeanwhile : {false, true}) {
    Object().SetActive(!isShownMeanwhile);
    element.ActivateBehaviour(kSampleEvent, 0);
    if (isShownMeanwhile) Object().SetActive(true);
    EXPECT_FALSE(Object().IsActive());
    element.Reset(kSampleEvent, 0);
    _stage.Step();
    EXPECT_TRUE(Object().IsActive());
  }
}

TEST_F(TutorialElementTest, AListStopsScrolling) {
  auto& list = Object().Add<ScrollView>();
  auto& element = Add<DisabledScrollTutorialElement>();
  element.ActivateBehaviour(kSampleEvent, 0);
  EXPECT_FALSE(list.IsEnabled());
  element.Reset(kSampleEvent, 0);
  EXPECT_TRUE(list.IsEnabled());
}

// ForceReset calls Undo even if nothing was applied, so an Undo without a remembered change must
// do nothing.
TEST_F(TutorialElementTest, ForceResetRestoresOnlyWhatWasChanged) {
  Add<ActiveTutorialElement>().ForceReset();
  Add<HidableTutorialElement>().ForceReset();
  Add<VisibleTutorialElement>().ForceReset();
  EXPECT_TRUE(Object().IsActive());

  auto& list = Object().Add<ScrollView>();
  // Here the screen itself has disabled the list; switching it on would override a state that the
  // element did not cause.
  list.SetEnabled(false);
  Add<DisabledScrollTutorialElement>().ForceReset();
  EXPECT_FALSE(list.IsEnabled());
}

TEST_F(TutorialElementTest, APanelStandsBesideItsTarget) {
  // With a button of 100 by 100 and an offset of 10, the panel stands 100 / 2 + 10 = 60 from the
  // button's centre. Side 4 expects the origin instead, wherever the button is.
  const auto [x, y] = _button->Rect().Position().Flat();
  const std::pair<int, Vector2> sides[] = {
      {0, {x, y + 60}}, {1, {x, y - 60}}, {2, {x - 60, y}}, {3, {x + 60, y}}, {4, {0, 0}}};
  for (const auto& [side, expected] : sides) {
    GameObject& panel = _stage.Open(
        R"({"name": "Panel", "components": [{"type": "AnchoredTutorialObject", "fields": {"_mainContainer": "/", )"
        R"("_offset": 10, "_boundarySide": )" +
        std::to_string(side) + "}}]}");
    const Vector2 before = panel.Rect().Position().Flat();
    _stage.Step();
    EXPECT_EQ(panel.Rect().Position().Flat(), before) << "it has no target yet";
    panel.Get<AnchoredTutorialObject>()->Configure(_button->Rect());
    _stage.Step();
    EXPECT_EQ(panel.Rect().Position().Flat(), expected) << side;
  }
}

TEST(TutorialElementsStoreTest, KeepsEachElementOnceAndReportsChanges) {
  const auto container = Make<Container>();
  app::BindSlot(*container, "TutorialJourneyViewInstaller");
  auto& store = container->Get<ITutorialElementsStore>();
  std::vector<std::size_t> modified, removed;
  store.OnTutorialElementsModified += [&](const auto& all) { modified.push_back(all.size()); };
  store.OnTutorialElementsRemoved += [&](const auto& gone) { removed.push_back(gone.size()); };
  const auto element = [](TutorialEvent event) -> std::shared_ptr<ITutorialElement> {
    const auto made = Make<ProgressableTutorialElement>();
    made->Initialize(event, 0);
    return made;
  };
  const auto first = element(kSampleEvent), second = element(kSampleEvent), other = element(TutorialEvent::BetUp);

  // Taken while the store is still empty: the sequence is evaluated at each reading, so it shows
  // the later additions and removals.
  const auto ofEvent = store.GetTutorialElements(kSampleEvent);
  store.AddTutorialElements({first, other, first});
  store.AddTutorialElements({second, first});
  EXPECT_THAT(ofEvent.ToVector(), ElementsAre(first, second));
  store.RemoveTutorialElement(first);
  store.RemoveTutorialElement(first);
  // The element is already gone, so OnTutorialElementsRemoved must stay silent.
  store.ClearTutorialElements({first});
  EXPECT_THAT(removed, IsEmpty());
  store.ClearTutorialElements({first, other, second});
  // The first addition leaves 2 elements, as the repeated one is kept once, and the second leaves
  // 3. No 0 is expected, although the last call empties the store.
  EXPECT_THAT(modified, ElementsAre(2, 3, 2, 2));
  // Three elements are passed to the last call, but only other and second are still held, so 2 are
  // reported.
  EXPECT_THAT(removed, ElementsAre(2));
  EXPECT_THAT(ofEvent.ToVector(), IsEmpty());
}

}  // namespace
}  // namespace qs::tutorials
