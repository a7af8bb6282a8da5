/*
 * Checks how a scroll view moves its content under drags, the wheel, set positions and a
 * scrollbar, and then the two motion formulas by themselves. The fixture puts a strip into a
 * narrower window and lets it move sideways; the tests read the strip's left edge, which runs from
 * 0 at the start to 400 - 1000 = -600 at the end.
 */
#include "engine/ui/scroll_view.h"

#include "engine/ui/image.h"
#include "engine/ui/scroll_motion.h"
#include "engine/ui/scrollbar.h"
#include "engine/ui/test/ui_fixture.h"

namespace qs {
namespace {

// A window of 400 by 200 pixels over a strip of 1000.
class ScrollViewTest : public UiTest {
 protected:
  // The first frame may report a change while the view settles, so the counter is cleared after
  // it.
  ScrollViewTest() {
    View.Content = &Strip.Rect();
    View.Vertical = false;
    View.ValueChanged += [this](Vector2) { ++Changes; };
    Step();
    Changes = 0;
  }
  float Left() const { return Strip.Rect().WorldCorners()[0].X; }

  // The order matters: the view is added to the window's object, and the strip becomes its child.
  Image& Window = Add<Image>({0, 0, 400, 200});
  ScrollView& View = Window.Owner().Add<ScrollView>();
  Image& Strip = Add<Image>({0, 0, 1000, 200}, &Window.Owner());
  int Changes = 0;
};

TEST_F(ScrollViewTest, FollowsTheFingerRunsOnAndStops) {
  Press({300, 100});
  Move({280, 100});  // the drag begins here
  Move({180, 150});
  // The 20 pixels that started the drag do not move the strip, the 100 after them do. The 50
  // upwards are dropped, as Vertical is off.
  EXPECT_FLOAT_EQ(Left(), -100);
  EXPECT_EQ(Strip.Rect().Position().Y, 100);
  EXPECT_TRUE(View.IsDragging());
  EXPECT_LT(View.Velocity.X, -500);
  Release({180, 150});
  // The frame of the release already runs on, by more than 50 pixels.
  EXPECT_LT(Left(), -150);
  Press({180, 150});  // a touch stops it
  EXPECT_EQ(View.Velocity, Vector2());
  Release({180, 150});
  const float left = Left();
  Changes = 0;
  Step(3);
  EXPECT_EQ(Left(), left);
  EXPECT_EQ(Changes, 0);
}

TEST_F(ScrollViewTest, IsHeldBackAtItsEdges) {
  Press({100, 100});
  Move({120, 100});
  Move({220, 100});
  // Past the edge the strip lags behind: 100 pixels of the finger give 400 * (1 - 1 / 1.1375),
  // about 48.
  EXPECT_NEAR(Left(), 400 * (1 - 1 / (100 * 0.55f / 400 + 1)), 0.01f);
  Release({220, 100});
  Step(20);
  EXPECT_NEAR(Left(), 0, 0.01f);

  View.Movement = MovementType::Clamped;
  Press({100, 100});
  Move({120, 100});
  Move({220, 100});
  EXPECT_NEAR(Left(), 0, 0.01f);
  Release({220, 100});

  View.Movement = MovementType::Unrestricted;
  View.Inertia = false;
  Press({100, 100});
  Move({120, 100});
  Move({220, 100});
  Release({220, 100});
  Step(5);
  EXPECT_NEAR(Left(), 100, 0.01f);
}

TEST_F(ScrollViewTest, GoesWhereItIsSentAndSaysWhereItIs) {
  EXPECT_EQ(View.NormalizedPosition(Axis::Horizontal), 0);
  View.SetNormalizedPosition(Axis::Horizontal, 0.5f);
  EXPECT_FLOAT_EQ(Left(), -300);
  Step();
  EXPECT_EQ(Changes, 1);
  View.ScrollSensitivity = 10;
  Input.Scroll({100, 100}, {0, 2});
  Step();
  // The wheel turns vertically but moves a view that scrolls sideways: 2 * 10 = 20 pixels beyond
  // -300.
  EXPECT_FLOAT_EQ(Left(), -320);

  Strip.Rect().SetSizeDelta({100, 200});  // all of it is seen now
  View.Movement = MovementType::Clamped;
  Step();
  EXPECT_EQ(View.NormalizedPosition(Axis::Horizontal), 0);
}

TEST_F(ScrollViewTest, KeepsItsScrollBarInStep) {
  Image& track = Add<Image>({0, 300, 400, 20});
  Scrollbar& bar = track.Owner().Add<Scrollbar>();
  bar.HandleRect = &Add<Image>({0, 300, 400, 20}, &track.Owner()).Rect();
  bar.HandleRect->SetSizeDelta({});
  View.HorizontalScrollbar = &bar;
  View.SetNormalizedPosition(Axis::Horizontal, 0.5f);
  Step();
  EXPECT_FLOAT_EQ(bar.Value(), 0.5f);
  EXPECT_FLOAT_EQ(bar.Size, 0.4f);
  // The handle is 0.4 * 400 = 160 pixels wide, which leaves 240 to travel, and half of that is
  // 120.
  EXPECT_NEAR(bar.HandleRect->WorldCorners()[0].X, 120, 0.01f);

  Press({200, 310});
  // The handle spans 120 to 280, so the press lands on it, and 120 pixels more take it to the end.
  Move({320, 310});
  Release({320, 310});
  EXPECT_FLOAT_EQ(bar.Value(), 1);
  EXPECT_FLOAT_EQ(Left(), -600);

  View.HidesScrollbars = true;
  Strip.Rect().SetSizeDelta({300, 200});
  Step();
  EXPECT_FALSE(bar.Owner().IsActive());
}

TEST(ScrollMotion, MatchesTheKnownCurve) {
  EXPECT_NEAR(RubberDelta(-100, 1000), -52.13f, 0.01f);
  float speed = 0;
  float value = 0;
  // The speed is carried from call to call. The hundred steps make up one second, ten times the
  // smoothing time.
  for (int i = 0; i < 100; ++i) value = SmoothDamp(value, 10, speed, 0.1f, 0.01f);
  EXPECT_NEAR(value, 10, 0.001f);
}

}  // namespace
}  // namespace qs
