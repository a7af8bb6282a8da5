/*
 * Checks which objects hear about a touch, and in what order. Small handler components append a
 * word for each event to the shared string calls, and the tests compare what TakeCalls returns
 * with the full expected sequence, so a missing, extra or misplaced event fails. Input is queued
 * through the fixture's Input and handled when a frame is stepped. TakeCalls also empties the
 * string, which is why tests call it to drop events they do not care about.
 */
#include "engine/input/pointer_handlers.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/masks.h"
#include "engine/ui/test/ui_fixture.h"

namespace qs {
namespace {

std::string calls;
std::string TakeCalls() { return std::exchange(calls, {}); }

class Presser : public Component,
                public IPointerDownHandler,
                public IPointerUpHandler,
                public IPointerClickHandler,
                public IPointerEnterHandler,
                public IPointerExitHandler {
 public:
  // The space after each entry belongs to the expected strings, also at their end.
  void Say(const char* what) { calls += Name() + "." + what + " "; }
  void OnPointerDown(PointerEvent&) override { Say("down"); }
  void OnPointerUp(PointerEvent&) override { Say("up"); }
  void OnPointerClick(PointerEvent&) override { Say("click"); }
  void OnPointerEnter(PointerEvent&) override { Say("enter"); }
  void OnPointerExit(PointerEvent&) override { Say("exit"); }
};

class Dragger : public Component,
                public IInitializePotentialDragHandler,
                public IBeginDragHandler,
                public IDragHandler,
                public IEndDragHandler {
 public:
  void OnInitializePotentialDrag(PointerEvent&) override { calls += "potential "; }
  void OnBeginDrag(PointerEvent&) override { calls += "begin "; }
  // The position is cut to whole pixels, so a drag to X = 70 reads "drag70".
  void OnDrag(PointerEvent& event) override { calls += "drag" + std::to_string(int(event.Position.X)) + " "; }
  void OnEndDrag(PointerEvent&) override { calls += "end "; }
};

class PointerTest : public UiTest {
 protected:
  // The string outlives a single test, so what an earlier one left behind has to go. Second taps
  // are allowed because many tests tap the same spot in quick succession; those about double taps
  // turn this off again.
  PointerTest() {
    TakeCalls();
    Input.AllowSecondTaps();
  }
  // The image gives the touch something to hit, and the handler sits on the same object. Parts
  // added later to the same parent lie on top.
  Presser& AddPresser(const std::string& name, const Rectangle& area, GameObject* parent = nullptr) {
    Image& image = Add<Image>(area, parent);
    image.Owner().SetName(name);
    return image.Owner().Add<Presser>();
  }
};

TEST_F(PointerTest, TheSecondHalfOfADoubleTapMissesWhatHasJustAppeared) {
  Input.AllowSecondTaps(false);
  // Tells whether the tap led to a click anywhere. Each call starts from an empty string, since
  // the one before has taken its events.
  const auto tap = [this](Vector2 at) {
    Tap(at);
    return TakeCalls().find("click") != std::string::npos;
  };
  GameObject& first = AddPresser("a", {0, 0, 500, 100}).Owner();
  EXPECT_TRUE(tap({50, 50}));
  // The object stays the same here, so the next tap is ignored because of this call and not
  // because something new appeared.
  Input.IgnoreSecondTap();
  EXPECT_FALSE(tap({55, 50}));
  EXPECT_TRUE(tap({250, 50})) << "a tap on something else counts";
  Input.IgnoreSecondTap();
  // Three frames of 0.1 seconds are enough for the announced second tap to be forgotten.
  Step(3);
  EXPECT_TRUE(tap({250, 50})) << "so does a later one";
  EXPECT_TRUE(tap({250, 50})) << "and one on a thing that has not changed";

  Destroy(first);
  AddPresser("b", {0, 0, 500, 100});
  EXPECT_FALSE(tap({250, 50})) << "nobody has to say that another thing lies there";
  Step(3);
  EXPECT_TRUE(tap({250, 50}));
  AddPresser("c", {0, 0, 500, 100});
  // Without this call the tap would be dropped, as it was for "b", because "c" has just appeared
  // under the finger.
  Input.ExpectSecondTap();
  EXPECT_TRUE(tap({250, 50}));
}

TEST_F(PointerTest, TheSecondHalfOfADoubleTapIsOneAlsoAfterAFrameThatTookLong) {
  Input.AllowSecondTaps(false);
  GameObject& first = AddPresser("a", {0, 0, 500, 100}).Owner();
  Tap({50, 50});
  Destroy(first);
  AddPresser("b", {0, 0, 500, 100});
  TakeCalls();
  // Press and release are queued without a Step between them, so both wait for the same slow
  // frame.
  Input.PressPointer(0, {50, 50});
  Input.ReleasePointer(0, {50, 50});
  // This frame lasts a second, longer than the 0.3 after which the test above lets a tap through.
  // The tap must still count as the second half. The two frames after it leave time for the
  // release, which is handled in a frame of its own.
  Engine_->Step(1);
  Step(2);
  EXPECT_EQ(TakeCalls().find("click"), std::string::npos);
}

TEST_F(PointerTest, ATapAfterADragCountsAlsoIfTheListHasMoved) {
  Image& list = Add<Image>({0, 0, 400, 400});
  list.Owner().Add<Dragger>();
  AddPresser("row", {0, 0, 400, 100}, &list.Owner());
  Press({50, 50});
  Move({90, 50});
  Release({90, 50});
  // The new row lies where the finger was lifted, which would block a second tap. The touch before
  // was a drag and no tap, so the next one is a first tap and has to click.
  AddPresser("next", {0, 0, 400, 100}, &list.Owner());
  TakeCalls();
  Input.AllowSecondTaps(false);
  Tap({90, 50});
  EXPECT_NE(TakeCalls().find("next.click"), std::string::npos);
}

TEST_F(PointerTest, AClickIsAPressAndAReleaseOverTheSameThing) {
  AddPresser("a", {0, 0, 100, 100});
  AddPresser("b", {200, 0, 100, 100});
  Press({50, 50});
  Release({250, 50});
  // The release is told to the pressed object although the finger is over the other one, and
  // neither gets a click. The last exit comes because a lifted finger is over nothing.
  EXPECT_EQ(TakeCalls(), "a.enter a.down a.exit b.enter a.up b.exit ");
  Press({50, 50});
  // A cancelled touch ends like a released one but without a click, even over the object that was
  // pressed.
  Input.CancelPointer(0);
  Step();
  EXPECT_EQ(TakeCalls(), "a.enter a.down a.up a.exit ");
}

// As after a frame that took long. The order stays.
TEST_F(PointerTest, TapsWithinAFrameTakeAFrameEach) {
  AddPresser("a", {0, 0, 100, 100});
  for (int tap = 0; tap < 2; ++tap) {
    Input.PressPointer(0, {50, 50});
    Input.ReleasePointer(0, {50, 50});
  }
  EXPECT_EQ(TakeCalls(), "");  // input is queued until the next frame
  // The four queued events need three frames. A release and the press that follows it share a
  // frame, but a press and its own release do not, so the second frame ends one tap and begins the
  // next.
  for (const char* expected : {"a.enter a.down ", "a.up a.click a.exit a.enter a.down ", "a.up a.click a.exit ", ""}) {
    Step();
    EXPECT_EQ(TakeCalls(), expected);
  }
}

TEST_F(PointerTest, APauseEndsWhatIsHeldAndNothingIsMeantForTheClientMeanwhile) {
  AddPresser("a", {0, 0, 100, 100});
  Press({50, 50});
  Input.PressKey(Key::Back);
  Step();
  TakeCalls();
  // The held touch and the key are ended inside this call, without a Step, and the touch gives no
  // click.
  Engine_->Pause(true);
  EXPECT_EQ(TakeCalls(), "a.up a.exit ");
  EXPECT_FALSE(Input.KeyHeld(Key::Back));
  Input.PressKey(Key::Back);
  // The first round sends a release without a press, as when a finger held before the pause is
  // lifted during it; the second sends a whole tap. Neither may show up after the pause.
  for (const bool isPressed : {false, true}) {
    if (isPressed) Input.PressPointer(0, {50, 50});
    Input.ReleasePointer(0, {50, 50});
  }
  Engine_->Pause(false);
  Step(2);
  EXPECT_EQ(TakeCalls(), "");
  EXPECT_FALSE(Input.KeyHeld(Key::Back));
  Tap({50, 50});
  EXPECT_EQ(TakeCalls(), "a.enter a.down a.up a.click a.exit ");
}

TEST_F(PointerTest, WhatIsScaledToNothingCatchesNoTouch) {
  AddPresser("below", {0, 0, 100, 100});
  Presser& above = AddPresser("above", {0, 0, 100, 100});
  AddPresser("child", {0, 0, 100, 100}, &above.Owner());
  // One axis at zero is enough. The child has a normal scale of its own and lies on top, so it
  // also shows that the scale of a parent counts.
  for (const Vector3 scale : {Vector3{0, 0, 1}, Vector3{1, 0, 1}, Vector3{0, 1, 1}}) {
    above.Rect().SetLocalScale(scale);
    Tap({20, 20});
    EXPECT_EQ(TakeCalls(), "below.enter below.down below.up below.click below.exit ");
  }
}

TEST_F(PointerTest, WhatLiesInsideBubblesToTheFirstHandler) {
  Presser& panel = AddPresser("panel", {0, 0, 400, 400});
  Image& icon = Add<Image>({100, 100, 50, 50}, &panel.Owner());
  Tap({120, 120});
  EXPECT_EQ(TakeCalls(), "panel.enter panel.down panel.up panel.click panel.exit ");
  Presser& inner = icon.Owner().Add<Presser>();
  icon.Owner().SetName("icon");
  Tap({120, 120});
  // Enter and exit go to the inner object and then to the panel around it, while down, up and
  // click stop at the nearest handler.
  EXPECT_EQ(TakeCalls(), "icon.enter panel.enter icon.down icon.up icon.click icon.exit panel.exit ");
  // A disabled handler is passed over, and the events reach the panel again.
  inner.SetEnabled(false);
  Tap({120, 120});
  EXPECT_EQ(TakeCalls(), "panel.enter panel.down panel.up panel.click panel.exit ");
}

TEST_F(PointerTest, ADragBeginsAfterSomePixelsAndTakesTheClickAway) {
  Image& list = Add<Image>({0, 0, 400, 400});
  list.Owner().Add<Dragger>();
  AddPresser("row", {0, 0, 400, 100}, &list.Owner());
  Press({50, 50});
  Move({55, 50});
  // Five pixels are too few for a drag. The row takes the press, and the list around it is told of
  // a possible drag.
  EXPECT_EQ(TakeCalls(), "row.enter row.down potential ");
  Move({70, 50});
  Move({90, 50});
  // At 20 pixels the drag begins. The row gets its up at that moment, so the release later ends
  // the drag without a click.
  EXPECT_EQ(TakeCalls(), "begin row.up drag70 drag90 ");
  Release({90, 50});
  EXPECT_EQ(TakeCalls(), "end row.exit ");
}

TEST_F(PointerTest, TheTopmostThatCatchesTouchesIsHit) {
  AddPresser("under", {0, 0, 200, 200});
  Presser& over = AddPresser("over", {0, 0, 200, 200});
  // Returns the name in front of the first dot, which is the object entered first. If nothing was
  // hit the string is empty, find gives npos and substr returns it whole, so the result is empty
  // too.
  const auto tapped = [&](Vector2 at = {50, 50}) {
    Tap(at);
    const std::string all = TakeCalls();
    return all.substr(0, all.find('.'));
  };
  EXPECT_EQ(tapped(), "over");
  over.Owner().Get<Image>()->CatchesTouches = false;
  EXPECT_EQ(tapped(), "under");
  over.Owner().Get<Image>()->CatchesTouches = true;
  CanvasGroup& group = over.Owner().Add<CanvasGroup>();
  group.CatchesTouches = false;
  EXPECT_EQ(tapped(), "under");
  group.CatchesTouches = true;
  // Being invisible does not let touches through; CatchesTouches of the group does.
  group.SetAlpha(0);
  EXPECT_EQ(tapped(), "over");

  // A nested canvas needs its own raycaster, and its sorting applies.
  GameObject& under = *Root.FindChild("under");
  Canvas& raised = under.Add<Canvas>();
  raised.OverrideSorting = true;
  raised.SortingOrder = 1;
  EXPECT_EQ(tapped(), "over");
  under.Add<GraphicRaycaster>();
  EXPECT_EQ(tapped(), "under");
  // With the canvas disabled its sorting order no longer counts, and the order in the tree decides
  // again.
  raised.SetEnabled(false);
  EXPECT_EQ(tapped(), "over");

  // A graphic is not hit outside its mask.
  over.Owner().SetActive(false);
  raised.SetEnabled(true);
  under.Add<RectMask>();
  // The row reaches from X = 100 to 400, but the mask ends at 200. So 150 hits it and 250 hits
  // nothing.
  AddPresser("row", {100, 100, 300, 50}, &under);
  EXPECT_EQ(tapped({150, 120}), "row");
  EXPECT_EQ(tapped({250, 120}), "");
}

TEST_F(PointerTest, NothingHappensWhileInputIsOff) {
  Presser& button = AddPresser("a", {0, 0, 100, 100});
  button.Owner().Add<Dragger>();
  Press({50, 50});
  Move({80, 50});
  TakeCalls();
  Input.SetEnabled(false);
  // Pressed and dragged object are the same here, and its up comes only now, whereas the row in
  // the list test got its up when the drag began.
  EXPECT_EQ(TakeCalls(), "a.up end a.exit ");
  Input.PressKey(Key::Back);
  Tap({50, 50});
  EXPECT_FALSE(Input.BackPressed());
  Input.SetEnabled(true);
  // The finger was down before input went off. Its release must not end a press that has already
  // been ended.
  Release({50, 50});
  EXPECT_EQ(TakeCalls(), "");
  Tap({50, 50});
  EXPECT_EQ(TakeCalls(), "a.enter a.down potential a.up a.click a.exit ");
}

TEST_F(PointerTest, TellsWhatWasPressedInThisFrame) {
  Press({50, 60});
  EXPECT_TRUE(Input.PrimaryPressed());
  EXPECT_EQ(Input.PrimaryPosition(), Vector2(50, 60));
  Press({70, 60}, 1);
  EXPECT_FALSE(Input.PrimaryPressed());  // the second finger
  EXPECT_EQ(Input.GetTouches().size(), 2u);
  EXPECT_EQ(Input.GetTouches()[0].Phase, TouchPhase::Stationary);
  EXPECT_EQ(Input.GetTouches()[1].Phase, TouchPhase::Began);
  Release({50, 60});
  EXPECT_TRUE(Input.PrimaryReleased());
  Release({70, 60}, 1);

  // A touch that begins and ends between two frames is still seen in both phases, one frame each,
  // before it disappears.
  Input.PressPointer(0, {10, 10});
  Input.ReleasePointer(0, {10, 10});
  Step();
  ASSERT_EQ(Input.GetTouches().size(), 1u);
  EXPECT_EQ(Input.GetTouches()[0].Phase, TouchPhase::Began);
  Step();
  ASSERT_EQ(Input.GetTouches().size(), 1u);
  EXPECT_EQ(Input.GetTouches()[0].Phase, TouchPhase::Ended);
  Step();
  EXPECT_TRUE(Input.GetTouches().empty());

  Input.PressKey(Key::Back);
  Step();
  EXPECT_TRUE(Input.BackPressed());
  // The press is reported for one frame, while the key counts as held until it is released.
  Step();
  EXPECT_FALSE(Input.BackPressed());
  EXPECT_TRUE(Input.KeyHeld(Key::Back));
}

class Tooltip : public Component, public ISelectHandler, public IDeselectHandler {
 public:
  void OnSelect() override { calls += Name() + ".selected "; }
  void OnDeselect() override { calls += Name() + ".deselected "; }
};

TEST_F(PointerTest, APressElsewhereEndsTheSelection) {
  Tooltip& tooltip = Add<Image>({0, 0, 100, 100}).Owner().Add<Tooltip>();
  tooltip.Owner().SetName("tooltip");
  Input.Select(&tooltip.Owner());
  EXPECT_EQ(TakeCalls(), "tooltip.selected ");
  // A tap on the selected object itself leaves the selection alone.
  Tap({50, 50});
  EXPECT_EQ(Input.Selected(), &tooltip.Owner());
  Tap({500, 500});  // on empty space
  EXPECT_EQ(TakeCalls(), "tooltip.deselected ");
  EXPECT_EQ(Input.Selected(), nullptr);
}

class Thrower : public Component, public IPointerDownHandler {
 public:
  void OnPointerDown(PointerEvent&) override { throw IoException("broken"); }
};

TEST_F(PointerTest, AFailingHandlerHarmsNobodyElse) {
  Presser& button = AddPresser("a", {0, 0, 100, 100});
  // Both handlers sit on the same object and both want the down event, so the exception is thrown
  // while that event is being handed out.
  button.Owner().Add<Thrower>();
  Tap({50, 50});
  EXPECT_EQ(TakeCalls(), "a.enter a.down a.up a.click a.exit ");
  // Taking the message out is needed, because the fixture fails a test that leaves any failure
  // behind.
  EXPECT_EQ(std::exchange(Failures, ""), "broken;");
}

}  // namespace
}  // namespace qs
