/*
 * Checks the screen helpers against layouts whose numbers can be worked out by hand. Most tests
 * place images on a stage of their own, change the simulated screen or device, and compare
 * positions, sizes or flags. The last two take a game object from the frame test's host instead,
 * since they need no canvas.
 */
#include <gmock/gmock.h>

#include "client/core/utils/scene_object_extensions.h"
#include "client/core/utils/screen/custom_scroll_rect.h"
#include "client/core/utils/screen/device_utils.h"
#include "client/core/utils/screen/image_extensions.h"
#include "client/core/utils/screen/rect_transform_extensions.h"
#include "client/core/utils/screen/safe_area.h"
#include "client/core/utils/test/frame_test.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::utils {
namespace {

class ScreenTest : public testing::Test {
 protected:
  // The area is relative to the parent's bottom left corner.
  Image& Add(GameObject& parent, const Rectangle& area) {
    // With anchors and pivot at zero, the anchored position runs from the parent's bottom left
    // corner to the image's own, and the size delta is the size itself.
    auto& image = parent.AddChild("part").Add<Image>();
    image.Rect().SetAnchors({0, 0}, {0, 0});
    image.Rect().SetPivot({0, 0});
    image.Rect().SetAnchoredPosition(area.Min());
    image.Rect().SetSizeDelta(area.Size());
    return image;
  }

