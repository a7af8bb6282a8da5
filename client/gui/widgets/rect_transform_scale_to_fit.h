#pragma once

#include "engine/scene/fields.h"

namespace qs::widgets {

// Scales a rectangle until it fits another one, or covers it.
class RectTransformScaleToFit final : public Component {
 public:
  enum class Dimension { Width, Height, FitInParent, Cover };

  Setting<bool> UpdateEveryFrame{"_updateEveryFrame"};
  Setting<Dimension> FittedDimension{"_dimension"};
  Ref<RectTransform> ContainerRect{"_containerRect", Presence::Optional};
  Ref<RectTransform> ContentRect{"_contentRect", Presence::Optional};  // null: this object; else this is the container
  Setting<bool> ScaleToParent{"ScaleToParent"};                        // takes the parent as the container
  Setting<bool> ScaleChild{"ScaleChild"};                              // takes the first child as the content

 private:
  void OnEnabled() override { Fit(); }
  void OnUpdate(float) override {
    if (UpdateEveryFrame) Fit();
  }
  void Fit();
  void FindRects();
  bool ComparesWidths(Vector2 content, Vector2 container) const;

  bool _hasFoundChild = false;
  bool _hasFoundParent = false;
};

}  // namespace qs::widgets
