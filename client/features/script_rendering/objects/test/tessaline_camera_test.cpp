/*
 * Checks both directions between the game's surface and the screen: where a point of the surface
 * is drawn, and which point a touch hits. The tests place the game in part of a screen and compare
 * corners and edges. The last test needs no camera and covers the static helpers for phones and
 * safe areas.
 */
#include "client/features/script_rendering/objects/tessaline_camera.h"

#include "client/features/script_rendering/objects/test/layer_test.h"

namespace qs::script_rendering {
namespace {

class TessalineCameraTest : public LayerTest {
 protected:
  // Where a point of the game's surface is on the screen, from the top left corner.
  Vector2 OnScreen(Vector2 inGame) {
    // The mask root's parent has its origin in the game's top left corner with Y upwards, hence
    // the negated Y.
    const GameObject& root = *_layer.Objects.MaskRoot()->Parent();
    const Vector2 found =
        _layer.LayerCamera.GetCamera()->WorldToScreen(root.Rect().ToWorld({inGame.X, -inGame.Y})).Flat();
    return {found.X, static_cast<float>(_stage.Screen().Height()) - found.Y};
  }
};

TEST_F(TessalineCameraTest, FitsTheGameIntoItsRectangle) {
  _stage.Screen().Resize(1920, 1200);
  _layer.LayerCamera.SetGameViewRectangle(100, 50, 840, 525);
  EXPECT_EQ(_layer.LayerCamera.CameraScale(), Vector2(0.5f, 0.5f));
  EXPECT_LT((OnScreen({0, 0}) - Vector2(100, 50)).Length(), 0.01f);
  EXPECT_LT((OnScreen({1680, 1050}) - Vector2(940, 575)).Length(), 0.01f);

  _stage.Screen().Resize(1050, 1680);
  _layer.LayerCamera.SetGameViewRectangle(0, 0, 1050, 1680);
  // In portrait the surface is 1050 by 1680, so this rectangle is not scaled.
  EXPECT_EQ(_layer.LayerCamera.CameraScale(), Vector2(1, 1));
  EXPECT_LT(OnScreen({0, 0}).Length(), 0.01f);

  _layer.LayerCamera.SetGameViewRectangle(0, 500, 840, 525);  // a landscape game on the upright screen
  EXPECT_LT((OnScreen({1680, 1050}) - Vector2(840, 1025)).Length(), 0.01f);
}

TEST_F(TessalineCameraTest, FindsTouchesOnTheGamesSurface) {
  _stage.Screen().Resize(1920, 1200);
  _layer.LayerCamera.SetGameViewRectangle(100, 50, 840, 525);
  // The game covers 100 to 940 across and 625 to 1150 upwards. Its left and lower edges belong to
  // it, the right and upper ones do not. First case: (520 - 100) / 0.5 = 840 and (1150 - 887.5) /
  // 0.5 = 525. Points outside are clamped to the surface, so the last one gives (0, 0).
  struct {
    Vector2 Screen;  // from the bottom left corner
    bool IsInside;
    Vector2 Game;
  } const cases[] = {
      {{520, 887.5f}, true, {840, 525}}, {{100, 625}, true, {0, 1050}},  // on the left and lower edges
      {{940, 700}, false, {1680, 900}},                                  // on the right edge
      {{500, 1150}, false, {800, 0}},                                    // on the upper edge
      {{-50, 2000}, false, {0, 0}},
  };
  for (const auto& each : cases) {
    const auto touch = _layer.LayerCamera.ScreenToGamePosition(each.Screen);
    EXPECT_EQ(touch.Process, each.IsInside) << each.Screen.X;
    EXPECT_NEAR(touch.GameSurfacePosition.X, each.Game.X, 0.01) << each.Screen.X;
    EXPECT_NEAR(touch.GameSurfacePosition.Y, each.Game.Y, 0.01) << each.Screen.X;
  }
}

TEST_F(TessalineCameraTest, KnowsPhonesAndSafeAreas) {
  EXPECT_TRUE(TessalineCamera::IsPhoneFromDimensions(1080, 2400));
  EXPECT_FALSE(TessalineCamera::IsPhoneFromDimensions(1536, 2048));
  // A width of 0 must give an answer as well, and counts as a phone.
  EXPECT_TRUE(TessalineCamera::IsPhoneFromDimensions(0, 2048));

  const auto fit = [](const Rectangle& area, ScreenOrientation orientation, bool invertY) {
    return TessalineCamera::GetCanvasSettingsForSafeArea(area, orientation, invertY);
  };
  // 1000 / 1.6 is 625, but the edges at 194.5 and 819.5 are rounded outwards to 194 and 820, which
  // makes 626.
  EXPECT_EQ(fit({5, 7, 1000, 1000}, ScreenOrientation::LandscapeLeft, false), Rectangle(5, 194, 1000, 626));
  EXPECT_EQ(fit({5, 7, 2000, 1000}, ScreenOrientation::LandscapeRight, false), Rectangle(205, 7, 1600, 1000));
  // The screen is 1050 high and the area ends at 50 + 1000, so it begins 0 pixels from the top.
  EXPECT_EQ(fit({0, 50, 1000, 1000}, ScreenOrientation::Portrait, true), Rectangle(187, 0, 626, 1000));
}

}  // namespace
}  // namespace qs::script_rendering
