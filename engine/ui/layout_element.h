/*
 * Feeds stored sizes into layout as one more element of its object. A changed property, enabling
 * and disabling all mark the object, and the next layout reads the values through the size
 * functions.
 */
#pragma once

#include "engine/scene/property.h"
#include "engine/ui/layout.h"

namespace qs {

// Overrides the size that its object reports to a layout. A negative size leaves it to the other components.
class LayoutElement : public Component, public ILayoutElement, public ILayoutIgnorer {
 public:
  // Layout groups leave the object out of their children while this is set.
  Property<bool> IgnoreLayout{"IgnoreLayout", false, this, &LayoutElement::Mark};
  Property<float> MinWidth{"MinWidth", -1, this, &LayoutElement::Mark};
  Property<float> MinHeight{"MinHeight", -1, this, &LayoutElement::Mark};
  Property<float> PreferredWidth{"PreferredWidth", -1, this, &LayoutElement::Mark};
  Property<float> PreferredHeight{"PreferredHeight", -1, this, &LayoutElement::Mark};
  Property<float> FlexibleWidth{"FlexibleWidth", -1, this, &LayoutElement::Mark};
  Property<float> FlexibleHeight{"FlexibleHeight", -1, this, &LayoutElement::Mark};
  // One above the interface's default of 0, so a PreferredWidth of 120 here beats 200 reported at
  // priority 0, while -1 lets the 200 stand.
  Property<int> Priority{"Priority", 1, this, &LayoutElement::Mark};

  float MinSize(Axis axis) const override { return axis == Axis::Horizontal ? MinWidth : MinHeight; }
  float PreferredSize(Axis axis) const override { return axis == Axis::Horizontal ? PreferredWidth : PreferredHeight; }
  float FlexibleSize(Axis axis) const override { return axis == Axis::Horizontal ? FlexibleWidth : FlexibleHeight; }
  int LayoutPriority() const override { return Priority; }
  bool IgnoresLayout() const override { return IgnoreLayout; }

  void OnEnabled() override { Mark(); }
  // The sizes of the other components apply again, so the layout must be redone.
  void OnDisabled() override { Mark(); }

 private:
  void Mark() { MarkForLayout(Owner()); }
};

}  // namespace qs
