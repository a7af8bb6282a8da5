#pragma once

#include "engine/graphics/canvas_parts.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {

// Shows what is below it only inside its rectangle. Touches outside don't reach it either.
class RectMask : public Component, public IMask {
 public:
  bool ShowsOwnGraphic() const override { return true; }
};

// The same, with the graphic on its object as the frame, which may stay unseen.
class Mask : public Component, public IMask {
 public:
  Setting<bool> ShowGraphic{"ShowGraphic", true};
  bool ShowsOwnGraphic() const override { return ShowGraphic; }
};

}  // namespace qs
