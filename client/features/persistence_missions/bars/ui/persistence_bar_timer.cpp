/*
 * Shows the time left as one number with its unit, and hides the countdown outside the last hour.
 */
#include "client/features/persistence_missions/bars/ui/persistence_bar_timer.h"

#include <string>

#include "client/features/persistence_missions/mission_countdown.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceBarTimer>;

namespace qs::persistence_missions {

void PersistenceBarTimer::SetTime(TimeSpan timeLeft, bool shouldHide) {
  if (!IsInLastHour(timeLeft)) return HideTimer();
  TimerAnimator->SetBool(TimerActive, !shouldHide);
  // 12 minutes left give 12 with the minutes key, 45 seconds left give 45 with the seconds key.
  const bool showsSeconds = timeLeft.Minutes() < 1;
  TimeLeftNumber->SetText(std::to_string(showsSeconds ? timeLeft.Seconds() : timeLeft.Minutes()));
  TimeLeftText->Translate(showsSeconds ? TimerSecondsKey : TimerMinutesKey);
}

}  // namespace qs::persistence_missions
