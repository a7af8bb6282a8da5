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

// Shrinks its object so that all children that are shown find room. Whoever changes them calls AdjustScale.
class ScaleByChildren final : public Component {
 public:
  Setting<float> MaxSize{"_maxSize", 1000};
  Setting<float> TargetChildSize{"_targetChildSize", 230};
  Setting<bool> ClampScale{"_clampScale"};  // never grows it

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
