#include "client/features/crash/ui/crash_game_countdown_view.h"

#include "base/time.h"

namespace qs::crash {

void CrashGameCountdownView::ShowState(CrashGameState state) {
  const bool isCountdown = state == CrashGameState::CountdownForRestart;
  const bool isStarting = state == CrashGameState::Starting;
  Timer->SetActive(isCountdown || isStarting);
  Countdown->SetActive(isCountdown);
  GoLabel->SetActive(isStarting);
}

Routine CrashGameCountdownView::CountdownForGameStart(int seconds) {
  const TimeSpan delay = TimeSpan::FromSeconds(seconds);
  DateTime now = DateTime::UtcNow();
  const DateTime start = now + delay;
  // More time than at first is left only if the device's clock was set back. The player could wait for hours then.
  while (now < start && start - now <= delay) {
    now = DateTime::UtcNow();
    TimerText->SetText(std::to_string((start - now).Seconds() + 1));
    co_yield Wait::NextFrame();
  }
  CountdownFinished();
}

}  // namespace qs::crash
