#pragma once

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// Helps a player who can't pay a spin: with a prize wheel, or in the experiment out_of_coins_free_spins_v3 with coins.
// Either way the help waits in the lobby. The wheel's prizes repeat in the order of data/out_of_coins.json.
class OutOfCoins final : public Feature {
 public:
  explicit OutOfCoins(Backend& backend);

  // From the next start on. At first he gets it.
  void SetHelps(bool helps) { _helps = helps; }
  void OfferWheel() { Offer(true, true); }
  // The player is in the experiment from the next start on.
  void OfferCoins();
  // Takes everything else from the player that would pay a spin.
  void LeaveOnly(std::int64_t coins);

 private:
  JsonObject Settings() const;
  void Offer(bool isReady, bool isWheel);
  JsonObject Pay(const Json& bonus);

  const Json _rules = _backend.File("data/out_of_coins.json");
  bool _helps = true;
  bool _isInExperiment = false;
  bool _isWheel = true;
  std::size_t _paid = 0;
};

}  // namespace qs::sandbox
