#pragma once

#include "engine/assets/asset_field.h"
#include "engine/graphics/graphic.h"
#include "engine/graphics/sprite.h"
#include "engine/scene/property.h"
#include "engine/ui/layout.h"

namespace qs {

// Shows a sprite; without one, a plain surface.
class Image : public Graphic, public ILayoutElement {
 public:
  enum class Type {
    Simple,
    Sliced,  // the sprite's border keeps its size
    Tiled,   // so does what is inside, which is repeated
    Filled,  // only FillAmount of it is seen
  };
  enum class Fill { Horizontal, Vertical, Radial90, Radial180, Radial360 };

  Property<Type> DrawType{"DrawType", Type::Simple, this, &Image::MarkDirty};
  Property<bool> PreserveAspect{"PreserveAspect", false, this, &Image::MarkDirty};
  Property<bool> FillCenter{"FillCenter", true, this, &Image::MarkDirty};  // of a sliced or tiled one
  Property<float> PixelsPerUnitMultiplier{"PixelsPerUnitMultiplier", 1, this, &Image::MarkDirty};

  Property<float> FillAmount{"FillAmount", 1, this, &Image::ClampFill};  // 0 to 1
  Property<Fill> FillMethod{"FillMethod", Fill::Radial360, this, &Image::MarkDirty};
  // Where it begins: left, right; bottom, top; the corners from the bottom left clockwise; the edges bottom, left, top,
  // right; and for the full circle bottom, right, top, left.
  Property<int> FillOrigin{"FillOrigin", 0, this, &Image::MarkDirty};
  Property<bool> FillClockwise{"FillClockwise", true, this, &Image::MarkDirty};

  const std::shared_ptr<const Sprite>& GetSprite() const { return _sprite; }
  void SetSprite(std::shared_ptr<const Sprite> sprite);
  // Shown in place of the own one, until none is set.
  const std::shared_ptr<const Sprite>& GetOverrideSprite() const { return _override; }
  void SetOverrideSprite(std::shared_ptr<const Sprite> sprite);
  const std::shared_ptr<const Sprite>& ShownSprite() const { return _override ? _override : GetSprite(); }

  // What the sprite measures in the canvas' units.
  Vector2 NativeSize() const;
  void SetNativeSize();

  void Draw(VertexBuffer& mesh) override;
  std::shared_ptr<Texture> MainTexture() const override;
  std::shared_ptr<Texture> AlphaTexture() const override;
  const std::shared_ptr<Material>& DefaultMaterial() const override;

  float MinSize(Axis) const override { return 0; }
  float PreferredSize(Axis axis) const override;

 private:
  void ClampFill();
  float UnitsPerPixel() const;

  Asset<const Sprite> _sprite{"Sprite", Presence::Optional};
  std::shared_ptr<const Sprite> _override;
};

// Shows a texture, or a part of it.
class RawImage : public Graphic {
 public:
  // The part that is seen: the texture's sides count as 1, and beyond them it repeats or not, as it is set.
  Property<Rectangle> UvRect{"UvRect", {0, 0, 1, 1}, this, &RawImage::MarkDirty};

  const std::shared_ptr<Texture>& GetTexture() const { return _texture; }
  void SetTexture(std::shared_ptr<Texture> texture);
  void SetNativeSize();

  void Draw(VertexBuffer& mesh) override;
  std::shared_ptr<Texture> MainTexture() const override { return _texture; }

 private:
  Asset<Texture> _texture{"Texture", Presence::Optional};
};

}  // namespace qs
