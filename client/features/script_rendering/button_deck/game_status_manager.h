#pragma once

#include <cstdint>
#include <memory>

#include "base/callback.h"
#include "client/features/script_rendering/button_deck/events.h"
#include "client/features/script_rendering/layer_part.h"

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
  virtual void HandleButtonClick(ButtonId buttonId, ClickType clickType) = 0;
  virtual void Reset() = 0;
  // Whether any click on Spin ends the auto-play. On at first.
  virtual void SetShortClickToDisableAutoplay(bool value) = 0;
};

class GameStatusManager final : public LayerPart<GameStatusManager>, public IGameStatusManager {
 public:
  GameStatusManager();
  ~GameStatusManager() override;

  void SubscribeToTotalBetMeterUpdates(Callback<const TotalBetMeterEvent&> handler) override;
  void SubscribeToButtonUpdates(Callback<const ButtonEvent&> handler) override;
  void SubscribeToFrameByFrameWinMeterUpdates(Callback<std::int64_t> handler) override;
  void HandleButtonClick(ButtonId buttonId, ClickType clickType) override;
  void Reset() override;
  void SetShortClickToDisableAutoplay(bool value) override;

  // What the page reports.
  void HandleGameStatusUpdate(const Json& update);
  void HandleGameRulesActive(bool isActive);
  void HandleRoundLifeCycleEvents(RoundEvent event, const Json& payload);

 private:
  void OnCreated() override;
  void OnUpdate(float seconds) override;
  void OnLateUpdate() override;

  struct State;
  const std::unique_ptr<State> _state;
};

}  // namespace qs::script_rendering
