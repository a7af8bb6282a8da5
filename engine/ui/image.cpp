/*
 * Builds the meshes of sprite and texture graphics and computes their natural sizes. Setters and
 * property changes mark the graphic dirty, and Draw later rebuilds the mesh from the current
 * values. Image::Draw picks one of four shapes: a bordered frame, a whole patch, a cut patch or a
 * sector. ShownSprite is the common source for drawing, textures and sizes, so an override sprite
 * affects them alike.
 */
#include "engine/ui/image.h"

#include <algorithm>
#include <utility>

#include "engine/ui/canvas_scaler.h"
#include "engine/ui/image_mesh.h"

namespace qs {

template class KnownComponent<Image>;
template class KnownComponent<RawImage>;

namespace {

// The largest rectangle with the aspect ratio of `shape` that fits in the area, aligned by the pivot.
Rectangle Fit(const Rectangle& area, Vector2 shape, Vector2 pivot) {
  // An empty shape has no ratio, and dividing by it would fail.
  if (shape.X <= 0 || shape.Y <= 0) return area;
  const float factor = std::min(area.Width / shape.X, area.Height / shape.Y);
  const Vector2 size = shape * factor;
  // The pivot shares out the space left over: a square in an area of 200 x 100 becomes 100 x 100,
  // and a pivot of 0.5 moves it 50 to the right.
  const Vector2 corner = area.Min() + (area.Size() - size) * pivot;
  return {corner.X, corner.Y, size.X, size.Y};
}

// Translates fill settings into a centre, a starting angle and a signed sweep. Angles are in
// degrees, with 0 to the right and positive values counter-clockwise.
PictureSector SectorOf(Image::Fill method, int origin, bool clockwise, float amount) {
  constexpr Vector2 kCorners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
  constexpr Vector2 kEdges[] = {{0.5f, 0}, {0, 0.5f}, {0.5f, 1}, {1, 0.5f}};
  const float turn = clockwise ? -1 : 1;
  // Wraps other origins into 0 to 3; the unsigned conversion makes -1 come out as 3.
  const auto index = static_cast<std::size_t>(origin) % 4;
  const auto at = static_cast<float>(index);
  if (method == Image::Fill::Radial90) {
    const float first = -90 * at;  // the angle at which the corner's quadrant begins, counter-clockwise
    // A clockwise fill starts at the other end of the quadrant. At the top left, the quadrant
    // spans -90 to 0, so clockwise begins at 0 and sweeps down.
    return {{1, 1}, kCorners[index], clockwise ? first + 90 : first, turn * 90 * amount};
  }
  if (method == Image::Fill::Radial180) {
    const float first = -90 * at;
    return {index % 2 == 0 ? Vector2{2, 1} : Vector2{1, 2}, kEdges[index], clockwise ? first + 180 : first,
            turn * 180 * amount};
  }
  // Origin 0 begins at -90, the bottom, and each further origin is a quarter turn
  // counter-clockwise.
  return {{1, 1}, {0.5f, 0.5f}, -90 + 90 * at, turn * 360 * amount};
}

}  // namespace

void Image::SetSprite(std::shared_ptr<const Sprite> sprite) {
  // Setting the same sprite again costs neither a new mesh nor a layout.
  if (_sprite.Get() == sprite) return;
  _sprite = std::move(sprite);
  MarkDirty();
  MarkForLayout(Owner());
}

void Image::SetOverrideSprite(std::shared_ptr<const Sprite> sprite) {
  if (_override == sprite) return;
  _override = std::move(sprite);
  MarkDirty();
}

void Image::ClampFill() {
  // Runs after FillAmount changes, so a value such as 1.5 is stored as 1 before Draw reads it.
  FillAmount.Edit() = Clamp01(FillAmount);
  MarkDirty();
}

float Image::UnitsPerPixel() const {
  const auto* scaler = Owner().GetInParents<CanvasScaler>();
  const float reference = scaler ? *scaler->ReferencePixelsPerUnit : 100;
  // A sprite with 50 pixels per unit and the reference of 100 gets 2 canvas units per pixel.
  return ShownSprite() ? reference / ShownSprite()->PixelsPerUnit : 1;
}

Vector2 Image::NativeSize() const { return ShownSprite() ? ShownSprite()->Area.Size() * UnitsPerPixel() : Vector2{}; }

void Image::SetNativeSize() {
  if (!ShownSprite()) return;
  // With both anchors at one point, the size delta is the size itself.
  Rect().SetAnchorMax(Rect().AnchorMin());
  Rect().SetSizeDelta(NativeSize());
}

float Image::PreferredSize(Axis axis) const {
  if (!ShownSprite()) return 0;
  Vector2 size = NativeSize();
  // The inside can stretch or repeat, so only the borders need room: 10 pixels left and 10 right
  // ask for a width of 20 at one unit per pixel.
  if (DrawType == Type::Sliced || DrawType == Type::Tiled) {
    const Vector4& border = ShownSprite()->Border;
    size = Vector2{border.X + border.Z, border.Y + border.W} * UnitsPerPixel();
  }
  return axis == Axis::Horizontal ? size.X : size.Y;
}

std::shared_ptr<Texture> Image::MainTexture() const { return ShownSprite() ? ShownSprite()->From : nullptr; }
std::shared_ptr<Texture> Image::AlphaTexture() const { return ShownSprite() ? ShownSprite()->Alpha : nullptr; }
const std::shared_ptr<Material>& Image::DefaultMaterial() const {
  // A sprite whose alpha is in a separate texture needs a material that reads both.
  return AlphaTexture() ? Material::ForSplitAlpha() : Graphic::DefaultMaterial();
}

void Image::Draw(VertexBuffer& mesh) {
  const Color32 tint = *Tint;
  const std::shared_ptr<const Sprite>& sprite = ShownSprite();
  if (sprite && !sprite->From) return;  // its sheet has not arrived yet
  Rectangle area = Rect().LocalRectangle();
  const bool isWhole = DrawType == Type::Simple || DrawType == Type::Filled;
  if (sprite && PreserveAspect && isWhole) area = Fit(area, sprite->Area.Size(), Rect().Pivot());
  const Vector4 uv = sprite ? sprite->OuterUv() : Vector4{0, 0, 1, 1};

  if (!isWhole && sprite) {
    // The lower bound prevents a division by zero. A multiplier of 2 halves the borders and tiles.
    const float unit = UnitsPerPixel() / std::max(0.01f, *PixelsPerUnitMultiplier);
    const Vector4& border = sprite->Border;
    PictureFrame frame{
        area, {border.X * unit, border.Y * unit, border.Z * unit, border.W * unit}, uv, sprite->InnerUv()};
    frame.FillsCenter = FillCenter;
    if (DrawType == Type::Tiled) {
      // One tile is the sprite without its borders, in canvas units.
      frame.TileSize = (sprite->Area.Size() - Vector2{border.X + border.Z, border.Y + border.W}) * unit;
    }
    return AddFrame(mesh, frame, tint);
  }
  // Also reached by Sliced and Tiled images without a sprite, which become plain rectangles.
  if (DrawType != Type::Filled || FillAmount >= 1) return AddPatch(mesh, area, uv, tint);
  if (FillAmount <= 0) return;
  if (FillMethod == Fill::Horizontal || FillMethod == Fill::Vertical) {
    const bool isHorizontal = FillMethod == Fill::Horizontal;
    // Filling 0.25 from origin 1 covers 0.75 to 1, the right or top quarter.
    const float first = FillOrigin == 1 ? 1 - FillAmount : 0;
    const float last = FillOrigin == 1 ? 1 : *FillAmount;
    const Vector4 part = isHorizontal ? Vector4{first, 0, last, 1} : Vector4{0, first, 1, last};
    // Position and texture coordinates are cut by the same fractions, so the picture is cropped
    // and not squeezed.
    return AddPatch(
        mesh,
        {area.X + area.Width * part.X, area.Y + area.Height * part.Y, area.Width * (part.Z - part.X),
         area.Height * (part.W - part.Y)},
        {Lerp(uv.X, uv.Z, part.X), Lerp(uv.Y, uv.W, part.Y), Lerp(uv.X, uv.Z, part.Z), Lerp(uv.Y, uv.W, part.W)}, tint);
  }
  AddSector(mesh, area, uv, tint, SectorOf(FillMethod, FillOrigin, FillClockwise, FillAmount));
}

void RawImage::SetTexture(std::shared_ptr<Texture> texture) {
  _texture = std::move(texture);
  MarkDirty();
}

void RawImage::SetNativeSize() {
  if (!GetTexture()) return;
  Rect().SetAnchorMax(Rect().AnchorMin());
  const Vector2 pixels{static_cast<float>(GetTexture()->Width()), static_cast<float>(GetTexture()->Height())};
  // Counts only the visible part: a texture 256 pixels wide with a UvRect width of 0.5 becomes 128
  // wide.
  Rect().SetSizeDelta(pixels * UvRect->Size());
}

void RawImage::Draw(VertexBuffer& mesh) {
  // AddPatch takes the texture coordinates as two corners, not as a corner and a size.
  AddPatch(mesh, Rect().LocalRectangle(), {UvRect->X, UvRect->Y, UvRect->XMax(), UvRect->YMax()}, *Tint);
}

}  // namespace qs
