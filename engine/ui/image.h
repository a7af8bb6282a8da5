#pragma once

#include "engine/assets/asset_field.h"
#include "engine/graphics/graphic.h"
#include "engine/graphics/sprite.h"
#include "engine/scene/property.h"
#include "engine/ui/layout.h"

namespace qs {

// Shows a sprite, or a plain rectangle if it has no sprite.
class Image : public Graphic, public ILayoutElement {
 public:
  enum class Type {
    Simple,
    Sliced,  // the sprite's border keeps its size
    Tiled,   // like Sliced, but the inside is repeated instead of stretched
    Filled,  // only FillAmount of it is seen
  };
  enum class Fill { Horizontal, Vertical, Radial90, Radial180, Radial360 };

  Property<Type> DrawType{"DrawType", Type::Simple, this, &Image::MarkDirty};
  Property<bool> PreserveAspect{"PreserveAspect", false, this, &Image::MarkDirty};
  Property<bool> FillCenter{"FillCenter", true, this, &Image::MarkDirty};  // only for Sliced and Tiled
  Property<float> PixelsPerUnitMultiplier{"PixelsPerUnitMultiplier", 1, this, &Image::MarkDirty};

  Property<float> FillAmount{"FillAmount", 1, this, &Image::ClampFill};  // 0 to 1
  Property<Fill> FillMethod{"FillMethod", Fill::Radial360, this, &Image::MarkDirty};
  // Where the fill begins. Horizontal: left, right. Vertical: bottom, top. Radial90: the corners, clockwise from the
  // bottom left. Radial180: bottom, left, top, right. Radial360: bottom, right, top, left.
  Property<int> FillOrigin{"FillOrigin", 0, this, &Image::MarkDirty};
  Property<bool> FillClockwise{"FillClockwise", true, this, &Image::MarkDirty};

  const std::shared_ptr<const Sprite>& GetSprite() const { return _sprite; }
  void SetSprite(std::shared_ptr<const Sprite> sprite);
  // Shown in place of the image's own sprite, until it is set to null.
  const std::shared_ptr<const Sprite>& GetOverrideSprite() const { return _override; }
  void SetOverrideSprite(std::shared_ptr<const Sprite> sprite);
  const std::shared_ptr<const Sprite>& ShownSprite() const { return _override ? _override : GetSprite(); }

  // The sprite's size in canvas units.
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
  // The visible part, in texture coordinates. Outside 0 to 1, the texture's own setting decides whether it repeats.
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
