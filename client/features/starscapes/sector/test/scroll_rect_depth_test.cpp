/*
 * Scrolls one list and checks the two kinds of layer that follow it, one by its position and one
 * by its texture, and a third that has no list. The expected values are written as formulas of the
 * content's size, 2000 by 4000, and of the default parallax amounts.
 */
#include <gtest/gtest.h>

#include "client/features/starscapes/sector/scroll_rect_depth.h"
#include "engine/testing/stage.h"

namespace qs::starscapes {
namespace {

TEST(ScrollRectDepth, MovesALayerWithItsList) {
  Stage stage;
  GameObject& screen = stage.Open(R"({"name": "Screen", "rect": {"size": [1000, 1000]}, "children": [
      {"name": "Layer", "rect": {"position": [7, 9], "size": [10, 10]}, "components": [
          {"type": "ScrollRectDepth", "fields": {"ScrollRect": "/List"}}]},
      {"name": "Picture", "components": [{"type": "RawImage"},
          {"type": "ScrollRectDepthMaterialOffset", "fields": {"ScrollRect": "/List", "StartPosition": [500, 0]}}]},
      {"name": "Still", "rect": {"position": [7, 9]}, "components": [{"type": "ScrollRectDepth"}]},
      {"name": "List", "rect": {"size": [1000, 1000]}, "components": [
          {"type": "ScrollView", "fields": {"Content": "/List/Content"}}], "children": [
              {"name": "Content", "rect": {"size": [2000, 4000]}}]}]})");
  auto& list = *screen.FindChild("List")->Get<ScrollView>();
  const auto positionAt = [&](Vector2 scrolledTo) {
    list.SetNormalizedPosition(scrolledTo);
    stage.Step(2);
    return screen.FindChild("Layer")->Rect().AnchoredPosition();
  };
  // At this end, the layer stands at (6, 6.4): 7 - 1 and 9 - 2.6. The vertical way has a further
  // factor of 1.3.
  const Vector2 moved = positionAt({0, 0});
  EXPECT_NEAR(moved.X, 7 - 0.01f * 2000 * 0.05f, 0.001f);
  EXPECT_NEAR(moved.Y, 9 - 0.01f * 4000 * 0.05f * 1.3f, 0.001f);
  const Rectangle shown = screen.FindChild("Picture")->Get<RawImage>()->UvRect;
  EXPECT_NEAR(shown.X, (500 - 2000 * 0.012f) * 0.0001f, 0.00001f);
  EXPECT_NEAR(shown.Y, -4000 * 0.06f * 1.3f * 0.0001f, 0.00001f);
  EXPECT_EQ(shown.Width, 1);
  // The other end gives exactly the start position, so shifts must not add up from one scroll to
  // the next.
  EXPECT_EQ(positionAt({1, 1}), Vector2(7, 9));
  EXPECT_EQ(screen.FindChild("Still")->Rect().AnchoredPosition(), Vector2(7, 9));
}

}  // namespace
}  // namespace qs::starscapes
