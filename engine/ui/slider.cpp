/*
 * Maps a pointer position to a value between two bounds and anchors the fill and the handle to
 * show it. Follow finds the share of the track, and Set limits and rounds the value before storing
 * or announcing it.
 */
#include "engine/ui/slider.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/camera.h"

namespace qs {

template class KnownComponent<Slider>;

float Slider::NormalizedValue() const {
  const float range = MaxValue - MinValue;
  return range == 0 ? 0 : Clamp01((_value - MinValue) / range);
}

void Slider::Set(float value, bool notify) {
  // MinValue is applied last, so it wins if the bounds cross.
  value = std::max(*MinValue, std::min(value, *MaxValue));
  if (WholeNumbers) value = std::nearbyint(value);
  // The same value can need a new place: 5 is halfway from 0 to 10, but a quarter of the way to
  // 20.
  if (_value == value) return ShowValue();
  _value = value;
  if (!notify) return;
  OnChanged.Invoke();
  Changed(value);
}

void Slider::ShowValue() {
  const float share = NormalizedValue();
  if (FillRect) AnchorAlong(*FillRect, Direction, 0, share);
  if (HandleRect) AnchorAlong(*HandleRect, Direction, share, share);
}

void Slider::OnEnabled() {
  Selectable::OnEnabled();
  ShowValue();
}

void Slider::OnPointerDown(PointerEvent& event) {
  Selectable::OnPointerDown(event);
  Follow(event);
}

void Slider::OnDrag(PointerEvent& event) { Follow(event); }

void Slider::Follow(const PointerEvent& event) {
  if (event.Button != PointerButton::Primary || !IsInteractable()) return;
  const RectTransform* part = HandleRect ? HandleRect.Get() : FillRect.Get();
  const RectTransform& track = part && part->Parent() ? *part->Parent() : Rect();
  const auto point = ScreenToLocal(event.PressCamera.Get(), event.Position, track);
  if (point) SetNormalizedValue(ShareAlong(track, Direction, *point));
}

}  // namespace qs
