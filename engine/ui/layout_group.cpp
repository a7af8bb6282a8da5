/*
 * Holds what layout groups share: when to ask for layout, which children take part, and where
 * content starts. Changes mark the owner; the layout run later calls SetLayout, which wraps the
 * subclass's ArrangeChildren.
 */
#include "engine/ui/layout_group.h"

namespace qs {

// A nested group is arranged together with its parent group.
void LayoutGroup::OnRectChanged() {
  const GameObject* parent = Owner().Parent();
  if (!parent || !parent->Get<ILayoutGroup>()) Mark();
}

void LayoutGroup::OnChildRectChanged() {
  // Placing children changes their rectangles, so without the flag a layout would schedule itself
  // again.
  if (!_isArranging) Mark();
}

void LayoutGroup::SetLayout(Axis axis) {
  struct Arranging {
    explicit Arranging(bool& flag) : Flag(flag) { Flag = true; }
    // Runs even if ArrangeChildren throws; a flag left set would silence later child changes.
    ~Arranging() { Flag = false; }
    bool& Flag;
  } arranging(_isArranging);
  ArrangeChildren(axis);
}

std::vector<GameObject*> LayoutGroup::ArrangedChildren() const {
  std::vector<GameObject*> arranged;
  for (const auto& child : Owner().Children()) {
    if (!child->IsActive()) continue;
    bool isIgnored = false;
    for (const ILayoutIgnorer* each : child->GetAll<ILayoutIgnorer>()) isIgnored |= each->IgnoresLayout();
    if (!isIgnored) arranged.push_back(child.get());
  }
  return arranged;
}

float LayoutGroup::StartOf(Axis axis, float contentSize) const {
  // Width 200, padding 10 on each side and content 100 leave 80; a share of 0.5 starts the content
  // at 10 + 40 = 50. Content of 220 gives -40 and starts at -10, overflowing evenly.
  const float free = SizeOf(Owner(), axis) - PaddingOf(axis) - contentSize;
  return PaddingBefore(axis) + free * ShareBefore(ChildAlignment, axis);
}

void LayoutGroup::Place(GameObject& child, Axis axis, float position, float size) {
  child.Rect().SetInset(axis == Axis::Horizontal ? Edge::Left : Edge::Top, position, size);
}

float LayoutGroup::SizeOf(const GameObject& object, Axis axis) {
  const Vector2 size = object.Rect().Size();
  return axis == Axis::Horizontal ? size.X : size.Y;
}

void LayoutGroup::Mark() { MarkForLayout(Owner()); }

}  // namespace qs
