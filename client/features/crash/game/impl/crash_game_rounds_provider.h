#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/crash_game/forward.h"
#include "base/container.h"
#include "base/event.h"
#include "client/core/wiring/model.h"
#include "client/features/crash/game/crash_game_round.h"

namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::crash {

// The other players of the next rounds, as the backend pushes them.
class CrashGameRoundsProvider final : public Model {
 public:
  using Interfaces = TypeList<>;

  Event<const CrashGameRounds&> RoundsUpdated;

  void Initialize() override { SubscribeToRoundsData(); }
  void Reset() override { ClearRounds(); }

  // Whether the client may invent them if none come.
  bool IsPlayersFailSafeEnabled() const;

  // The last that were pushed or generated.
  const CrashGameRounds& Rounds() const { return _rounds; }
  void ClearRounds() { _rounds.clear(); }
  void GenerateRoundsLocally(const std::vector<std::int64_t>& bets);

  // For QA, which can replace the pushes. Both clear the rounds.
  void SubscribeToRoundsData();
  void UnSubscribeToRoundsData();

 private:
  void UpdateCrashGameRounds(std::shared_ptr<api::crash_game::ICrashGameProgressPush> push);

  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  CrashGameRounds _rounds;
};

CrashGameRounds RoundsOf(api::crash_game::ICrashGameProgressPush& push);
// Five rounds of guests who bet from this ladder.
CrashGameRounds GenerateRounds(const std::vector<std::int64_t>& bets);

}  // namespace qs::crash
