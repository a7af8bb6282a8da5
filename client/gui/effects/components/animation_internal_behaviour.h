#pragma once

#include <string>
#include <vector>

#include "engine/motion/animator.h"
#include "engine/scene/operation.h"

namespace qs::effects {

// Lets animation events play states on other animators. It does so at the end of the frame, when none is being updated.
class AnimationInternalBehaviour final : public Component {
 public:
  RefList<Animator> Animators{"Animators"};

  // Takes an animator's index and a state's name: "1,FadeIn". Blanks after the comma belong to the name. Throws
  // FormatException for any other text.
  void PlayAnimation(const std::string& indexAndState);
  bool IsPlaying() const;

 private:
  struct QueuedAnimation {
    int AnimatorIndex;
    std::string AnimatorStateName;
  };

  Routine PlayQueued();

  Operation _playAnimation{"PlayAnimation", &AnimationInternalBehaviour::PlayAnimation};
  std::vector<QueuedAnimation> _queuedAnimations;
  RoutineHandle _pass;
};

}  // namespace qs::effects
