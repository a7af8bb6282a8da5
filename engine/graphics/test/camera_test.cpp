/*
 * Checks how cameras convert between world, viewport and screen, flat and in perspective, on a
 * screen of 1000 by 500 pixels. The expected numbers follow from that size, whose width is twice
 * its height. The third coordinate of a converted point is its distance in front of the camera.
 */
#include "engine/graphics/camera.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/input/virtual_screen.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

void ExpectNear(Vector3 a, Vector3 b) { EXPECT_LT((a - b).Length(), 0.01f) << a.X << " " << a.Y << " " << a.Z; }

class CameraTest : public testing::Test {
 protected:
  // The members below are initialised before this body runs, so the screen is put in place after
  // the engine and the camera are made.
  CameraTest() { Platform::Use<IScreen>(std::make_shared<VirtualScreen>(1000, 500)); }
  ~CameraTest() override { Platform::Clear(); }

  std::shared_ptr<Engine> _engine = Make<Engine>();
  Camera& _camera = _engine->GetScene().Create("camera").Add<Camera>();
};

TEST_F(CameraTest, SeesTheWorldFlat) {
  _camera.IsOrthographic = true;
  // Half the view's height: 500 units fill 500 pixels, so one unit is one pixel.
  _camera.OrthographicSize = 250;
  _camera.Rect().SetPosition({100, 0, -1000});
  _camera.Rect().SetLocalScale({0.5f, 2, 1});  // the view keeps its size
  ExpectNear(_camera.WorldToScreen({100, 0, 0}), {500, 250, 1000});
  ExpectNear(_camera.WorldToViewport({-400, 250, 0}), {0, 1, 1000});
  ExpectNear(_camera.ScreenToWorld({0, 500, 1000}), {-400, 250, 0});
  // A target replaces the screen's size. The square view reaches 250 units sideways, so x = 350
  // lies on its right edge, seen from x = 100.
  _camera.Target = Make<RenderTexture>(100, 100);
  ExpectNear(_camera.WorldToScreen({350, 0, 0}), {100, 50, 1000});
}

TEST_F(CameraTest, SeesTheWorldInPerspective) {
  // At distance 10 the view reaches 10 units up and 20 sideways, so y = 10 is the top edge and x =
  // 10 is halfway to the right one.
  _camera.FieldOfView = 90;
  ExpectNear(_camera.WorldToViewport({0, 10, 10}), {0.5f, 1, 10});
  ExpectNear(_camera.WorldToViewport({10, 0, 10}), {0.75f, 0.5f, 10});
  // The camera now looks along the x axis.
  _camera.Rect().SetEuler({0, 90, 0});
  ExpectNear(_camera.WorldToScreen({10, 0, 0}), {500, 250, 10});
  const Vector3 point{20, 3, -4};
  ExpectNear(_camera.ScreenToWorld(_camera.WorldToScreen(point)), point);
}

TEST_F(CameraTest, FindsAScreenPointOnARectangle) {
  RectTransform& board = _engine->GetScene().Create("board").Rect();
  board.SetPosition({5, 0, 10});
  board.SetLocalScale({2, 2, 2});
  _camera.FieldOfView = 90;
  // The board's scale and position take (1, 2) to (7, 4, 10) in the world.
  const Vector2 screen = WorldToScreen(&_camera, board.ToWorld({1, 2}));
  ExpectNear(ScreenToLocal(&_camera, screen, board).value(), {1, 2});
  // Behind the camera no point can be found.
  board.SetPosition({5, 0, -10});
  EXPECT_EQ(ScreenToLocal(&_camera, screen, board), std::nullopt);
  // Without a camera, screen points count as world points: (9 - 5) / 2 and 4 / 2 give (2, 2).
  ExpectNear(ScreenToLocal(nullptr, {9, 4}, board).value(), {2, 2});
  board.SetEuler({0, 90, 0});  // seen from its edge
  EXPECT_EQ(ScreenToLocal(nullptr, {9, 4}, board), std::nullopt);
}

}  // namespace
}  // namespace qs
