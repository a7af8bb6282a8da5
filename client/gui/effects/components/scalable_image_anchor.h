#pragma once

#include "engine/scene/operation.h"
#include "engine/ui/image.h"

namespace qs::effects {

// Grows an image by its sprite's border, so that the border lies outside the original rectangle.
class ScalableImageAnchor final : public Component {
 public:
  Setting<Vector2> InsetMin{"InsetMin"};
  Setting<Vector2> InsetMax{"InsetMax"};

  // Grows the image from its original size, or returns it to that size if `reset` is set.
  void Rescale(bool reset);
  // Restores the original offsets of a grown image; otherwise remembers the current ones as the original.
  void ResetScale();

 private:
  Sibling<Image> _image;
  Setting<bool> _isRescaled{"_isRescaled"};
  Setting<Vector2> _originalOffsetMin{"_originalOffsetMin"};
  Setting<Vector2> _originalOffsetMax{"_originalOffsetMax"};
  Operation _rescale{"Rescale", &ScalableImageAnchor::Rescale};
  Operation _resetScale{"ResetScale", &ScalableImageAnchor::ResetScale};
};

}  // namespace qs::effects
