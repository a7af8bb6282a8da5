#pragma once

#include <string>

#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/verbose_timer.h"

namespace qs::charms {

enum class CharmTimerType { DISABLED, BOOST, COOLDOWN };

// Counts down a boost or a cooldown, next to the charm in a game.
class CharmTimerWidgetView final : public views::SubView {
 public:
  Ref<GameObject> Container{"_container"};
  Ref<widgets::VerboseTimer> CooldownTimer{"_cooldownTimer"};
  Ref<widgets::VerboseTimer> BoostTimer{"_boostTimer"};
  Ref<Text> TimerText{"_timerText"};

  void SetupTimer(CharmTimerType type);
  // Does nothing while no timer is shown.
  void UpdateTimer(TimeSpan timeLeft);
  // An empty text hides the label.
  void ShowInfo(std::string text);

 private:
  CharmTimerType _timerType = CharmTimerType::DISABLED;
};

}  // namespace qs::charms
