#pragma once

#include <cstdint>
#include <memory>

#include "base/container.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/features/slots/player/slot_player.h"
#include "client/features/wallet/balance_math.h"

namespace qs::slots {
class IFreeSpinProvider;
}

namespace qs::native_slots {

class ITolvarEvents;
class ITolvarMethods;
class TolvarInteractivityHandler;
struct AutoPlayToggledPayload;
struct RecoveryStatusPayload;
struct RoundStartedPayload;

// Follows the spins, and starts those of auto play. A spin is one round; play lasts over all the rounds of auto play.
class TolvarSpinHandler final : public Object {
 public:
  TolvarSpinHandler(std::shared_ptr<ITolvarMethods> methods, ITolvarEvents& events);

  Event<> PlayStarted;  // with every spin
  Event<> PlayEnded;
  Event<slots::SpinStartedPayload> SpinStarted;
  Event<slots::SpinEndedPayload> SpinEnded;
  Event<bool> AutoPlayToggled;

  // Auto play waits until the game can be played.
  Handle<TolvarInteractivityHandler> InteractivityProvider;

  bool IsPlaying() const { return _isPlaying; }
  bool IsAutoPlaying() const { return _isAutoPlaying; }
  void SetIsAutoPlaying(bool isAutoPlaying);

  void ReportWin(std::int64_t win) { _totalWin = wallet::Plus(_totalWin, win); }
  void ReportSpinEnded();

  void Dispose();

 private:
  void OnRoundStarted(const RoundStartedPayload* round);
  void OnAutoPlayToggled(const AutoPlayToggledPayload* toggle);
  void OnRecoveryStatusChanged(const RecoveryStatusPayload* recovery);

  void BeginPlaying(std::int64_t coinsWithdrawn);
  void EndPlaying();

  void Run(Routine routine);
  Routine WaitForGameEnabled();
  Routine WaitForNextAutoSpin();

  const std::shared_ptr<ITolvarMethods> _methods;
  utils::IRoutineRunner& _routineRunner = Inject<utils::IRoutineRunner>();
  slots::IFreeSpinProvider& _freeSpins = Inject<slots::IFreeSpinProvider>();

  bool _isPlaying = false;
  bool _isSpinning = false;
  bool _isAutoPlaying = false;
  std::int64_t _totalWin = 0;
  RoutineHandle _routine;
};

}  // namespace qs::native_slots
