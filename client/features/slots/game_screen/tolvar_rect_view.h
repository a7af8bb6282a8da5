#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::slots {

// Lays a copy of a native game's bottom bar and its button over the game, for a tutorial to point at.
class TolvarRectView final : public Component {
 public:
  Ref<RectTransform> FullRect{"FullRect"};
  Ref<RectTransform> BottomBar{"BottomBar"};
  Ref<RectTransform> TolvarButton{"TolvarButton"};
  Setting<float> WidthDifference{"_widthDifference"};

  // Call it once: it scales the sizes that the template has set. `gameRect` is in screen pixels from the top left.
  void Initialize(const Rectangle& gameRect);
};

}  // namespace qs::slots