  Stage stage;
};

TEST_F(ScreenTest, FindsPlacesInRectangles) {
  const RectTransform& rect = Add(stage.Canvas(), {100, 200, 40, 20}).Rect();
  const RectTransform& other = Add(stage.Canvas(), {}).Rect();
  // Corner 1 is the top left, so the middle of a 40 by 20 rectangle lies 20 to the right and 10
  // down.
  const Vector3 corner = rect.WorldCorners()[1];
  const Vector3 middle = RectTransformExtensions::GetWorldCenterPosition(rect);
  EXPECT_EQ(middle, corner + Vector3(20, -10));
  // Locations outside 0 to 1 are clamped: -1 gives the top left corner and 2 the bottom right.
  for (const auto& [location, place] : {std::pair{0.5f, middle}, {-1.0f, corner}, {2.0f, corner + Vector3(40, -20)}}) {
    EXPECT_EQ(other.Parent()->ToWorld(RectTransformExtensions::GetRelativePosition(rect, other, location)), place);
  }
}

TEST_F(ScreenTest, WaitsForTheEndOfTheFrame) {
  auto& image = Add(stage.Canvas(), {});
  int calls = 0;
  image.StartRoutine(RectTransformExtensions::ExecuteAfterFrameEnds([&] { ++calls; }));
  EXPECT_EQ(calls, 0);
  stage.Step(3);
  EXPECT_EQ(calls, 1);
}

TEST_F(ScreenTest, TellsWhichDeviceItIs) {
  // The diagonal of 1080 by 1920 pixels is about 5.5 inches at 400 dpi but 7.3 at 300, so density
  // alone decides between the first two cases.
  struct {
    int Width, Height;
    float Dpi;
    bool IsTablet, IsSixteenToTen;
  } const cases[] = {{1080, 1920, 400, false, true}, {1080, 1920, 300, true, true}, {2048, 1536, 264, true, false}};
  for (const auto& each : cases) {
    stage.Screen().Resize(each.Width, each.Height);
    stage.Platform().Device->Facts.Dpi = each.Dpi;
    EXPECT_EQ(DeviceUtils::IsTablet(), each.IsTablet);
    EXPECT_EQ(DeviceUtils::IsSixteenToTenDevice(), each.IsSixteenToTen);
  }
}

TEST_F(ScreenTest, KeepsClearOfNotches) {
  stage.Screen().Resize(1000, 500);
  EXPECT_EQ(DeviceUtils::ScreenOffsets().RightOffset, 0);
  // The insets go left, bottom, right, top: 100 of 1000 pixels is 0.1 and 25 of 500 is 0.05.
  stage.Screen().SetInsets(100, 25, 50, 0);
  const ScreenOffsets offsets = DeviceUtils::ScreenOffsets();
  EXPECT_FLOAT_EQ(offsets.LeftOffset, 0.1f);
  EXPECT_NEAR(offsets.RightOffset, 0.05f, 1e-6f);
  EXPECT_EQ(offsets.TopOffset, 0);
  EXPECT_FLOAT_EQ(offsets.BottomOffset, 0.05f);
  const auto& area = stage.Canvas().AddChild("area").Add<SafeArea>();
  EXPECT_EQ(area.Rect().AnchorMin(), Vector2(0.1f, 0.05f));
  EXPECT_EQ(area.Rect().AnchorMax(), Vector2(0.95f, 1));

  stage.Platform().Device->Facts.IsEditor = true;
  EXPECT_EQ(DeviceUtils::ScreenOffsets().LeftOffset, 0);
  // In the editor the offsets depend on the resolution: here 132 of 2436 pixels and 63 of 1125.
  stage.Screen().Resize(2436, 1125);
  EXPECT_FLOAT_EQ(DeviceUtils::ScreenOffsets().LeftOffset, 0.054187193f);
  EXPECT_FLOAT_EQ(DeviceUtils::ScreenOffsets().BottomOffset, 0.056f);
}

TEST_F(ScreenTest, SizesImagesByTheirPixels) {
  auto& image = Add(stage.Canvas(), {});
  const auto sprite = Sprite::Of(Make<Texture>(8, 8));
  sprite->PixelsPerUnit = 200;
  image.SetSprite(sprite);
  image.Rect().SetAnchorMax({1, 1});
  // At 200 pixels per unit, 40 by 20 pixels are halved to 20 by 10, while the position is not
  // scaled.
  ImageExtensions::SetRect(image, {5, 6, 40, 20});
  EXPECT_EQ(image.Rect().AnchorMax(), Vector2(0, 0));
  EXPECT_EQ(image.Rect().SizeDelta(), Vector2(20, 10));
  EXPECT_EQ(image.Rect().AnchoredPosition(), Vector2(5, 6));
}

TEST_F(ScreenTest, ScrollsTheOuterListAcrossTheInnerOne) {
  auto& outerFrame = Add(stage.Canvas(), {200, 200, 400, 400});
  auto& outer = outerFrame.Owner().Add<ScrollView>();
  // The list's top edge, at -600 + 1000, meets the frame's at 400. The row then covers heights 100
  // to 300 of the frame, where a drag can reach it.
  auto& list = Add(outerFrame.Owner(), {0, -600, 400, 1000});
  outer.Content = &list.Rect();
  outer.Horizontal = false;
  auto& row = Add(list.Owner(), {0, 700, 400, 200});
  auto& inner = row.Owner().Add<CustomScrollRect>();
  auto& strip = Add(row.Owner(), {0, 0, 1000, 200});
  auto& item = Add(strip.Owner(), {300, 0, 100, 200});
  inner.Content = &strip.Rect();
  inner.Vertical = false;
  inner.Inertia = outer.Inertia = false;
  stage.Step();

  const auto stripAt = [&] { return strip.Rect().AnchoredPosition(); };
  const auto listAt = [&] { return list.Rect().AnchoredPosition(); };
  // The larger axis decides which list moves: 100 up scrolls the outer list, 100 to the left the
  // inner strip.
  stage.Drag(row, {10, 100});
  EXPECT_EQ(stripAt(), Vector2(0, 0));
  EXPECT_GT(listAt().Y, -600);
  const Vector2 list0 = listAt();
  stage.Drag(row, {-100, 10});
  EXPECT_LT(stripAt().X, 0);
  EXPECT_EQ(listAt(), list0);

  // The item starts 300 into the strip, and the strip overhangs the row by 600, so it can move the
  // full 300.
  ScrollRectExtensions::SnapToElementHorizontal(inner, item.Rect());
  EXPECT_EQ(stripAt(), Vector2(-300, 0));
}

class SceneObjectTest : public FrameTest {};

TEST_F(SceneObjectTest, IsSwitchedOnButNeverOff) {
  GameObject& object = _host.Owner();
  for (const bool wasOn : {false, true}) {
    for (const bool condition : {false, true}) {
      object.SetActive(wasOn);
      SceneObjectExtensions::ActivateIf(object, condition);
      EXPECT_EQ(object.IsActive(), wasOn || condition);
    }
  }
}

TEST_F(SceneObjectTest, LosesAComponentAtTheEndOfTheFrame) {
  GameObject& object = _host.Owner();
  // Success is reported at once, but the component can still be found until the frame ends. The
  // object outlives it, so the second call can look again and find nothing.
  EXPECT_TRUE(SceneObjectExtensions::TryDestroyComponent<Host>(object));
  EXPECT_TRUE(object.Get<Host>());
  Step();
  EXPECT_FALSE(object.Get<Host>());
  EXPECT_FALSE(SceneObjectExtensions::TryDestroyComponent<Host>(object));
}

}  // namespace
}  // namespace qs::utils
