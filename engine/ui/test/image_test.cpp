/*
 * Checks the mesh an image builds for each way of drawing its sprite. Covered adds up the area of
 * the triangles as a share of the rectangle, and At looks up a corner to check its place or its
 * texture coordinates. Positions are measured from the centre, so the picture of 200 by 100
 * reaches from -100 to 100 and from -50 to 50.
 */
#include "engine/ui/image.h"

#include <algorithm>

#include "engine/ui/test/ui_fixture.h"

namespace qs {
namespace {

// A sprite of 40 by 20 pixels with a border of 5, in the middle of its texture.
class ImageTest : public UiTest {
 protected:
  ImageTest() {
    const auto sprite = Make<Sprite>();
    sprite->From = Make<Texture>(80, 40);
    // In shares of the texture this runs from 0.25 to 0.75 in both directions.
    sprite->Area = {20, 10, 40, 20};
    sprite->Border = {5, 5, 5, 5};
    Picture.SetSprite(sprite);
  }
  // How much of the rectangle the mesh covers.
  float Covered() {
    const VertexBuffer& mesh = Picture.GetMesh();
    float area = 0;
    for (std::size_t i = 0; i < mesh.Triangles.size(); i += 3) {
      const auto at = [&](std::size_t k) {
        return mesh.Vertices[static_cast<std::size_t>(mesh.Triangles[i + k])].Position;
      };
      // Half the length of the cross product is the area of a triangle. Overlapping triangles
      // count twice.
      area += Cross(at(1) - at(0), at(2) - at(0)).Length() / 2;
    }
    return area / (Picture.Rect().Size().X * Picture.Rect().Size().Y);
  }
  // Throws if no vertex lies within 0.01 of the position, so a call that returns is itself a check
  // that the corner exists.
  const Vertex& At(Vector2 position) {
    for (const Vertex& each : Picture.GetMesh().Vertices) {
      if ((each.Position.Flat() - position).Length() < 0.01f) return each;
    }
    throw ArgumentException("no corner there");
  }

  Image& Picture = Add<Image>({0, 0, 200, 100});
};

TEST_F(ImageTest, KeepsTheBorderOfASlicedSprite) {
  EXPECT_EQ(At({100, 50}).Uv0, (Vector4{0.75f, 0.75f}));
  Picture.DrawType = Image::Type::Sliced;
  EXPECT_FLOAT_EQ(Covered(), 1);
  // The border stays 5 units wide on screen while the middle stretches. Its inner corner is at
  // pixel 55, 25 of the texture: 55 / 80 and 25 / 40.
  EXPECT_EQ(At({95, 45}).Uv0, (Vector4{0.6875f, 0.625f}));
  Picture.FillCenter = false;
  EXPECT_FLOAT_EQ(Covered(), 1 - 190.0f * 90 / 20000);
  Picture.DrawType = Image::Type::Tiled;
  Picture.FillCenter = true;
  EXPECT_FLOAT_EQ(Covered(), 1);
  // Tiles repeat the middle of the sprite, 30 wide, so the first one runs from -95 to -65.
  EXPECT_EQ(At({-65, -35}).Uv0.X, 0.6875f);  // the first tile ends where the next begins
}

TEST_F(ImageTest, IsInvisibleUntilTheSheetOfItsSpriteArrives) {
  Picture.SetSprite(Make<Sprite>());
  EXPECT_EQ(Covered(), 0);
}

TEST_F(ImageTest, ShowsOnlyTheFilledPart) {
  Picture.DrawType = Image::Type::Filled;
  struct Case {
    Image::Fill Method;
    int Origin;
    bool Clockwise;
    Vector2 Corner;  // a remaining vertex that shows where the fill begins
  };
  const Case cases[] = {
      {Image::Fill::Horizontal, 0, true, {-100, -50}}, {Image::Fill::Horizontal, 1, true, {100, -50}},
      {Image::Fill::Vertical, 0, true, {100, -50}},    {Image::Fill::Vertical, 1, true, {100, 50}},
      {Image::Fill::Radial90, 0, true, {-100, 50}},    {Image::Fill::Radial90, 0, false, {100, -50}},
      {Image::Fill::Radial90, 2, true, {100, -50}},    {Image::Fill::Radial180, 0, true, {-100, 50}},
      {Image::Fill::Radial180, 3, false, {100, 50}},   {Image::Fill::Radial360, 2, true, {100, 50}},
      {Image::Fill::Radial360, 2, false, {-100, 50}},  {Image::Fill::Radial360, 0, true, {-100, -50}},
  };
  for (const Case& each : cases) {
    Picture.FillMethod = each.Method;
    Picture.FillOrigin = each.Origin;
    Picture.FillClockwise = each.Clockwise;
    Picture.FillAmount = 0.25f;
    // A radial fill goes by angle, so an amount of 0.25 needn't cover a quarter of the area. What
    // 0.25 and 0.75 cover still adds up to the whole.
    const float quarter = Covered();
    EXPECT_NO_THROW(At(each.Corner));
    Picture.FillAmount = 0.5f;
    EXPECT_NEAR(Covered(), 0.5f, 0.001f);
    Picture.FillAmount = 0.75f;
    EXPECT_NEAR(Covered(), 1 - quarter, 0.001f);
  }
  Picture.FillAmount = 1.5f;
  // The property limits what is stored, not just what is drawn.
  EXPECT_EQ(*Picture.FillAmount, 1);
  EXPECT_FLOAT_EQ(Covered(), 1);
  Picture.FillAmount = -1;
  EXPECT_EQ(*Picture.FillAmount, 0);
  EXPECT_EQ(Covered(), 0);
}

TEST_F(ImageTest, TakesTheShapeOfItsSprite) {
  Picture.Rect().SetSizeDelta({200, 50});
  Picture.PreserveAspect = true;
  // The sprite is twice as wide as high, so a height of 50 allows a width of 100, and the corner
  // is at 50, 25.
  EXPECT_NO_THROW(At({50, 25}));
  Picture.SetNativeSize();
  // The size comes from the sprite's area, not from its texture of 80 by 40.
  EXPECT_EQ(Picture.Rect().Size(), Vector2(40, 20));
  const auto other = Sprite::Of(Make<Texture>(8, 8));
  Picture.SetOverrideSprite(other);
  EXPECT_EQ(Picture.MainTexture(), other->From);
  // The override never replaced the image's own sprite, so clearing it brings that one back.
  Picture.SetOverrideSprite(nullptr);
  EXPECT_EQ(Picture.ShownSprite(), Picture.GetSprite());
}

}  // namespace
}  // namespace qs
