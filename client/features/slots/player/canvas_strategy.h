#pragma once

#include "engine/math.h"

namespace qs::slots {

// Where a game draws, in screen pixels from the top left corner.
struct GameCanvas {
  Rectangle InternalRenderingRect;
  Rectangle VisibleRenderingRect;
};

class ISlotCanvasStrategy {
 public:
  virtual ~ISlotCanvasStrategy() = default;
  virtual GameCanvas GetCanvas() const = 0;
};

// Chooses the canvas by the game's orientation.
class ISlotDeviceCanvasStrategy {
 public:
  virtual ~ISlotDeviceCanvasStrategy() = default;
  virtual GameCanvas GetCanvas(bool isLandscape, bool decoupledBottomBar) const = 0;
};

}  // namespace qs::slots
