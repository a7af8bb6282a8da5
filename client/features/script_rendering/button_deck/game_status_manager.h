#pragma once

#include <cstdint>
#include <memory>

#include "base/callback.h"
#include "client/features/script_rendering/button_deck/events.h"
#include "client/features/script_rendering/layer_part.h"
#include "engine/input/touches.h"

namespace qs {
class Json;
}

namespace qs::script_rendering {

// The button panel of a script game, for a bottom bar that the application draws. There is one subscriber of each kind.
class IGameStatusManager {
 public:
  virtual ~IGameStatusManager() = default;

  // What has been reported without a subscriber is delivered at once.
  virtual void SubscribeToTotalBetMeterUpdates(Callback<const TotalBetMeterEvent&> handler) = 0;
  virtual void SubscribeToButtonUpdates(Callback<const ButtonEvent&> handler) = 0;
  // The amount to show in each frame while a win is counted up.
  virtual void SubscribeToFrameByFrameWinMeterUpdates(Callback<std::int64_t> handler) = 0;
  // Throws KeyNotFoundException if the game has no such button.
  virtual void HandleButtonClick(ButtonId buttonId, ClickType clickType) = 0;
  // Drops the subscribers, except that of the frames.
  virtual void Reset() = 0;
  // Whether any click on Spin ends the auto-play. On at first.
  virtual void SetShortClickToDisableAutoplay(bool value) = 0;
};

class GameStatusManager final : public LayerPart<GameStatusManager>, public IGameStatusManager {
 public:
  static constexpr int kNever = -1;

  GameStatusManager();
  ~GameStatusManager() override;

  void SubscribeToTotalBetMeterUpdates(Callback<const TotalBetMeterEvent&> handler) override;
  void SubscribeToButtonUpdates(Callback<const ButtonEvent&> handler) override;
  void SubscribeToFrameByFrameWinMeterUpdates(Callback<std::int64_t> handler) override;
  void HandleButtonClick(ButtonId buttonId, ClickType clickType) override;
  void Reset() override;
  void SetShortClickToDisableAutoplay(bool value) override { _shortClickToDisableAutoplay = value; }
  bool ShortClickToDisableAutoplay() const { return _shortClickToDisableAutoplay; }

  // As the page reports them.
  bool AutoPlayActive = false;
  bool FeatureActive = false;

  // During auto-play, a stop button that becomes active is clicked after this many milliseconds: the first delay counts
  // while the reels spin, the second while the win is shown.
  int AutoFastReelStopDelayMilliseconds = kNever;
  int AutoFastWinSnapDelayMilliseconds = kNever;

  // Whole wins, for a subscriber that counts them up itself. Unused while somebody subscribes to the frames.
  void SubscribeToWinMeterUpdates(Callback<const WinMeterEvent&> handler);
  void SubscribeToHelpPageEvents(Callback<const HelpPageEvent&> handler);
  void SubscribeToAutoplayAvailableEvents(Callback<const AutoplayAvailableEvent&> handler);
  void SubscribeToSpinProfileEvents(Callback<const SpinProfiling&> handler);
  // Tells the subscribers the latest state again.
  void ReplayStoredEvents();

  // For a button that tells every phase of a touch. A press of a second counts as a long click.
  void HandleButtonClickWithPhase(ButtonId buttonId, TouchPhase phase);

  bool CanTriggerAutoplay() const;

  // No game supports these yet. They throw NotImplementedException.
  [[noreturn]] void SubscribeToGameStateUpdates(Callback<const GameStateEvent&> handler);
  [[noreturn]] void RequestGameDisabledState(bool isDisabled);
  [[noreturn]] GameStateEvent CurrentGameState() const;
  [[noreturn]] ButtonEvent CurrentButtonState(ButtonId buttonId) const;
  [[noreturn]] FreeSpinState CurrentFreeSpinState() const;

  // What the page reports.
  void HandleGameStatusUpdate(const Json& update);
  void HandleGameRulesActive(bool isActive);
  void HandleRoundLifeCycleEvents(RoundEvent event);
  void HandleRoundLifeCycleEvents(RoundEvent event, const Json& payload);

 private:
  void OnCreated() override;
  void OnUpdate(float seconds) override;
  void OnLateUpdate() override;

  void HandleMeterEvent(const Json& data);
  void HandleButtonEvent(const Json& data);
  void HandleAutoPlayEvent(const Json& data);
  void HandleBonusStateEvent(const Json& data);
  void HandleHelpPageEvent(const Json& data);

  void DispatchWin(const WinMeterEvent& win);
  void StartCounting(const WinMeterEvent& win);
  Routine CountUp(WinMeterEvent win);
  void StopFast();

  bool _shortClickToDisableAutoplay = true;

  struct State;
  const std::unique_ptr<State> _state;
};

}  // namespace qs::script_rendering
