/*
 * Passes clips on to the ClipPlayer and drops requests that would only repeat the last one. Both
 * Play overloads record the clip through Change, which also resets the sampled progress. Without
 * an animator, both return before they record anything.
 */
#include "client/gui/widgets/animation_clip_player.h"

#include <utility>

#include "engine/motion/animator.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::widgets::AnimationClipPlayer>;

namespace qs::widgets {

void AnimationClipPlayer::OnCreated() {
  auto* animator = Owner().Get<Animator>();
  if (!animator) return;
  _hasAnimator = true;
  // With no controller, the animator has no states of its own to play over the clips.
  animator->Controller = nullptr;
  animator->SetEnabled(true);
  animator->KeepsState = true;
}

bool AnimationClipPlayer::Change(const std::shared_ptr<const AnimationClip>& clip) {
  if (_lastAnimationClip == clip) return false;
  _lastAnimationClip = clip;
  // The reset value is no valid fraction, so the first sample of a new clip is taken even at
  // progress 0.
  _lastSampledProgress = kClearedSampleProgress;
  return true;
}

void AnimationClipPlayer::Play(std::shared_ptr<const AnimationClip> clip) {
  if (_hasAnimator && Change(clip)) _clips->Play(std::move(clip));
}

void AnimationClipPlayer::Play(std::shared_ptr<const AnimationClip> clip, float progress) {
  if (!_hasAnimator) return;
  Change(clip);
  // Stores the new progress and compares the old one. Asking for 0.5 twice with the same clip
  // samples it once.
  if (std::exchange(_lastSampledProgress, progress) != progress) _clips->Sample(std::move(clip), progress);
}

}  // namespace qs::widgets
