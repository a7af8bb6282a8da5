#pragma once

#include <vector>

#include "engine/scene/property.h"
#include "engine/ui/alignment.h"
#include "engine/ui/layout.h"

namespace qs {

// The base of components that arrange their children. A subclass computes their total size in CalculateLayoutInput, and
// places them in ArrangeChildren.
class LayoutGroup : public Component, public ILayoutElement, public ILayoutGroup {
 public:
  Property<Vector4> Padding{"Padding", {}, this, &LayoutGroup::Mark};  // left, bottom, right, top
  Property<Alignment> ChildAlignment{"ChildAlignment", Alignment::UpperLeft, this, &LayoutGroup::Mark};

  float MinSize(Axis axis) const override { return Needs(axis).Min; }
  float PreferredSize(Axis axis) const override { return Needs(axis).Preferred; }
  float FlexibleSize(Axis axis) const override { return Needs(axis).Flexible; }

  void OnEnabled() override { Mark(); }
  void OnDisabled() override { Mark(); }
  void OnRectChanged() override;
  void OnChildrenChanged() override { Mark(); }
  void OnChildRectChanged() override;

  void SetLayout(Axis axis) final;

 protected:
  virtual void ArrangeChildren(Axis axis) = 0;

  struct Room {
    float Min = 0;
    float Preferred = 0;
    float Flexible = 0;
  };
  void SetNeeds(Axis axis, const Room& room) { _needs[static_cast<std::size_t>(axis)] = room; }
  const Room& Needs(Axis axis) const { return _needs[static_cast<std::size_t>(axis)]; }

  // The children that are active and not excluded from layout.
  std::vector<GameObject*> ArrangedChildren() const;

  float PaddingBefore(Axis axis) const { return axis == Axis::Horizontal ? Padding->X : Padding->W; }
  float PaddingOf(Axis axis) const {
    return axis == Axis::Horizontal ? Padding->X + Padding->Z : Padding->Y + Padding->W;
  }

  // Where content of this size begins, counted from the left or the top edge.
  float StartOf(Axis axis, float contentSize) const;

  // Puts a child `position` away from the left or the top edge.
  static void Place(GameObject& child, Axis axis, float position, float size);
  static float SizeOf(const GameObject& object, Axis axis);

  void Mark();

 private:
  Room _needs[2];
  bool _isArranging = false;
};

}  // namespace qs
