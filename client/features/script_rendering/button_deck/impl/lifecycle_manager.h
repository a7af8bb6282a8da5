#pragma once

#include <cstdint>
#include <functional>

#include "base/callback.h"
#include "client/features/script_rendering/button_deck/events.h"

namespace qs {
class Json;
}

namespace qs::script_rendering {

// Follows the rounds of the game: tells when auto-play can begin, and times each spin.
class LifecycleManager {
 public:
  explicit LifecycleManager(std::function<bool()> wasSpinSnapped) : _wasSpinSnapped(std::move(wasSpinSnapped)) {}

  bool AutoplayStatus = false;
  bool BonusActive = false;
  std::int64_t CurrentWinAmount = 0;  // by which the last win raised the win meter

  RoundEvent CurrentRoundEvent() const { return _currentRoundEvent; }
  bool CanTriggerAutoplay() const {
    return _currentRoundEvent == RoundEvent::SpinPresented || _currentRoundEvent == RoundEvent::Idle;
  }

  // Calls the handler at once if auto-play becomes available.
  void SetAutoplayHandler(Callback<const AutoplayAvailableEvent&> handler);
  void SetProfilingHandler(Callback<const SpinProfiling&> handler) { _profilingHandler = std::move(handler); }

  // Without a payload, the spin's times stay as they are.
  void PushEvent(RoundEvent event, const Json* payload = nullptr);
  void Reset();

 private:
  void StartSpin(const Json& payload);
  void ReadServerResponse(const Json& payload);
  void EndSpin(const Json& payload);
  void PresentSpin();

  RoundEvent _currentRoundEvent = RoundEvent::Idle;
  bool _isAutoplayAvailable = false;
  SpinProfiling _profile;
  Callback<const AutoplayAvailableEvent&> _autoplayHandler;
  Callback<const SpinProfiling&> _profilingHandler;
  std::function<bool()> _wasSpinSnapped;
};

}  // namespace qs::script_rendering
