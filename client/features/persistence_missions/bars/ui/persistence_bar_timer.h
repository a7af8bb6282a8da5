#pragma once

#include "base/time.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/animator.h"

namespace qs::persistence_missions {

// The countdown of a bar: the minutes left of the last hour, then the seconds of the last minute.
class PersistenceBarTimer final : public Component {
 public:
  static constexpr const char* TimerMinutesKey = "PERSISTENCE:TIMER_MINUTES_TEXT";
  static constexpr const char* TimerSecondsKey = "PERSISTENCE:TIMER_SECONDS_TEXT";
  static constexpr AnimatorHash TimerActive = "TimerActive";
  static constexpr AnimatorHash TimeUp = "TimeUp";

  Ref<Animator> TimerAnimator{"_timerAnimator"};
  Ref<Text> TimeLeftNumber{"_timeLeftNumber"};
  Ref<widgets::Localizable> TimeLeftText{"_timeLeftText"};

  void SetTime(TimeSpan timeLeft, bool shouldHide);
  void SetTimeUp() { TimerAnimator->SetTrigger(TimeUp); }
  void HideTimer() { TimerAnimator->SetBool(TimerActive, false); }
  void Reset() { TimerAnimator->Rebind(); }
};

}  // namespace qs::persistence_missions
