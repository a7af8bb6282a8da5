#pragma once

#include "engine/scene/game_object.h"

namespace qs {

// Layout runs once a frame, after all updates, for the objects marked by then. On each axis the elements first report
// the size they need, from the leaves up, and are then positioned, from the root down. Width comes before height,
// because a text's height depends on its width.

// A component that reports the size its object needs. A negative size means "not specified".
class ILayoutElement {
 public:
  virtual ~ILayoutElement() = default;
  virtual void CalculateLayoutInput(Axis axis) {}
  virtual float MinSize(Axis axis) const { return -1; }
  virtual float PreferredSize(Axis axis) const { return -1; }
  virtual float FlexibleSize(Axis axis) const { return -1; }  // the share of what is left over
  // The highest priority that specifies a size wins; among equal priorities the largest size wins.
  virtual int LayoutPriority() const { return 0; }
};

// A component that sets sizes and positions.
class ILayoutController {
 public:
  virtual ~ILayoutController() = default;
  virtual void SetLayout(Axis axis) = 0;
};
class ILayoutGroup : public virtual ILayoutController {};           // controls its children
class ILayoutSelfController : public virtual ILayoutController {};  // controls its own object

// Keeps its object out of the parent's layout.
class ILayoutIgnorer {
 public:
  virtual ~ILayoutIgnorer() = default;
  virtual bool IgnoresLayout() const = 0;
};

// The size that the object's live components report; 0 if none reports one.
float MinSize(const GameObject& object, Axis axis);
float PreferredSize(const GameObject& object, Axis axis);  // never below the minimum
float FlexibleSize(const GameObject& object, Axis axis);

// Schedules the object, and the layout groups that contain it, for this frame's layout.
void MarkForLayout(GameObject& object);

// Lays out the object and what is below it at once.
void RebuildLayout(GameObject& object);

// Fits every canvas to the screen and does all layout that is due.
void ForceUpdateCanvases();

}  // namespace qs
