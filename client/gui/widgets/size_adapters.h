#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/grid_layout_group.h"

namespace qs::widgets {

// Gives a grid a fourth column once it has more than six children, hidden ones included.
class GridLayoutGroupSizeAdjuster final : public Component {
 public:
  Sibling<GridLayoutGroup> Grid;

  void AdjustColumnCount();

 private:
  void OnEnabled() override { AdjustColumnCount(); }
};

// Scales its object so that all active children fit. Call AdjustScale after changing the children.
class ScaleByChildren final : public Component {
 public:
  Setting<float> MaxSize{"_maxSize", 1000};
  Setting<float> TargetChildSize{"_targetChildSize", 230};
  Setting<bool> ClampScale{"_clampScale"};  // never scales above 1

  void AdjustScale();

 private:
  void OnEnabled() override { AdjustScale(); }
};

// Keeps the background of a drop-down as large as its options.
class ScaleDropDown final : public Component {
 public:
  Ref<RectTransform> OptionsContainer{"_optionsContainer", Presence::Optional};

 private:
  void OnUpdate(float seconds) override;
};

}  // namespace qs::widgets
