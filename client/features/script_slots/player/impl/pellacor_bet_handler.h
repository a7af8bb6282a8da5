#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/event.h"

namespace qs::slots {
class ISlotBetConfiguration;
}

namespace qs::script_slots {

class IPellacorEvents;
class IPellacorMethods;
struct StakeChangedPayload;

// Keeps the bet of the game and that of the client's ladder equal. The game knows a bet by its index in the ladder.
class PellacorBetHandler final : public Object {
 public:
  PellacorBetHandler(IPellacorEvents& events, std::shared_ptr<IPellacorMethods> methods,
                     std::shared_ptr<slots::ISlotBetConfiguration> bets);

  Event<> BetLevelChanged;

  std::int64_t BetLevel() const { return _betLevel; }  // the game's total bet
  const std::vector<std::int64_t>& BetLevels() const;

  void SetBet(std::int64_t totalBet);
  void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet);

  void Dispose() { Retire(); }

 private:
  void OnStakeChanged(const StakeChangedPayload& stake);

  const std::shared_ptr<IPellacorMethods> _methods;
  const std::shared_ptr<slots::ISlotBetConfiguration> _bets;
  std::int64_t _betLevel;
};

}  // namespace qs::script_slots
