#pragma once

#include <vector>

#include "client/gui/widgets/base_container_item.h"
#include "client/gui/widgets/fast_scroll_rect.h"
#include "engine/motion/curve.h"
#include "engine/scene/fields.h"

namespace qs::inbox {

// A scrolling column that is bent: an item's horizontal position depends on its height on the screen.
class CurveScrollContainer final : public Component {
 public:
  using Items = std::vector<Handle<widgets::BaseContainerItem>>;

  Ref<RectTransform> Viewport{"_viewportTransform"};
  Ref<RectTransform> Content{"_contentTransform"};
  Setting<Curve> SwipeCurve{"_swipeCurve"};  // by the height as a fraction of the viewport
  Setting<float> CurveMultiplier{"_curveMultiplier"};
  Setting<float> TopOffset{"_topOffset"};
  Setting<int> ScrollLimit{"_scrollLimit", 4};  // how many items fill the viewport
  Ref<widgets::FastScrollRect> Scroll{"_scrollRect"};
  Setting<bool> IsInDebugMode{"_isInDebugMode"};  // follows changes to the curve

  void Initialize(Items items);
  // Scrolls so that the item is visible, if the column is longer than the viewport.
  void SetItemFocus(int index);

  void OnCreated() override { _viewportHeight = Viewport->Size().Y; }
  void OnLateUpdate() override;

 private:
  void Bend();

  Items _items;
  float _viewportHeight = 0;
  float _bentAt = 0;
};

}  // namespace qs::inbox
