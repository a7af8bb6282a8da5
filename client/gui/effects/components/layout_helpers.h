#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/layout_element.h"

namespace qs::effects {

// Moves the object on screens that are squarer than 16:9.
class AspectRatioTransformController final : public Component {
 public:
  Setting<Vector2> Position{"Position"};

 private:
  void OnCreated() override;
};

// Keeps the anchors, the position and the size equal to those of another rectangle.
class CopyRectProperties final : public Component {
 public:
  Ref<RectTransform> ReferenceRectTransform{"ReferenceRectTransform", Presence::Optional};

 private:
  void OnEnabled() override { CopyProperties(); }
  void OnUpdate(float) override { CopyProperties(); }
  void CopyProperties();
};

// Makes a layout element as high as the unsafe area at the bottom of the screen.
class IPhoneXLayoutElementController final : public Component {
 public:
  Ref<qs::LayoutElement> LayoutElement{"LayoutElement", Presence::Optional};

 private:
  void OnCreated() override;
};

// Uses another pivot on screens with an unsafe area at the bottom.
class HoldAndSpinWidgetPivotAdjuster final : public Component {
 public:
  Setting<Vector2> Pivot{"Pivot"};

 private:
  void OnCreated() override;
};

}  // namespace qs::effects
