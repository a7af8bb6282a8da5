#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/event.h"
#include "client/features/slots/player/slot_game_logger.h"
#include "engine/input/on_screen_keyboard.h"

namespace qs::script_slots {

class IPellacorPlatform;

struct BalanceInsufficientPayload {
  double Balance = 0;
  double Stake = 0;
};
struct ErrorPayload {
  int Code = 0;
  std::string Message;
  bool IsFatal = false;
};
struct LoadedPayload {
  bool Success = false;
};
struct LoadingProgressPayload {
  float Progress = 0;  // percent
};
struct NotifyGameRulesActivePayload {
  bool IsActive = false;
};
struct PlayStartedPayload {
  bool IsAutoPlaying = false;
};
struct RecoveryEndedPayload {
  bool Success = false;
};
struct RoundStartedPayload {
  std::int64_t Wager = 0;
};
struct StakeChangedPayload {
  std::int64_t TotalBet = 0;
};
// An answer of the game's own server, which the game passes on.
struct ServerResponsePayload {
  std::string Api;   // its name
  std::string Data;  // a JSON object with the answer's "body"
};
struct OpenKeyboardConfig {
  int MaxInputLength = 0;
  int MinInputLength = 0;
  qs::KeyboardType KeyboardType{};
};
struct OpenKeyboardPayload {
  std::string TokenName;  // names the request
  OpenKeyboardConfig InputConfig;
};
struct PellacorCancelKeyboardPayload {
  std::string TokenName;  // may be empty
};

// The events of a script game, raised on the main thread. Listeners are called in the order in which they were added.
class IPellacorEvents {
 public:
  virtual ~IPellacorEvents() = default;

  Event<> AutoPlayToggled;
  Event<const BalanceInsufficientPayload&> BalanceInsufficient;
  Event<const ErrorPayload&> Error;
  Event<const LoadedPayload&> Loaded;
  Event<const LoadingProgressPayload&> LoadingProgress;
  Event<const NotifyGameRulesActivePayload&> NotifyGameRulesActive;
  Event<> PlayEnded;
  Event<const PlayStartedPayload&> PlayStarted;
  Event<> PlayFeatureStarted;
  Event<> PlayFeatureEnded;
  Event<> RoundPresented;
  Event<const RoundStartedPayload&> RoundStarted;
  Event<const StakeChangedPayload&> StakeChanged;
  Event<> RequestExitGame;
  Event<> ConnectionDropped;
  Event<> ConnectionRecovered;
  Event<> RecoveryStarted;
  Event<const RecoveryEndedPayload&> RecoveryEnded;
  Event<const ServerResponsePayload&> ServerResponse;
  Event<const OpenKeyboardPayload&> OpenKeyboard;
  Event<const PellacorCancelKeyboardPayload&> KeyboardCancelled;

  // Handles an event of the game, with its parameters as JSON. Debug tools call it too.
  virtual void EventCallbackHandler(const std::string& name, const std::string& parameters) = 0;

  // Later events are dropped.
  virtual void Dispose() = 0;
};

// Starts to receive the game's events.
std::shared_ptr<IPellacorEvents> MakePellacorEvents(IPellacorPlatform& platform,
                                                    std::shared_ptr<slots::SlotGameLogger> logger);

}  // namespace qs::script_slots
