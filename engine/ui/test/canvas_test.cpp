/*
 * Checks the size a canvas gets from the screen or from a camera, and how a virtual screen turns.
 * The canvas tests start from a screen of 1000 by 800 and compare sizes in canvas units, which are
 * pixels divided by the scale factor. The screen tests build their own screen and need no fixture.
 */
#include "engine/ui/canvas.h"

#include "engine/graphics/render_texture.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_scaler.h"
#include "engine/ui/image.h"
#include "engine/ui/test/ui_fixture.h"

namespace qs {
namespace {

class CanvasTest : public UiTest {};

TEST_F(CanvasTest, FillsTheScreenInItsOwnUnits) {
  EXPECT_EQ(Root.Rect().Size(), Vector2(1000, 800));
  CanvasScaler& scaler = Root.Add<CanvasScaler>();
  scaler.ReferenceResolution = {500, 200};
  scaler.ScaleMode = CanvasScaler::Mode::ScaleWithScreenSize;
  // The screen is 2 times as wide and 4 times as high as the reference. Matching the width gives a
  // scale of 2, so 1000 by 800 becomes 500 by 400; matching the height gives 4.
  EXPECT_EQ(Root.Rect().Size(), Vector2(500, 400));
  scaler.MatchWidthOrHeight = 1;
  EXPECT_EQ(Root.Rect().Size(), Vector2(250, 200));
  scaler.MatchWidthOrHeight = 0.5f;
  // Halfway is the geometric mean of the two ratios, the root of 2 * 4, and not their average of
  // 3.
  EXPECT_NEAR(Root.Get<Canvas>()->ScaleFactor(), std::sqrt(8.0f), 0.001f);
  scaler.MatchMode = ScreenMatchMode::Expand;
  // Expand takes the smaller ratio, 2, and Shrink the larger, 4.
  EXPECT_EQ(Root.Rect().Size(), Vector2(500, 400));
  scaler.MatchMode = ScreenMatchMode::Shrink;
  EXPECT_EQ(Root.Rect().Size(), Vector2(250, 200));
  EXPECT_NEAR(Root.Rect().WorldCorners()[2].X, 1000, 0.01f);

  Screen->RequestOrientation(ScreenOrientation::Portrait);
  Step();
  // Upright, the screen is 800 by 1000. The ratios are 1.6 and 5, and Shrink takes 5.
  EXPECT_EQ(Root.Rect().Size(), Vector2(160, 200));
}

TEST_F(CanvasTest, StandsBeforeItsCamera) {
  Camera& camera = Engine_->GetScene().Create("Camera").Add<Camera>();
  camera.Rect().SetPosition({100, 0, -10});
  camera.IsOrthographic = true;
  Canvas& canvas = *Root.Get<Canvas>();
  canvas.Mode = CanvasMode::ScreenCamera;
  canvas.SeenBy = &camera;
  canvas.PlaneDistance = 20;
  canvas.Fit();
  EXPECT_EQ(Root.Rect().Size(), Vector2(1000, 800));
  // The camera is at -10 and the plane 20 before it, which gives 10.
  EXPECT_EQ(Root.Rect().Position(), Vector3(100, 0, 10));
  EXPECT_NEAR(Root.Rect().WorldCorners()[1].Y, 5, 0.001f);

  Image& image = Root.AddChild("button").Add<Image>();
  image.Rect().SetSizeDelta({100, 100});
  int clicks = 0;
  image.Owner().Add<Button>().Clicked += [&] { ++clicks; };
  // The image covers 450 to 550 across and 350 to 450 up, so 540 hits it and 560 misses.
  Tap({540, 440});
  EXPECT_EQ(clicks, 1);
  Tap({560, 440});
  EXPECT_EQ(clicks, 1);

  auto& scaler = Root.Add<CanvasScaler>();
  scaler.ScaleMode = CanvasScaler::Mode::ScaleWithScreenSize;
  scaler.ReferenceResolution = {500, 400};
  camera.Target = Make<RenderTexture>(100, 80, TextureFormat::Argb32);
  canvas.Fit();
  EXPECT_EQ(Root.Rect().Size(), Vector2(500, 400)) << "it scales with what its camera draws into";
}

TEST(VirtualScreen, TurnsAsItIsAllowedTo) {
  VirtualScreen screen(1000, 500);
  screen.SettleByHand(true);
  screen.RequestOrientation(ScreenOrientation::Portrait);
  // With settling by hand, the request has no effect on the size before Settle is called.
  EXPECT_EQ(screen.Width(), 1000);
  screen.Settle();
  EXPECT_EQ(screen.Size(), Vector2(500, 1000));
  screen.TurnDevice(ScreenOrientation::LandscapeLeft);
  // A fixed orientation ignores how the device is held. Under AutoRotation it counts, except for
  // the directions ruled out above.
  EXPECT_EQ(screen.Orientation(), ScreenOrientation::Portrait);
  screen.SetMayRotateTo(ScreenOrientation::LandscapeLeft, false);
  screen.SetMayRotateTo(ScreenOrientation::LandscapeRight, false);
  screen.RequestOrientation(ScreenOrientation::AutoRotation);
  screen.TurnDevice(ScreenOrientation::LandscapeLeft);
  screen.TurnDevice(ScreenOrientation::PortraitUpsideDown);
  EXPECT_EQ(screen.Orientation(), ScreenOrientation::PortraitUpsideDown);
  screen.SetInsets(0, 20, 0, 60);
  // The height left is 1000 - 20 - 60 = 920.
  EXPECT_EQ(screen.SafeArea(), (Rectangle{0, 20, 500, 920}));
}

TEST(VirtualScreen, KeepsItsOrientationInAWindowOfAnyShape) {
  VirtualScreen screen(1000, 500);
  screen.Reshape(400, 500);
  // The orientation is not derived from the shape: this window is higher than wide, yet still
  // counts as landscape.
  EXPECT_EQ(screen.Orientation(), ScreenOrientation::LandscapeLeft);
  screen.RequestOrientation(ScreenOrientation::Portrait);
  EXPECT_EQ(screen.Size(), Vector2(400, 500)) << "it is upright already";
  screen.RequestOrientation(ScreenOrientation::LandscapeLeft);
  EXPECT_EQ(screen.Size(), Vector2(500, 400));
}

}  // namespace
}  // namespace qs
