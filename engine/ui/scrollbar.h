#pragma once

#include "engine/scene/bound_calls.h"
#include "engine/ui/selectable.h"
#include "engine/ui/slide_direction.h"

namespace qs {

// Shows which part of long content is visible, and lets the player drag it.
class Scrollbar : public Selectable, public IInitializePotentialDragHandler, public IDragHandler {
 public:
  Event<float> Changed;
  BoundCalls OnChanged{"OnChanged"};

  Ref<RectTransform> HandleRect{"HandleRect", Presence::Optional};
  Property<SlideDirection> Direction{"Direction", SlideDirection::LeftToRight, this, &Scrollbar::ShowValue};
  Property<float> Size{"Size", 0.2f, this, &Scrollbar::ShowValue};  // of the handle, as a share of the bar

  float Value() const { return _value; }  // 0 to 1
  void SetValue(float value);
  void SetValueSilently(float value) { _value = Clamp01(value); }

  void OnEnabled() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnInitializePotentialDrag(PointerEvent& event) override { event.UsesDragThreshold = false; }
  void OnDrag(PointerEvent& event) override;

 private:
  void ShowValue();
  void Follow(const PointerEvent& event);

  Property<float> _value{"Value", 0, this, &Scrollbar::ShowValue};
  float _grip = 0;  // the distance from the handle's centre to where it was grabbed
};

}  // namespace qs
