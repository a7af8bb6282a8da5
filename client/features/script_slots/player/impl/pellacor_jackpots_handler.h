/*
 * Declares the handler that passes stored jackpot values on to the game; it keeps no values of its
 * own, just the places to read them from and send them to.
 */
#pragma once

#include <memory>

#include "base/container.h"

namespace qs::slots {
class IInGameJackpotsStorageReader;
}

namespace qs::script_slots {

class IPellacorEvents;
class IPellacorMethods;
class PellacorBetHandler;
struct LoadedPayload;

// Sends the values of the game's jackpots to the game.
class PellacorJackpotsHandler final : public Object {
 public:
  PellacorJackpotsHandler(IPellacorEvents& events, std::shared_ptr<IPellacorMethods> methods,
                          std::shared_ptr<PellacorBetHandler> bets);

  void Dispose() { Retire(); }

 private:
  void OnLoaded(const LoadedPayload& loaded);
  void UpdateJackpots();

  const std::shared_ptr<IPellacorMethods> _methods;
  // Supplies the bet that selects the tiers, and the event that tells when to select again.
  const std::shared_ptr<PellacorBetHandler> _bets;
  slots::IInGameJackpotsStorageReader& _jackpots = Inject<slots::IInGameJackpotsStorageReader>();
};

}  // namespace qs::script_slots
