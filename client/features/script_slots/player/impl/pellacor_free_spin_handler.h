/*
 * Declares the keeper of the free spin offer. Its owner has to report both the start and the end
 * of a spin, since the flags below depend on that pairing.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"

namespace qs::slots {
class IFreeSpinProvider;
}

namespace qs::script_slots {

class IPellacorEvents;
class IPellacorMethods;
class PellacorBetHandler;

// Offers the player's free spin to the game, which then does not charge the next round.
class PellacorFreeSpinHandler final : public Object {
 public:
  PellacorFreeSpinHandler(IPellacorEvents& events, std::shared_ptr<IPellacorMethods> methods,
                          std::shared_ptr<PellacorBetHandler> bets, std::string gameCategory);

  // Whether the player was eligible at the last registration, not a fresh query.
  bool IsFreeSpin() const { return _isFreeSpin; }

  void OnSpinStarted() { _isSpinning = true; }
  void OnSpinEnded();

  void Dispose() { Retire(); }

 private:
  void OnFreeSpinUpdated();
  void TryRegisterFreeSpin();

  const std::shared_ptr<IPellacorMethods> _methods;
  const std::shared_ptr<PellacorBetHandler> _bets;
  const std::string _gameCategory;
  slots::IFreeSpinProvider& _freeSpins = Inject<slots::IFreeSpinProvider>();

  bool _isFreeSpin = false;
  bool _isSpinning = false;
  // Set when recovery starts and cleared by the next spin end, which then consumes no free spin.
  bool _isRecoveredSpin = false;
  // Holds one flag, not a count: several updates during a spin lead to one registration
  // afterwards.
  bool _hasPendingFreeSpinUpdate = false;
};

}  // namespace qs::script_slots
