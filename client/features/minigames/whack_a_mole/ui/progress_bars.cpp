/*
 * Moves a bar to its target at a steady speed, and joins several such bars into a milestone that
 * fills step by step. AddProgress gives the next segment its target, the segment's OnUpdate gets
 * there and raises TargetReached, and this lets the milestone take another step and refreshes its
 * button.
 */
#include "client/features/minigames/whack_a_mole/ui/progress_bars.h"

#include <algorithm>
#include <cmath>

#include "base/format.h"
#include "engine/scene/game_object.h"

namespace qs::whack_a_mole {

void SmoothProgressBar::SetRange(float min, float max) {
  if (!Bar) return;
  Bar->MinValue = min;
  Bar->MaxValue = max;
}

void SmoothProgressBar::SetValue(float value) {
  _value = _target = value;
  Redraw();
}

void SmoothProgressBar::OnUpdate(float seconds) {
  if (std::abs(_target - _value) <= Threshold) return;
  const float step = SmoothStep * seconds;
  // With the default step of 20, a frame of 0.01 seconds moves the value by 0.2, so it goes from 0
  // to 1 in five frames. The bounds keep a long frame from overshooting.
  _value = _value < _target ? std::min(_value + step, _target) : std::max(_value - step, _target);
  const bool isThere = std::abs(_target - _value) <= Threshold;
  // Closes the last gap, so the next frame returns early and the event comes once for a target.
  if (isThere) _value = _target;
  Redraw();
  if (isThere) TargetReached();
}

void SmoothProgressBar::Redraw() {
  if (Bar) Bar->SetValue(_value);
  if (Label) Label->SetText(Format("{0}{1}{2}", *LabelPrefix, _value, *LabelPostfix));
  if (CompletedImage && Bar) CompletedImage->Owner().SetActive(Bar->NormalizedValue() >= 0.95f);
}

void MilestoneMultiProgressBar::OnCreated() {
  for (const auto& each : Segments) {
    each->TargetReached += {this, [this] {
                              _isFilling = false;
                              ShowButton(true);
                            }};
  }
}

void MilestoneMultiProgressBar::Show(RewardType item, int progress) {
  if (const RewardAssetData* assets = Assets->Find(item)) RewardIcon->SetSprite(assets->Icon);
  const int segments = static_cast<int>(Segments.size());
  // A count out of range is shown as none: with three segments, 4 gives an empty row.
  _progress = progress >= 0 && progress <= segments ? progress : 0;
  _isFilling = false;
  for (int i = 0; i < segments; ++i) Segments[i]->SetValue(i < _progress ? 1 : 0);
  ShowButton(false);
}

void MilestoneMultiProgressBar::AddProgress() {
  // A call during a fill is dropped, not queued. The count below already includes the segment that
  // begins to fill, so ShowButton finds the right number when it is done.
  if (_isFilling || _progress == static_cast<int>(Segments.size())) return;
  _isFilling = true;
  Segments[_progress++]->SetTarget(1);
}

void MilestoneMultiProgressBar::ShowButton(bool bounces) {
  const bool isFull = _progress == static_cast<int>(Segments.size());
  RewardButton->Interactable = isFull;
  if (isFull) {
    RewardAnimator->SetTrigger("Highlighted");
  } else if (bounces) {
    RewardAnimator->SetTrigger("Bounce");
  }
}

}  // namespace qs::whack_a_mole
