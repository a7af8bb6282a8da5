#pragma once

#include "engine/graphics/canvas_parts.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {

// Clips its descendants to its rectangle, for both drawing and touches.
class RectMask : public Component, public IMask {
 public:
  bool ShowsOwnGraphic() const override { return true; }
};

// Like RectMask, but the graphic on its own object may be hidden.
class Mask : public Component, public IMask {
 public:
  Setting<bool> ShowGraphic{"ShowGraphic", true};
  bool ShowsOwnGraphic() const override { return ShowGraphic; }
};

}  // namespace qs
