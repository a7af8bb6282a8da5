/*
 * Follows the fog through its life: it adds a camera below the main one, copies the movement of
 * the map, and gives the main camera back at the end. A second fog is opened before the first is
 * disposed of, as the two overlap when the player changes sectors.
 */
#include <gtest/gtest.h>

#include "client/features/starscapes/sector/ui/sector_fog.h"
#include "client/features/starscapes/sector/ui/sector_map.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"
#include "engine/testing/stage.h"

namespace qs::starscapes {
namespace {

TEST(SectorFog, HasACameraOfItsOwnAndMovesWithTheMap) {
  Stage stage;
  stage.Screen().Resize(1085, 2340);
  GameObject& eye = stage.Engine().GetScene().Create("Eye");
  eye.SetTag(std::string(Camera::kMainTag));
  Camera& main = eye.Add<Camera>();

  auto& fog = stage.Open<NonLinearFogView>();
  fog.Initialize();
  EXPECT_EQ(*main.FieldOfView, 60);
  // The search finds the main camera on the object itself first, so the fog's camera is taken from
  // the child. Its picture has a tenth of the screen's size, rounded down.
  const Camera* const camera = eye.GetInChildren<Camera>() == &main ? eye.Child(0).Get<Camera>() : nullptr;
  ASSERT_TRUE(camera);
  EXPECT_EQ(camera->PixelSize(), Vector2(108, 234));

  GameObject& map = stage.Canvas().AddChild("Map");
  fog.Configure(SectorMap(), map.Rect(), map.Rect());
  map.Rect().SetAnchoredPosition({0, -300});
  map.Rect().SetLocalScale({1.3f, 1.3f, 1});
  stage.Step();
  EXPECT_EQ(stage.Find("_contentTransform").Rect().AnchoredPosition(), Vector2(0, -300));
  EXPECT_EQ(stage.Find("_scrollRectParentTransform").Rect().LocalScale().X, 1.3f);

  auto& next = stage.Open<NonLinearFogView>();
  next.Initialize();
  fog.Dispose();
  EXPECT_EQ(*main.FieldOfView, 60) << "the next sector is open";
  next.Dispose();
  EXPECT_EQ(*main.FieldOfView, 30);
  // The child with the fog's camera is gone only after a further step.
  stage.Step();
  EXPECT_EQ(eye.ChildCount(), 0);
}

}  // namespace
}  // namespace qs::starscapes
