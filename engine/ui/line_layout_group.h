#pragma once

#include "engine/ui/layout_group.h"

namespace qs {

// Arranges its children in a row or a column.
class LineLayoutGroup : public LayoutGroup {
 public:
  Property<float> Spacing{"Spacing", 0, this, &LineLayoutGroup::Mark};
  // Whether the group sets the children's sizes, or leaves them as they are.
  Property<bool> ControlsChildWidth{"ControlsChildWidth", true, this, &LineLayoutGroup::Mark};
  Property<bool> ControlsChildHeight{"ControlsChildHeight", true, this, &LineLayoutGroup::Mark};
  // Whether the children share the room that is left over.
  Property<bool> ExpandsChildWidth{"ExpandsChildWidth", true, this, &LineLayoutGroup::Mark};
  Property<bool> ExpandsChildHeight{"ExpandsChildHeight", true, this, &LineLayoutGroup::Mark};
  Property<bool> IsReversed{"IsReversed", false, this, &LineLayoutGroup::Mark};

  void CalculateLayoutInput(Axis axis) override;

 protected:
  void ArrangeChildren(Axis axis) override;
  explicit LineLayoutGroup(Axis line) : _line(line) {}

 private:
  bool Controls(Axis axis) const { return axis == Axis::Horizontal ? ControlsChildWidth : ControlsChildHeight; }
  bool Expands(Axis axis) const { return axis == Axis::Horizontal ? ExpandsChildWidth : ExpandsChildHeight; }
  Room RoomFor(const GameObject& child, Axis axis) const;
  void PlaceAlongLine();
  void PlaceAcrossLine(Axis axis);
  void PlaceIn(GameObject& child, Axis axis, float position, float room) const;

  Axis _line;
};

class HorizontalLayoutGroup : public LineLayoutGroup {
 public:
  HorizontalLayoutGroup() : LineLayoutGroup(Axis::Horizontal) {}
};

class VerticalLayoutGroup : public LineLayoutGroup {
 public:
  VerticalLayoutGroup() : LineLayoutGroup(Axis::Vertical) {}
};

}  // namespace qs
