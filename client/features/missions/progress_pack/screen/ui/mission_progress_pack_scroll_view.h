#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/scroll_view.h"

namespace qs::missions {

// Scrolls the pack's objectives to the one that matters most, and shows at which edges there are more.
class MissionProgressPackScrollView final : public Component {
 public:
  static constexpr float MinRightmostNormalisedPosition = 0.95f;
  static constexpr float MinLeftmostNormalisedPosition = 0.05f;

  Ref<ScrollView> ScrollArea{"_scrollRect"};
  Ref<RectTransform> Content{"_content"};
  Ref<GameObject> LeftEdge{"_leftEdgeIndicator"};
  Ref<GameObject> RightEdge{"_rightEdgeIndicator"};
  Setting<int> MaxItemCountWithoutScroll{"_maxItemCountWithoutScroll", 4};
  Setting<float> ScrollDuration{"_scrollDuration", 1};  // in seconds

  void ScrollToFirstCompletedItem(float itemWidth, int totalItemCount, int itemIndex);

 private:
  void OnLateUpdate() override;
  void OnDestroyed() override { _move.Kill(); }
  void MovePositionToItem(float fraction);
  void SetScrollEdgeIndicators();

  Tween _move;
  Vector2 _target;
  bool _isAnimating = false;
  bool _shouldAnimate = false;  // there are more items than fit
};

}  // namespace qs::missions
