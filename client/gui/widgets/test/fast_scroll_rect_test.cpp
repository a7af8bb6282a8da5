#include "client/gui/widgets/fast_scroll_rect.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"

namespace qs::widgets {
namespace {

class FastScrollRectTest : public testing::Test {
 protected:
  FastScrollRectTest() {
    View.DragOccured += [this](float velocity) {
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

  PointerEvent secondary{.Button = PointerButton::Secondary};
  View.OnEndDrag(secondary);
  EXPECT_EQ(Flings.size(), 2u);
}

TEST_F(FastScrollRectTest, FocusesOnlyAlongItsAxis) {
  View.FocusContent({-3000, 70});
  EXPECT_EQ(View.Content->AnchoredPosition(), Vector2(-3000, 0));
}

}  // namespace
}  // namespace qs::widgets
