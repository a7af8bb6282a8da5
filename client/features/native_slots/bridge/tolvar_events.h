#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/exception.h"
#include "client/features/slots/player/slot_game_logger.h"

namespace qs::utils {
class IMainThreadScheduler;
}

namespace qs::native_slots {

class ITolvarPlatform;

// The base of the payloads that the slot engine signs.
struct SignedPayload {
  std::int64_t Token = 0;
  std::string SessionId;
  std::string Signature;
  // The payload, rewritten by ClearJsonFloats. The backend checks it against the signature.
  std::string OriginalJson;
};

struct AutoPlayToggledPayload {
  std::optional<bool> Enabled;  // absent: the opposite of the current state
};
struct BalanceInsufficientPayload {
  double Balance = 0;
  double Stake = 0;
};
struct UserInputStatePayload {
  std::string State;
};
struct CollectJackpotWinPayload : SignedPayload {
  std::uint32_t WinId = 0;
};
struct DestroyedPayload {
  bool Success = false;
};
struct ErrorPayload {
  int Code = 0;
  std::string Message;
  bool Fatal = false;
};
struct LoadedPayload {
  bool Success = false;
};
struct LoadingProgressPayload {
  float Progress = 0;  // percent
};
struct NotifyGameRulesActivePayload {
  bool ActiveState = false;
};

enum class RecoveryStatus {
  Unknown = -255,
  InvalidBlob = -5,
  DecryptionFailed = -4,
  MaxRetriesReached = -3,
  TimeOut = -2,
  FatalError = -1,
  RecoveryPoint = 0,
  Started = 1,
  Completed = 2,
};
struct RecoveryStatusPayload {
  RecoveryStatus Status = RecoveryStatus::RecoveryPoint;
  std::string Data;
  int Flags = 0;
};

// Text that the engine keeps from one opening of a game to the next.
struct PersistentDataPayload {
  std::string PayloadData;
  bool Updated = false;
};
struct RoundEndedPayload : SignedPayload {
  std::int64_t Wager = 0;
  std::int64_t Win = 0;
  std::optional<PersistentDataPayload> PersistentGameData;
  std::optional<PersistentDataPayload> PersistentGlobalData;
};
struct RoundStartedPayload : SignedPayload {
  std::int64_t Wager = 0;
  std::vector<std::int64_t> WagerPerLevel;
  bool UseFreeSpin = false;  // set by the client
};
struct StakeChangedPayload {
  std::int64_t Value = 0;  // the new total bet
};
struct JackpotTriggeredPayload : SignedPayload {};
struct FeatureTotalWinChangedPayload : SignedPayload {
  int FeatureWinChangedCount = 0;
  std::int64_t Wager = 0;
  std::int64_t Win = 0;
  std::optional<std::int64_t> AccumulatedWin;
  std::string FeatureName;
};
struct JackpotOnDemandPayload : SignedPayload {
  std::int64_t Wager = 0;
  std::vector<std::int64_t> Increments;
};

// The events of the native slot engine, raised on the main thread. A payload is null if the engine sent an empty text;
// listeners that need it call Required.
class ITolvarEvents {
 public:
  virtual ~ITolvarEvents() = default;

  Event<const AutoPlayToggledPayload*> AutoPlayToggled;
  Event<const BalanceInsufficientPayload*> BalanceInsufficient;
  Event<const UserInputStatePayload*> BeginUserInputState;
  Event<const CollectJackpotWinPayload*> CollectJackpotWin;
  Event<const DestroyedPayload*> Destroyed;
  Event<const UserInputStatePayload*> EndUserInputState;
  Event<const ErrorPayload*> Error;
  Event<> FeatureEnded;
  Event<> FeatureStarted;
  Event<> InformBigWin;
  Event<> InvokeService;
  Event<const LoadedPayload*> Loaded;
  Event<const LoadingProgressPayload*> LoadingProgress;
  Event<const NotifyGameRulesActivePayload*> NotifyGameRulesActive;
  Event<> NotifyWinSnapAvailable;
  Event<const RecoveryStatusPayload*> RecoveryStatusChanged;
  Event<const RoundEndedPayload*> RoundEnded;
  Event<> RoundPresented;
  Event<const RoundStartedPayload*> RoundStarted;
  Event<const StakeChangedPayload*> StakeChanged;
  Event<const JackpotTriggeredPayload*> JackpotTriggered;
  Event<const FeatureTotalWinChangedPayload*> FeatureTotalWinChanged;
  Event<> RequestExitGame;
  Event<const JackpotOnDemandPayload*> JackpotOnDemandIncremented;

  // Stops the delivery: events that are still queued or arrive later are dropped.
  virtual void Dispose() = 0;
};

// Starts to receive the engine's events, instead of the events object made before.
std::shared_ptr<ITolvarEvents> MakeTolvarEvents(ITolvarPlatform& platform,
                                                std::shared_ptr<slots::SlotGameLogger> logger,
                                                std::shared_ptr<utils::IMainThreadScheduler> scheduler);

// Throws if the engine sent the event without its payload.
template <class Payload>
const Payload& Required(const Payload* payload) {
  if (!payload) throw ArgumentException("The event has no payload");
  return *payload;
}

}  // namespace qs::native_slots
