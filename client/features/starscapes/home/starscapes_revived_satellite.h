#pragma once

#include "engine/motion/animator.h"
#include "engine/scene/fields.h"

namespace qs::starscapes {

// The satellite that leads to a past constellation. It shows neither state until one is set or its intro plays.
class StarscapesRevivedSatellite final : public Component {
 public:
  void SetSatelliteState(bool isComplete) {
    _animator->SetBool("Available", !isComplete);
    _animator->SetBool("Completed", isComplete);
  }
  void PlayIntroAnimation() { _animator->SetBool("Intro", true); }

 private:
  Ref<Animator> _animator{"_animator"};
};

}  // namespace qs::starscapes
