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
  DateTime now = DateTime::UtcNow();
  const DateTime start = now + TimeSpan::FromSeconds(seconds);
  while (now < start) {
    now = DateTime::UtcNow();
    TimerText->SetText(std::to_string((start - now).Seconds() + 1));
    co_yield Wait::NextFrame();
  }
  CountdownFinished();
}

}  // namespace qs::crash
