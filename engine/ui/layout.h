#pragma once

#include "engine/scene/game_object.h"

namespace qs {

// Layout happens once a frame, after all updates, for what was marked by then. Along each axis the parts first say how
// much room they need, from the leaves up, and are then given their places, from the top down; the width comes before
// the height, so that a text knows how wide it may be when it is asked how high it is.

// A component that says how much room its object needs. A negative size is no answer.
class ILayoutElement {
 public:
  virtual ~ILayoutElement() = default;
  virtual void CalculateLayoutInput(Axis axis) {}
  virtual float MinSize(Axis axis) const { return -1; }
  virtual float PreferredSize(Axis axis) const { return -1; }
  virtual float FlexibleSize(Axis axis) const { return -1; }  // the share of what is left over
  // The highest one that answers counts; among equals the largest answer does.
  virtual int LayoutPriority() const { return 0; }
};

// A component that sets sizes and places.
class ILayoutController {
 public:
  virtual ~ILayoutController() = default;
  virtual void SetLayout(Axis axis) = 0;
};
class ILayoutGroup : public virtual ILayoutController {};           // those of its children
class ILayoutSelfController : public virtual ILayoutController {};  // its own

// Keeps its object out of the parent's layout.
class ILayoutIgnorer {
 public:
  virtual ~ILayoutIgnorer() = default;
  virtual bool IgnoresLayout() const = 0;
};

// What the object's live components answer; 0 where none does.
float MinSize(const GameObject& object, Axis axis);
float PreferredSize(const GameObject& object, Axis axis);  // never below the minimum
float FlexibleSize(const GameObject& object, Axis axis);

// Lays out the object, with all groups that it is part of, at this frame's layout.
void MarkForLayout(GameObject& object);

// Lays out the object and what is below it at once.
void RebuildLayout(GameObject& object);

// Fits every canvas to the screen and does all layout that is due.
void ForceUpdateCanvases();

}  // namespace qs
