#pragma once

#include "engine/motion/animator.h"
#include "engine/scene/fields.h"

namespace qs::starscapes {

// Tells the player that he has enough gems for a planet.
class BadgeNotificationWidget final : public Component {
 public:
  void UpdateBadgeNotification(bool isOn) {
    _animator->Owner().SetActive(isOn);
    _animator->SetBool("IsOn", isOn);
  }

 private:
  Ref<Animator> _animator{"_badgeNotificationAnimator"};
};

}  // namespace qs::starscapes
