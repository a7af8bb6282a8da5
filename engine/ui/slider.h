/*
 * Declares a control that keeps a value within adjustable bounds. A change to a bound or to the
 * rounding runs the current value through Set again, while a change of direction just redraws.
 */
#pragma once

#include "engine/scene/bound_calls.h"
#include "engine/ui/selectable.h"
#include "engine/ui/slide_direction.h"

namespace qs {

// Shows a value between a minimum and a maximum, and lets the player drag it.
class Slider : public Selectable, public IInitializePotentialDragHandler, public IDragHandler {
 public:
  Event<float> Changed;
  BoundCalls OnChanged{"OnChanged"};

  // Moving a bound can move the value, and this notifies: raising the minimum to 5 turns a value
  // of 4 into 5 and invokes Changed.
  Property<float> MinValue{"MinValue", 0, this, &Slider::Revalue};
  Property<float> MaxValue{"MaxValue", 1, this, &Slider::Revalue};
  Property<bool> WholeNumbers{"WholeNumbers", false, this, &Slider::Revalue};
  Property<SlideDirection> Direction{"Direction", SlideDirection::LeftToRight, this, &Slider::ShowValue};
  Ref<RectTransform> FillRect{"FillRect", Presence::Optional};      // reaches up to the value
  Ref<RectTransform> HandleRect{"HandleRect", Presence::Optional};  // positioned at the value

  float Value() const { return _value; }
  void SetValue(float value) { Set(value, true); }
  void SetValueSilently(float value) { Set(value, false); }
  float NormalizedValue() const;  // 0 to 1
  // A share of 0.3 between 0 and 10 gives 3, which Set may still round.
  void SetNormalizedValue(float share) { SetValue(Lerp(MinValue, MaxValue, share)); }

  void OnEnabled() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnInitializePotentialDrag(PointerEvent& event) override { event.UsesDragThreshold = false; }
  void OnDrag(PointerEvent& event) override;

 private:
  void Set(float value, bool notify);
  void Revalue() { SetValue(_value); }
  void ShowValue();
  void Follow(const PointerEvent& event);

  // A change here redraws the parts; the events are sent by Set.
  Property<float> _value{"Value", 0, this, &Slider::ShowValue};
};

}  // namespace qs
