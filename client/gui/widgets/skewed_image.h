#pragma once

#include "engine/ui/image.h"

namespace qs::widgets {

// An image that leans to one side. Each vertex moves by a fraction of the skew that grows with its position along the
// other axis.
class SkewedImage final : public Image {
 public:
  Property<Vector2> SkewVector{"skewVector", {}, this, &SkewedImage::MarkDirty};  // degrees
  // The half beyond the pivot leans the other way, which makes a taper.
  Property<bool> MirrorDisplacement{"mirrorDisplacement", false, this, &SkewedImage::MarkDirty};
  Property<bool> Invert{"invert", false, this, &SkewedImage::MarkDirty};  // measures from the top right
  // Only one half moves; InvertClamp selects the other half.
  Property<bool> Clamp{"clamp", false, this, &SkewedImage::MarkDirty};
  Property<bool> InvertClamp{"invertClamp", false, this, &SkewedImage::MarkDirty};

  void Draw(VertexBuffer& mesh) override;

 private:
  // The fraction of the skew that applies to a vertex along each axis.
  Vector2 ShareAt(Vector2 position, const Rectangle& area) const;
};

}  // namespace qs::widgets
