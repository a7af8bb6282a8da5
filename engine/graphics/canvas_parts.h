#pragma once

#include "engine/graphics/sorting.h"

namespace qs {

class Camera;

// What components of the user interface tell whoever draws the graphics below them. Each counts while it is live.

// Everything below a canvas is drawn in one go, in the order of the hierarchy. A canvas that was switched off hides it.
class ICanvas {
 public:
  virtual ~ICanvas() = default;

  // A canvas inside another is drawn in its place there, unless it has a sorting of its own.
  virtual bool OverridesSorting() const = 0;
  virtual Sorting GetSorting() const = 0;

  // The camera that sees it, asked of the outermost canvas. None: it lies over everything, in pixels of the screen.
  virtual Camera* WorldCamera() const = 0;
};

class ICanvasGroup {
 public:
  virtual ~ICanvasGroup() = default;
  virtual float Alpha() const = 0;
  virtual bool IgnoresParentGroups() const = 0;
};

// Cuts off what lies below it where that leaves its rectangle.
class IMask {
 public:
  virtual ~IMask() = default;
  // Whether the graphic that gives the mask its shape is seen itself.
  virtual bool ShowsOwnGraphic() const = 0;
};

}  // namespace qs
