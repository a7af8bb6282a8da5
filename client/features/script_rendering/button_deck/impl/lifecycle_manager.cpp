/*
 * Follows the phases of a round, reports changes in whether auto-play can begin, and builds a
 * profile of each spin. StartSpin opens the profile, server responses and EndSpin fill it, and
 * PresentSpin hands it over. AutoplayStatus, BonusActive and CurrentWinAmount are set from outside
 * and must be current before the event that uses them.
 */
#include "client/features/script_rendering/button_deck/impl/lifecycle_manager.h"

#include <string>
#include <utility>

#include "base/time.h"
#include "client/features/script_rendering/frames/json_nodes.h"

namespace qs::script_rendering {
namespace {

double UnixMilliseconds() { return (DateTime::UtcNow() - DateTime::kUnixEpoch).TotalMilliseconds(); }

}  // namespace

void LifecycleManager::SetAutoplayHandler(Callback<const AutoplayAvailableEvent&> handler) {
  _autoplayHandler = std::move(handler);
  // The first handler hears of the change at once, because availability starts as false although
  // the round is idle.
  PushEvent(RoundEvent::Idle);
}

void LifecycleManager::PushEvent(RoundEvent event, const Json* payload) {
  _currentRoundEvent = event;
  const bool isAvailable = CanTriggerAutoplay();
  // The new value is stored before the handler runs, so a nested PushEvent compares with the
  // current state.
  if (std::exchange(_isAutoplayAvailable, isAvailable) != isAvailable) {
    const auto handler = _autoplayHandler;  // it may call Reset
    handler({isAvailable});
  }
  if (!payload) return;
  switch (event) {
    case RoundEvent::SpinStarted:
      return StartSpin(*payload);
    case RoundEvent::ServerResponse:
      return ReadServerResponse(*payload);
    case RoundEvent::SpinEnded:
      return EndSpin(*payload);
    case RoundEvent::SpinPresented:
      return PresentSpin();
    case RoundEvent::Idle:
      return;
  }
}

void LifecycleManager::StartSpin(const Json& payload) {
  // Replaces the whole profile, so no value of an earlier spin remains. The type is provisional
  // and may change with a response or at the end.
  _profile = {
      .StartTime = UnixMilliseconds(),
      .Wager = IntegerOf(payload["wager"]),
      .SpinType = BonusActive ? SpinType::FeatureRegular : SpinType::BaseGameRegular,
      .StartReason = AutoplayStatus ? SpinStartType::AutoPlay : SpinStartType::Normal,
  };
}

void LifecycleManager::ReadServerResponse(const Json& payload) {
  const std::string api = TextOf(payload["api"]);
  std::string spinId = TextOf(payload["data"]["spinId"]);
  const auto totalTime = static_cast<double>(IntegerOf(payload["data"]["totalTimeMs"]));
  const bool isNewSpin = _profile.SpinId != spinId;
  if (isNewSpin) {
    _profile.SpinId = std::move(spinId);
    // Measured here from the start of the spin. For some calls the server's own total replaces it
    // below.
    _profile.NetworkTimeMs = UnixMilliseconds() - _profile.StartTime;
  }

  if (api == "place_bet") {
    BonusActive = true;
    _profile.SpinType = SpinType::BaseGameFeatureTrigger;
  } else if (api == "feature_win") {
    _profile.Win = CurrentWinAmount;
    if (isNewSpin) {
      _profile.NetworkTimeMs = totalTime;
      _profile.SpinType = BonusActive ? SpinType::FeatureRegular : SpinType::BaseGameRegular;
    }
    // A win in a feature is presented at once as a spin of its own, and the amount is cleared
    // afterwards so that the next one starts from zero.
    PresentSpin();
    CurrentWinAmount = 0;
  } else if (api == "settle_bet") {
    _profile.NetworkTimeMs = totalTime;
  }
}

void LifecycleManager::EndSpin(const Json& payload) {
  _profile.EndReason = _wasSpinSnapped && _wasSpinSnapped() ? SpinEndType::Slam : SpinEndType::Normal;
  _profile.Win = IntegerOf(payload["win"]);
  CurrentWinAmount = 0;
  // The flag is cleared as it is read, so the following spin counts as part of the base game.
  _profile.SpinType = std::exchange(BonusActive, false) ? SpinType::FeatureFinal : SpinType::BaseGameRegular;
}

void LifecycleManager::PresentSpin() {
  // Without a start time the difference would be the whole time since the epoch.
  if (_profile.StartTime > 0) {
    _profile.PresentedTime = UnixMilliseconds();
    _profile.TotalSpinTimeMs = _profile.PresentedTime - _profile.StartTime;
  }
  // The id is kept, so a later response for the same spin is not taken for a new one.
  const SpinProfiling presented = std::exchange(_profile, {.SpinId = _profile.SpinId});
  const auto handler = _profilingHandler;  // it may call Reset
  handler(presented);
}

void LifecycleManager::Reset() {
  // Dropped before the event, so the old handler does not hear of the return to Idle.
  _autoplayHandler = nullptr;
  PushEvent(RoundEvent::Idle);
  _profilingHandler = nullptr;
  _wasSpinSnapped = nullptr;
}

}  // namespace qs::script_rendering
