/*
 * Checks the canvas arithmetic against rectangles worked out by hand, on a virtual screen that
 * each test resizes. The first test covers fitting, centring and the bottom inset, the second the
 * offsets, the alignments and the choice by orientation.
 */
#include "client/features/slots/catalogue/canvas_strategies.h"

#include "engine/input/virtual_screen.h"
#include "engine/testing/stage.h"

namespace qs::slots {
namespace {

constexpr Rectangle kWholeCanvas{0, 0, 1, 1};

TEST(CanvasStrategies, FitTheCanvasToTheScreenOfTheMoment) {
  Stage stage;
  // One strategy serves all cases, so a screen size remembered from an earlier call would fail the
  // next case.
  const FixedSlotCanvasStrategy centred(1.7777778f, 0, 0, 0, 0.5f, 0.5f, kWholeCanvas);
  // At 2400 by 1080 the height is the limit, and half of the spare 480 gives x = 240. At 1920 by
  // 1200 the spare 120 gives y = 60. An inset of 48 leaves a height of 1032, so the width of
  // 1834.67 is rounded up to 1835 and x is 282.5.
  const struct {
    int Width, Height;
    float BottomInset;
    Rectangle Internal;
    float VisibleY;
  } cases[] = {
      {2400, 1080, 0, {240, 0, 1920, 1080}, 0},
      {1920, 1200, 0, {0, 60, 1920, 1080}, 60},
      {2400, 1080, 48, {282.5f, 0, 1835, 1032}, -10},
  };
  for (const auto& each : cases) {
    stage.Screen().Resize(each.Width, each.Height);
    stage.Screen().SetInsets(0, each.BottomInset, 0, 0);
    Rectangle visible = each.Internal;
    visible.Y = each.VisibleY;
    EXPECT_EQ(centred.GetCanvas().InternalRenderingRect, each.Internal) << each.Width << " " << each.BottomInset;
    EXPECT_EQ(centred.GetCanvas().VisibleRenderingRect, visible) << each.Width << " " << each.BottomInset;
  }
}

TEST(CanvasStrategies, ApplyTheOffsetsOfTheGamesOrientation) {
  Stage stage;
  stage.Screen().Resize(1000, 800);
  // Landscape has 800 by 650 free, so the canvas is 800 by 400, and the bottom alignment puts it
  // at 100 + 250 = 350. Portrait has 960 by 600 free, so it is 300 by 600, and the right alignment
  // gives 20 + 660 = 680.
  const DeviceCanvasStrategy device(
      std::make_shared<FixedSlotCanvasStrategy>(2, 100, 50, 100, 0, 1, Rectangle{0.25f, 0.5f, 0.5f, 0.25f}),
      std::make_shared<FixedSlotCanvasStrategy>(0.5f, 100, 100, 20, 1, 0, kWholeCanvas));
  EXPECT_EQ(device.GetCanvas(true, false).InternalRenderingRect, (Rectangle{100, 350, 800, 400}));
  // The second argument is true here and must make no difference.
  EXPECT_EQ(device.GetCanvas(true, true).VisibleRenderingRect, (Rectangle{300, 550, 400, 100}));
  EXPECT_EQ(device.GetCanvas(false, false).InternalRenderingRect, (Rectangle{680, 100, 300, 600}));
}

}  // namespace
}  // namespace qs::slots
