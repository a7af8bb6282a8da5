#pragma once

#include "base/task.h"
#include "engine/motion/clip_player.h"

namespace qs::crm {

// A part of a popup that appears with an animation of its own.
class AnimationElement final : public Component {
 public:
  Ref<ClipPlayer> Animation{"_animation"};

  // Completes after the length of the clip.
  Task<> Play();
};

}  // namespace qs::crm
