#pragma once

#include "engine/graphics/sorting.h"

namespace qs {

class Camera;

// Interfaces through which UI components affect how the graphics below them are drawn. Each applies while it is live.

// Everything below a canvas is drawn together, in hierarchy order. A disabled canvas hides all of it.
class ICanvas {
 public:
  virtual ~ICanvas() = default;

  // A nested canvas is drawn at its place in the parent canvas, unless it overrides the sorting.
  virtual bool OverridesSorting() const = 0;
  virtual Sorting GetSorting() const = 0;

  // The camera that renders it; only the outermost canvas is asked. Null means an overlay on top, in screen pixels.
  virtual Camera* WorldCamera() const = 0;
};

class ICanvasGroup {
 public:
  virtual ~ICanvasGroup() = default;
  virtual float Alpha() const = 0;
  virtual bool IgnoresParentGroups() const = 0;
};

// Clips its descendants to its rectangle.
class IMask {
 public:
  virtual ~IMask() = default;
  // Whether the graphic on the mask's own object is drawn too.
  virtual bool ShowsOwnGraphic() const = 0;
};

}  // namespace qs
