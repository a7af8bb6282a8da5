#pragma once

#include "engine/math.h"
#include "engine/ui/alignment.h"

namespace qs::marketing {

// The area of a web view that covers a share of the screen, in pixels from the top left corner.
inline Rectangle WebViewFrame(Vector2 screen, Alignment alignment, Vector2 share) {
  const Vector2 size = screen * share;
  return {(screen.X - size.X) * ShareBefore(alignment, Axis::Horizontal),
          (screen.Y - size.Y) * ShareBefore(alignment, Axis::Vertical), size.X, size.Y};
}

}  // namespace qs::marketing
