/*
 * Gives each child room along one line in two passes. CalculateLayoutInput gathers what the
 * children need, adding it up along the line and taking the largest across it, and stores it with
 * SetNeeds. ArrangeChildren later turns the owner's size into positions, and along the line it
 * reads those stored totals, so the input for that axis must be calculated first. Both passes ask
 * RoomFor, which keeps their numbers in agreement.
 */
#include "engine/ui/line_layout_group.h"

#include <algorithm>

namespace qs {

template class KnownComponent<HorizontalLayoutGroup>;
template class KnownComponent<VerticalLayoutGroup>;

LayoutGroup::Room LineLayoutGroup::RoomFor(const GameObject& child, Axis axis) const {
  Room room;
  if (Controls(axis)) {
    room = {qs::MinSize(child, axis), qs::PreferredSize(child, axis), qs::FlexibleSize(child, axis)};
  } else {
    // Min equals Preferred here, so growth along the line cannot change the room of a child that
    // keeps its size.
    room.Min = room.Preferred = SizeOf(child, axis);
  }
  if (Expands(axis)) room.Flexible = std::max(room.Flexible, 1.0f);
  return room;
}

void LineLayoutGroup::CalculateLayoutInput(Axis axis) {
  const auto children = ArrangedChildren();
  Room total;
  for (const GameObject* child : children) {
    const Room room = RoomFor(*child, axis);
    if (axis == _line) {
      total.Min += room.Min;
      total.Preferred += room.Preferred;
      total.Flexible += room.Flexible;
    } else {
      total.Min = std::max(total.Min, room.Min);
      total.Preferred = std::max(total.Preferred, room.Preferred);
      total.Flexible = std::max(total.Flexible, room.Flexible);
    }
  }
  // The check for children comes first because size() - 1 would wrap around for an empty list.
  const float gaps = axis == _line && !children.empty() ? Spacing * static_cast<float>(children.size() - 1) : 0;
  total.Min += PaddingOf(axis) + gaps;
  total.Preferred = std::max(total.Min, total.Preferred + PaddingOf(axis) + gaps);
  SetNeeds(axis, total);
}

void LineLayoutGroup::ArrangeChildren(Axis axis) {
  if (axis == _line) {
    PlaceAlongLine();
  } else {
    PlaceAcrossLine(axis);
  }
}

// Children grow from their minimum to their preferred size together; what is left after that goes to the flexible ones.
void LineLayoutGroup::PlaceAlongLine() {
  const Room& total = Needs(_line);
  const float size = SizeOf(Owner(), _line);
  const float leftOver = std::max(0.0f, size - total.Preferred);
  // With Min 100, Preferred 200 and a size of 150, growth is 0.5 and each child gets halfway to
  // its preferred size. Below Min it stays 0, so children keep their minimum and run past the end.
  const float growth = total.Preferred > total.Min ? Clamp01((size - total.Min) / (total.Preferred - total.Min)) : 0;
  const float share = total.Flexible > 0 ? leftOver / total.Flexible : 0;
  float position = PaddingBefore(_line);
  if (leftOver > 0 && total.Flexible == 0) position = StartOf(_line, total.Preferred - PaddingOf(_line));

  auto children = ArrangedChildren();
  if (IsReversed) std::reverse(children.begin(), children.end());
  for (GameObject* child : children) {
    const Room needed = RoomFor(*child, _line);
    const float room = Lerp(needed.Min, needed.Preferred, growth) + needed.Flexible * share;
    PlaceIn(*child, _line, position, room);
    position += room + Spacing;
  }
}

void LineLayoutGroup::PlaceAcrossLine(Axis axis) {
  const float inner = SizeOf(Owner(), axis) - PaddingOf(axis);
  for (GameObject* child : ArrangedChildren()) {
    const Room needed = RoomFor(*child, axis);
    // The outer max keeps the upper bound from falling below Min, which std::clamp requires.
    const float most = std::max(needed.Min, needed.Flexible > 0 ? inner : needed.Preferred);
    const float room = std::clamp(inner, needed.Min, most);
    PlaceIn(*child, axis, StartOf(axis, room), room);
  }
}

void LineLayoutGroup::PlaceIn(GameObject& child, Axis axis, float position, float room) const {
  if (Controls(axis)) return Place(child, axis, position, room);
  const float size = SizeOf(child, axis);
  // In a room of 100, a child of 40 with a share of 0.5 starts 30 after the room's start.
  Place(child, axis, position + (room - size) * ShareBefore(ChildAlignment, axis), size);
}

}  // namespace qs
