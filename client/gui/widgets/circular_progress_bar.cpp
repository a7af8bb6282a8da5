/*
 * Shows progress as the filled part of a ring, capped at 1. The variant with caps also turns its
 * head to the end of the filled part and switches its optional parts on or off.
 */
#include "client/gui/widgets/circular_progress_bar.h"

#include <algorithm>

template class qs::KnownComponent<qs::widgets::CircularProgressBar>;
template class qs::KnownComponent<qs::widgets::CircularProgressBarWithCaps>;

namespace qs::widgets {

void CircularProgressBar::SetProgress(float progress) {
  _progress = std::min(progress, 1.0f);
  Bar->FillAmount = _progress;
}

void CircularProgressBarWithCaps::SetProgress(float progress) {
  constexpr float kNearlyFull = 1e-6f;
  _progress = std::min(progress, 1.0f);
  if (Bar) Bar->FillAmount = _progress;
  if (CapHead && CapTail) {
    // An empty or a full ring has no open ends to cover.
    const bool hasEnds = _progress > 0 && _progress < 1;
    // A progress of 0.25 turns the head to -90 degrees.
    CapHead->Rect().SetLocalEuler({0, 0, -360 * _progress});
    CapHead->SetActive(hasEnds);
    CapTail->SetActive(hasEnds);
  }
  // The tolerance lets a sum that rounding left just below 1 count as full.
  if (FullEffect) FullEffect->SetActive(1 - _progress < kNearlyFull);
}

}  // namespace qs::widgets
