#pragma once

#include <cstdint>

#include "base/event.h"
#include "client/features/crash/ui/crash_game_states.h"
#include "engine/scene/component.h"
#include "engine/ui/text.h"

namespace qs::crash {

// How a round has ended.
struct CrashGameResult {
  bool IsWinning = false;
  bool IsGrandMultiplierReached = false;
  float Multiplier = 0;
  float CashOutMultiplier = 0;  // 0 if the player hasn't cashed out
  std::int64_t WinAmount = 0;
};

class CrashGameEndedView final : public Component {
 public:
  Event<> RoundEndResultViewShown;

  Ref<GameObject> LoseContainer{"_loseContainer"};
  Ref<Text> LoseText{"_loseText"};
  Ref<GameObject> WinContainer{"_winContainer"};
  Ref<GameObject> WinAmountContainer{"_winAmountContainer"};
  Ref<Text> WinAmountText{"_winAmountText"};
  // Inside of the win's container, one of these two shows.
  Ref<GameObject> WinMultiplierContainer{"_winMultiplierContainer"};
  Ref<Text> WinMultiplierText{"_winMultiplierText"};
  Ref<Text> CrashMultiplierText{"_crashMultiplierText"};
  Ref<GameObject> GrandMultiplierContainer{"_winGrandMultiplierContainer"};
  Ref<Text> GrandMultiplierText{"_grandMultiplierText"};

  void ShowState(CrashGameState state);
  // A player who has cashed out sees for a while where the round crashed, and then his win.
  void SetResults(CrashGameResult result);

 private:
  void ShowCrash(const CrashGameResult& result);
  void ShowWin(const CrashGameResult& result, bool isAtGrandMultiplier);
  Routine ShowCrashAndThenWin(CrashGameResult result);
};

}  // namespace qs::crash
