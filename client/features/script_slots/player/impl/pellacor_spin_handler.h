/*
 * Declares the object that tells its listeners when plays and rounds start and end, and what each
 * round cost and won. It shares ownership of the bridge methods, the server callbacks and the free
 * spin handler, but uses the events object in its constructor without keeping a pointer to it.
 * Play events switch the two flags, while round events frame the win sum.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "client/features/slots/player/slot_player.h"

namespace qs::script_slots {

class IPellacorEvents;
class IPellacorMethods;
class PellacorFreeSpinHandler;
class PellacorServerResponseHandler;
struct PellacorJackpotWinResponse;
struct PellacorSettleBetResponse;
struct PlayStartedPayload;
struct RoundStartedPayload;

// Follows the rounds of the game. A round's win is the sum of what the game's server answers while it is played.
class PellacorSpinHandler final : public Object {
 public:
  PellacorSpinHandler(IPellacorEvents& events, std::shared_ptr<IPellacorMethods> methods,
                      std::shared_ptr<PellacorServerResponseHandler> serverCallbacks,
                      std::shared_ptr<PellacorFreeSpinHandler> freeSpins);

  Event<> PlayStarted;
  Event<> PlayEnded;
  Event<slots::SpinStartedPayload> SpinStarted;
  Event<slots::SpinEndedPayload> SpinEnded;
  // Goes out before PlayStarted or PlayEnded, and just for a play that is automatic at that
  // moment.
  Event<bool> AutoPlayToggled;

  bool IsPlaying() const { return _isPlaying; }
  bool IsAutoPlaying() const { return _isAutoPlaying; }
  void SetIsAutoPlaying(bool isAutoPlaying);

  void Dispose() { Retire(); }

 private:
  void OnLoaded();
  void OnPlayStarted(const PlayStartedPayload& play);
  void OnPlayEnded();
  void OnRoundStarted(const RoundStartedPayload& round);
  void OnRoundPresented();
  void OnSettleBetReceived(const PellacorSettleBetResponse& settlement);
  void OnJackpotWinReceived(const PellacorJackpotWinResponse& win);

  const std::shared_ptr<IPellacorMethods> _methods;
  const std::shared_ptr<PellacorServerResponseHandler> _serverCallbacks;
  const std::shared_ptr<PellacorFreeSpinHandler> _freeSpins;

  bool _isPlaying = false;
  bool _isAutoPlaying = false;
  bool _isRecovering = true;  // until the game has loaded
  // Cleared when a round starts, not when it ends.
  std::int64_t _currentWin = 0;
};

}  // namespace qs::script_slots
