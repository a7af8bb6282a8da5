/*
 * Builds the blocker from a stretched child with a graphic that draws nothing, and leaves its
 * activation to the caller.
 */
#include "client/gui/views/impl/invisible_blocker.h"

#include "client/gui/views/non_drawing_graphics.h"
#include "engine/scene/game_object.h"

namespace qs::views {

GameObject& AddInvisibleBlocker(GameObject& layer) {
  constexpr float kOverhang = 0.1f;
  GameObject& blocker = layer.AddChild("InvisibleBlocker");
  blocker.SetActive(false);
  blocker.Rect().Stretch();
  // The anchors run from -0.1 to 1.1, 1.2 times the layer's extent.
  blocker.Rect().SetAnchors({-kOverhang, -kOverhang}, {1 + kOverhang, 1 + kOverhang});
  blocker.Add<NonDrawingGraphics>();
  return blocker;
}

}  // namespace qs::views
