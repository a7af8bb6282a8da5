/*
 * Presents the player of the open game, if there is one, as a single lasting object. Without a
 * game, queries give false, null or an empty rectangle, and forwarded commands do nothing. Spin,
 * TriggerFeature and SetSpeed throw instead, as they make no sense without a game.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "client/features/slots/unified_player.h"

namespace qs::slots {

class UnifiedPlayer final : public Object, public IUnifiedPlayer {
 public:
  void SetSpecificPlayer(std::shared_ptr<IUltimateSlotPlayer> slotPlayer) override;
  // The player is gone from this object when the call returns; the task ends after the teardown. A
  // failing teardown is logged and does not fail the task.
  Task<> Destroy() override;

  Rectangle RenderRect() const override { return _slotPlayer ? _slotPlayer->RenderRect() : Rectangle(); }
  bool IsAutoPlaying() const override { return _slotPlayer && _slotPlayer->IsAutoPlaying(); }
  bool IsPlaying() const override { return _slotPlayer && _slotPlayer->IsPlaying(); }
  bool IsPlayingFeature() const override { return _slotPlayer && _slotPlayer->IsPlayingFeature(); }
  bool Interactable() const override { return _slotPlayer && _slotPlayer->Interactable(); }
  bool IsPaused() const override { return _slotPlayer && _slotPlayer->IsPaused(); }
  bool IsMuted() const override { return _slotPlayer && _slotPlayer->IsMuted(); }
  IFreeSpinProvider* FreeSpinEligibilityProvider() const override;
  std::shared_ptr<IBetConfiguration> BetConfiguration() const override;
  std::shared_ptr<const SlotBottomBarState> TryGetSlotBottomBar() const override;

  // Forwarded settings are not stored: muting before a game opens has no effect on the player set
  // later.
  void SetIsAutoPlaying(bool isAutoPlaying) override { Forward(&ISlotPlayer::SetIsAutoPlaying, isAutoPlaying); }
  void SetInteractable(bool isInteractable) override { Forward(&ISlotPlayer::SetInteractable, isInteractable); }
  void SetIsPaused(bool isPaused) override { Forward(&ISlotPlayer::SetIsPaused, isPaused); }
  void SetIsMuted(bool isMuted) override { Forward(&ISlotPlayer::SetIsMuted, isMuted); }
  void SetBet(std::int64_t totalBet) override { Forward(&ISlotPlayer::SetBet, totalBet); }
  void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) override {
    Forward(&ISlotPlayer::SetMinMaxBets, minBet, maxBet);
  }
  void CancelKeyboardInput() override { Forward(&IKeyboardCanceller::CancelKeyboardInput); }
  // The bottom bar calls reach just those players that implement IDecoupledBottomBar; for others
  // they do nothing.
  void ToggleGameRules(bool enabled) override { Forward(&IDecoupledBottomBar::ToggleGameRules, enabled); }
  void IncreaseBet() override { Forward(&IDecoupledBottomBar::IncreaseBet); }
  void DecreaseBet() override { Forward(&IDecoupledBottomBar::DecreaseBet); }
  void SetMaxBet() override { Forward(&IDecoupledBottomBar::SetMaxBet); }

  // The returned shared pointer keeps the player alive until the call is over, even if the game is
  // closed during it.
  void Spin() override { RequirePlayer()->Spin(); }
  void TriggerFeature(int featureId) override { RequirePlayer()->TriggerFeature(featureId); }
  void SetSpeed(float speed) override { RequirePlayer()->SetSpeed(speed); }

 private:
  // Calls the method if there is a player with that role. Holds the player, since a listener may close the game.
  template <class Role, class... Args>
  void Forward(void (Role::*method)(Args...), Args... args) {
    // Casting a null pointer gives null, so this one test covers a closed game and a missing role.
    // Args is deduced from the method and from the values, so both must agree exactly: an int for
    // a std::int64_t parameter does not compile.
    if (const auto player = std::dynamic_pointer_cast<Role>(_slotPlayer)) (*player.*method)(args...);
  }
  std::shared_ptr<IUltimateSlotPlayer> RequirePlayer() const;

  // Adds or removes the listeners that raise the player's events again on this object.
  void SetRelaying(ISlotPlayer& player, bool isOn);
  // kEvent names the event to raise on this object, `event` the player's event to listen to.
  template <auto kEvent, class... Args>
  void SetRelaying(Event<Args...>& event, bool isOn);
  template <auto kEvent, class... Args>
  void Relay(Args... args);

  // Null while no game is open.
  std::shared_ptr<IUltimateSlotPlayer> _slotPlayer;
};

}  // namespace qs::slots
