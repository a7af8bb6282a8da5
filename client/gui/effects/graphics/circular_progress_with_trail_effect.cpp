/*
 * Keeps a target and a shown value, and runs a tween that carries the shown value to the target.
 * Each step of the tween goes through Show, which stores the value and redraws the images, the
 * sparks, the optional text and the trail from it. Completing the tween runs StopEffects, so a run
 * cut short by a new target or by disabling still ends on its own target.
 */
#include "client/gui/effects/graphics/circular_progress_with_trail_effect.h"

#include "client/core/utils/animator_property.h"
#include "client/core/utils/percentage_utils.h"
#include "engine/motion/value_tween.h"

template class qs::KnownComponent<qs::effects::CircularProgressWithTrailEffect>;

namespace qs::effects {
namespace {

const utils::AnimatorProperty kGenerateParticles = "GenerateParticles";

}  // namespace

void CircularProgressWithTrailEffect::OnCreated() {
  FillImage->FillAmount = 0;
  TrailImage->FillAmount = 0;
  MainSparksRectTransform->SetLocalEuler({});
}

void CircularProgressWithTrailEffect::SetProgress(float progress) {
  // Complete the old tween before the target changes: its completion shows the target.
  _activeTween.Complete();
  StopEffects();
  // Must be taken before _progress changes, because it sets the duration: going from 0.25 to 0.75
  // with an AnimationTotalLength of 1 takes 0.5 seconds.
  _deltaProgress = Clamp01(progress) - _progress;
  _progress = Clamp01(progress);
  StartEffects();
}

void CircularProgressWithTrailEffect::SetProgress(float progress, bool skipAnimation) {
  if (!skipAnimation) return SetProgress(progress);
  _progress = _currentProgress = progress;
  FillImage->FillAmount = progress;
}

void CircularProgressWithTrailEffect::StartEffects() {
  _activeTween.Complete();
  TrailImage->FillAmount = 0;
  if (!ProgressAnimator->GetBool(kGenerateParticles)) ProgressAnimator->SetBool(kGenerateParticles, true);
  _activeTween = TweenTo([this] { return _currentProgress; }, {this, &CircularProgressWithTrailEffect::Show}, _progress,
                         AnimationTotalLength * std::abs(_deltaProgress))
                     .OnComplete({this, &CircularProgressWithTrailEffect::StopEffects});
}

void CircularProgressWithTrailEffect::StopEffects() {
  Show(_progress);
  // Disabling the component also leads here, through the completed tween, so the owner may be
  // inactive by now; the animator is then left alone.
  if (Owner().IsActive() && ProgressAnimator->GetBool(kGenerateParticles)) {
    ProgressAnimator->SetBool(kGenerateParticles, false);
  }
}

void CircularProgressWithTrailEffect::Show(float progress) {
  _currentProgress = progress;
  UpdateMainEffects();
}

void CircularProgressWithTrailEffect::UpdateMainEffects() {
  FillImage->FillAmount = _currentProgress;
  TrailImage->FillAmount = _currentProgress;
  // The angle is a share of a full turn: progress 0.25 gives -90 degrees around Z.
  MainSparksRectTransform->SetLocalEuler({0, 0, _currentProgress * -360});
  if (Percentage) Percentage->SetText(utils::FloatExtensions::AsPercentage(_currentProgress));
  TrailPath->OriginTime = *TrailImage->FillAmount;
}

}  // namespace qs::effects
