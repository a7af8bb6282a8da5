/*
 * Combines two switches, one set by `SetTime` and one by the animation, and applies them to the
 * container in the late update.
 */
#include "client/features/persistence_missions/persistence_timer_anim.h"

#include "client/features/persistence_missions/mission_countdown.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceTimerAnim>;

namespace qs::persistence_missions {

void PersistenceTimerAnim::SetTime(TimeSpan timeLeft, bool shouldHide, widgets::VerboseTimer& text) {
  const bool isDue = IsInLastHour(timeLeft);
  TimerSetOn = isDue && !shouldHide;
  // `shouldHide` does not stop this; only a time outside the last hour does.
  if (isDue) text.SetTime(timeLeft);
}

void PersistenceTimerAnim::OnLateUpdate() { TimerContainer->SetActive(TimerAnimOn && TimerSetOn); }

}  // namespace qs::persistence_missions
