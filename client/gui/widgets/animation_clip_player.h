#pragma once

#include "engine/motion/clip_player.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// Plays clips on its object instead of the animator's states, or shows a clip frozen at a fraction of its length. Does
// nothing if the object has no animator.
class AnimationClipPlayer final : public Component {
 public:
  void OnCreated() override;

  // Does not restart the clip that is playing or was played last.
  void Play(std::shared_ptr<const AnimationClip> clip);
  void Play(std::shared_ptr<const AnimationClip> clip, float progress);
  // Forgets the last clip, so that Play can start it again.
  void Clear() { _lastAnimationClip = nullptr; }

 private:
  static constexpr float kClearedSampleProgress = -1;

  // Returns false if the clip is the same as the last one.
  bool Change(const std::shared_ptr<const AnimationClip>& clip);

  Sibling<ClipPlayer> _clips;
  std::shared_ptr<const AnimationClip> _lastAnimationClip;
  float _lastSampledProgress = kClearedSampleProgress;
  bool _hasAnimator = false;
};

}  // namespace qs::widgets
