#pragma once

#include "engine/motion/clip_player.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// Shows clips on its object in place of the states of the animator there: in time, or as they are after a share of
// their length. Without an animator it does nothing.
class AnimationClipPlayer final : public Component {
 public:
  void OnCreated() override;

  // One that plays, or has played last, isn't begun again.
  void Play(std::shared_ptr<const AnimationClip> clip);
  void Play(std::shared_ptr<const AnimationClip> clip, float progress);
  // From now on any clip is a new one.
  void Clear() { _lastAnimationClip = nullptr; }

 private:
  static constexpr float kClearedSampleProgress = -1;

  // False when it is the same as before.
  bool Change(const std::shared_ptr<const AnimationClip>& clip);

  Sibling<ClipPlayer> _clips;
  std::shared_ptr<const AnimationClip> _lastAnimationClip;
  float _lastSampledProgress = kClearedSampleProgress;
  bool _hasAnimator = false;
};

}  // namespace qs::widgets
