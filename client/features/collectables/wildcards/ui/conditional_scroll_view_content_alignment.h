#pragma once

#include "engine/ui/scroll_view.h"

namespace qs::collectables {

// Aligns the content of a scroll view differently while all of it fits.
class ConditionalScrollViewContentAlignment final : public Component {
 public:
  Ref<ScrollView> ScrollRect{"_scrollRect"};
  Setting<Vector2> NonScrollAnchorMin{"_nonScrollAnchorMin", {0.5f, 0.5f}};
  Setting<Vector2> NonScrollAnchorMax{"_nonScrollAnchorMax", {0.5f, 0.5f}};
  Setting<Vector2> NonScrollPivot{"_nonScrollPivot", {0.5f, 0.5f}};

  bool IsInScrollMode() const;

 private:
  void OnCreated() override;
  void OnLateUpdate() override;

  Vector2 _defaultAnchorMin;
  Vector2 _defaultAnchorMax;
  Vector2 _defaultPivot;
};

}  // namespace qs::collectables
