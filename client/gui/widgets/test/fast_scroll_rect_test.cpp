/*
 * Drives a horizontal scroll view holding a strip far wider than its window, through real drags
 * and direct calls. The fixture collects the velocities reported after drags, and the tests look
 * at direction, axis, glide, change events and layout cost.
 */
#include "client/gui/widgets/fast_scroll_rect.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "engine/ui/layout.h"

namespace qs::widgets {
namespace {

class FastScrollRectTest : public testing::Test {
 protected:
  FastScrollRectTest() {
    View.DragOccured += [this](float velocity) {
      // The drag must already be over when listeners hear of it.
      EXPECT_FALSE(View.IsDragging());
      Flings.push_back(velocity);
    };
  }

  qs::Stage Stage;
  FastScrollRect& View = *Stage
                              .Open(R"({
    "name": "Window", "rect": {"size": [400, 200]},
    "components": [{"type": "Image"}, {"type": "FastScrollRect", "fields": {"Content": "/Strip", "Vertical": false}}],
    "children": [{"name": "Strip", "rect": {"size": [20000, 200]}}]})")
                              .Get<FastScrollRect>();
  std::vector<float> Flings;
};

TEST_F(FastScrollRectTest, ReportsEachDragOnceWithItsDirection) {
  Stage.Drag("Window", {-150, 0});
  Stage.Drag("Window", {150, 0});
  EXPECT_THAT(Flings, testing::ElementsAre(testing::Lt(0), testing::Gt(0)));

  // Ending a drag with another button adds no report.
  PointerEvent secondary{.Button = PointerButton::Secondary};
  View.OnEndDrag(secondary);
  EXPECT_EQ(Flings.size(), 2u);
}

TEST_F(FastScrollRectTest, FocusesOnlyAlongItsAxis) {
  View.FocusContent({-3000, 70});
  EXPECT_EQ(View.Content->AnchoredPosition(), Vector2(-3000, 0));
}

TEST_F(FastScrollRectTest, GlidesByItsDecelerationRateUntilItStops) {
  View.Velocity = {-1000, 0};
  Stage.Wait(1);
  // The speed keeps 0.135 of itself per second. After four seconds about 0.33 would be left, so
  // the exact zero below shows that a slow glide is cut off.
  EXPECT_NEAR(View.Velocity.X, -135, 0.1f);
  Stage.Wait(3);
  EXPECT_EQ(View.Velocity, Vector2());
}

TEST_F(FastScrollRectTest, AMoveByAListenerBelongsToTheSameChange) {
  int changes = 0;
  View.ValueChanged += [&](Vector2) {
    ++changes;
    // Moves the content from inside the event; this must neither call the listener again nor raise
    // another change in later steps.
    View.FocusContent({-500, 0});
  };
  View.FocusContent({-3000, 0});
  Stage.Step(3);
  EXPECT_EQ(changes, 1);
}

TEST_F(FastScrollRectTest, ReadsTheContentWithoutForcingALayoutPass) {
  struct CountedLayout final : Component, ILayoutSelfController {
    void SetLayout(Axis) override { ++Passes; }
    int Passes = 0;
  };
  auto& view = Stage.Canvas().AddChild("New").Add<FastScrollRect>();
  GameObject& content = view.Owner().AddChild("Content");
  view.Content = &content.Rect();
  const auto& layout = content.Add<CountedLayout>();
  // Leaves a layout pass pending. Setting the position must not run it early; the next step does.
  MarkForLayout(content);

  view.SetNormalizedPosition(Axis::Horizontal, 1);
  EXPECT_EQ(layout.Passes, 0);
  Stage.Step();
  EXPECT_GT(layout.Passes, 0);
}

}  // namespace
}  // namespace qs::widgets
