/*
 * Carries QA's requests to the running game as events, and brings the one answer that it waits
 * for, the generated draws, back as a task.
 */
#pragma once

#include <deque>
#include <utility>
#include <vector>

#include "base/completion_source.h"
#include "base/event.h"
#include "base/object.h"
#include "client/features/crash/game/crash_game_multiplier_generator.h"
#include "client/features/crash/game/crash_game_round.h"

namespace qs::crash {

// QA's way into the running game.
class CrashGameDebugManager final : public Object {
 public:
  Event<int> GenerateMultipliers;
  Event<const std::deque<float>&> SetTestMultipliersForNextRounds;
  Event<const CrashGameRounds&> SetRoundsData;

  // Completes when the running game has answered with SetTestMultipliers.
  Task<std::vector<CrashGameTestMultiplierData>> GenerateTestMultipliers(int count) {
    _draws = {};
    // Taken before the event goes out, so that a listener which answers inside the call completes
    // this very task.
    auto draws = _draws.GetTask();
    GenerateMultipliers(count);
    return draws;
  }
  void SetTestMultipliers(std::vector<CrashGameTestMultiplierData> draws) { _draws.TrySetResult(std::move(draws)); }

 private:
  CompletionSource<std::vector<CrashGameTestMultiplierData>> _draws;
};

}  // namespace qs::crash
