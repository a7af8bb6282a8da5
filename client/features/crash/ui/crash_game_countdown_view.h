#pragma once

#include "base/event.h"
#include "client/features/crash/ui/crash_game_states.h"
#include "engine/scene/component.h"
#include "engine/ui/text.h"

namespace qs::crash {

// The seconds until the next round, and "Go".
class CrashGameCountdownView final : public Component {
 public:
  Event<> CountdownFinished;

  Ref<GameObject> Timer{"_timer"};  // holds both others
  Ref<GameObject> Countdown{"_countdown"};
  Ref<GameObject> GoLabel{"_goLabel"};
  Ref<Text> TimerText{"_timerText"};

  void ShowState(CrashGameState state);
  Routine CountdownForGameStart(int seconds);
};

}  // namespace qs::crash
