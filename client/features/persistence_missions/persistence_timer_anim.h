#pragma once

#include "client/gui/widgets/verbose_timer.h"
#include "engine/scene/fields.h"

namespace qs::persistence_missions {

// Shows a countdown while both the code and the template's animation want it.
class PersistenceTimerAnim final : public Component {
 public:
  Ref<GameObject> TimerContainer{"TimerContainer"};
  Setting<bool> TimerSetOn{"TimerSetOn", true};
  Setting<bool> TimerAnimOn{"TimerAnimOn"};  // set by the animation

  // Shows the time in a mission's last hour.
  void SetTime(TimeSpan timeLeft, bool shouldHide, widgets::VerboseTimer& text);

 private:
  void OnLateUpdate() override;  // after the animation
};

}  // namespace qs::persistence_missions
