#pragma once

#include <cstdint>
#include <memory>

#include "base/object.h"

namespace qs::slots {
class ISlotBetConfiguration;
}

namespace qs::native_slots {

class ITolvarEvents;
class ITolvarMethods;
class TolvarJackpotsUpdater;
struct StakeChangedPayload;

// Keeps the bet of the engine and that of the client's ladder equal. The engine knows a bet by its index in the ladder.
class TolvarBetHandler final : public Object {
 public:
  TolvarBetHandler(std::shared_ptr<TolvarJackpotsUpdater> jackpots, ITolvarEvents& events,
                   std::shared_ptr<ITolvarMethods> methods, std::shared_ptr<slots::ISlotBetConfiguration> bets);

  void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet);
  void SetBet(std::int64_t totalBet);

  void Dispose() { Retire(); }

 private:
  void OnStakeChanged(const StakeChangedPayload* stake);

  const std::shared_ptr<TolvarJackpotsUpdater> _jackpots;
  const std::shared_ptr<ITolvarMethods> _methods;
  const std::shared_ptr<slots::ISlotBetConfiguration> _bets;
};

}  // namespace qs::native_slots
