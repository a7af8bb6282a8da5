/*
 * Lays items out in a column, sizes the content to fit, and shifts items sideways along a curve as
 * the column scrolls. Initialize divides by ScrollLimit and uses the viewport height, so OnCreated
 * must have run and the limit must not be zero.
 */
#include "client/features/inbox/screens/ui/curve_scroll_container.h"

#include <cmath>

template class qs::KnownComponent<qs::inbox::CurveScrollContainer>;

namespace qs::inbox {

void CurveScrollContainer::Initialize(Items items) {
  _items = std::move(items);
  // With a viewport of 900, a TopOffset of 100 and a limit of 4, the step is 200 and the items sit
  // at -100, -300, -500.
  const float step = (_viewportHeight - TopOffset) / static_cast<float>(*ScrollLimit);
  float y = -TopOffset;
  for (const auto& each : _items) {
    RectTransform& place = each->Transform();
    place.SetAnchoredPosition({place.AnchoredPosition().X, y});
    y -= step;
  }
  // The loop has gone one step too far. With those three items y is -700, so last is -500 and the
  // content becomes 200 + 100 + 500 = 800 high.
  const float last = y + step;
  Content->SetSize(Axis::Vertical, step + TopOffset + std::abs(last));
  Bend();
}

void CurveScrollContainer::SetItemFocus(int index) {
  const int count = static_cast<int>(_items.size());
  if (count < ScrollLimit) return;
  const float half = static_cast<float>(*ScrollLimit) * 0.5f;
  const float place = static_cast<float>(index) + 1;
  Vector2 position = Content->AnchoredPosition();
  if (half < place) {
    // Counts the items to scroll past so that the focused one is near the middle, stopping at the
    // end of the column. With 10 items and a limit of 4, index 4 gives 5 - 2 = 3, and index 9
    // gives 10 - 4 = 6.
    const float all = static_cast<float>(count);
    const float passed = place > all - half ? all - 2 * half : place - half;
    position.Y = passed * std::abs(_items.at(index)->Transform().Size().Y + TopOffset);
  }
  Scroll->FocusContent(position);
  Bend();
}

void CurveScrollContainer::Bend() {
  _bentAt = Content->AnchoredPosition().Y;
  for (const auto& each : _items) {
    if (!each) continue;
    RectTransform& place = each->Transform();
    const float y = place.AnchoredPosition().Y;
    place.SetAnchoredPosition({SwipeCurve->Evaluate((_bentAt + y) / _viewportHeight) * CurveMultiplier, y});
  }
}

void CurveScrollContainer::OnLateUpdate() {
  // Bending is skipped while the content rests.
  if (IsInDebugMode || Content->AnchoredPosition().Y != _bentAt) Bend();
}

}  // namespace qs::inbox
