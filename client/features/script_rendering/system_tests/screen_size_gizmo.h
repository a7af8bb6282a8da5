#pragma once

#include "engine/math.h"
#include "engine/scene/component.h"

namespace qs {
class Camera;
}

namespace qs::script_rendering {

// Shows where a game is drawn on the screen: its surface in green, and what the safe area has beside that in blue.
class ScreenSizeGizmo final : public Component {
 public:
  // In screen pixels, from the bottom left corner.
  static ScreenSizeGizmo& Initialize(const Rectangle& safeArea);

 private:
  void AddQuad(const Camera& camera, const char* name, const Rectangle& area, const Color& color);
};

}  // namespace qs::script_rendering
