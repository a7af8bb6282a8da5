/*
 * Fits objects to their children or options. The grid and scale adapters calculate once when
 * enabled and again on request, while the drop-down copies the size of its options on every
 * update.
 */
#include "client/gui/widgets/size_adapters.h"

#include <algorithm>

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::widgets::GridLayoutGroupSizeAdjuster>;
template class qs::KnownComponent<qs::widgets::ScaleByChildren>;
template class qs::KnownComponent<qs::widgets::ScaleDropDown>;

namespace qs::widgets {

void GridLayoutGroupSizeAdjuster::AdjustColumnCount() {
  Grid->Fixed = GridLayoutGroup::Constraint::FixedColumnCount;
  Grid->FixedCount = Owner().ChildCount() >= 7 ? 4 : 3;
}

void ScaleByChildren::AdjustScale() {
  const auto& children = Owner().Children();
  const auto count = std::ranges::count_if(children, [](const auto& each) { return each->IsActive(); });
  // Without this check the division below would be by zero. The scale stays as it was.
  if (count == 0) return;  // no visible children
  // With the default settings, 5 active children give 1000 / 5 / 230, about 0.87. With 4 it is
  // about 1.09, which ClampScale holds to 1.
  const float scale = MaxSize / static_cast<float>(count) / TargetChildSize;
  const float allowed = ClampScale ? Clamp01(scale) : scale;
  Rect().SetLocalScale({allowed, allowed, 1});
}

void ScaleDropDown::OnUpdate(float) {
  if (!OptionsContainer) return;
  const Vector2 size = OptionsContainer->Size();
  Rect().SetSize(Axis::Horizontal, size.X);
  Rect().SetSize(Axis::Vertical, size.Y);
}

}  // namespace qs::widgets
