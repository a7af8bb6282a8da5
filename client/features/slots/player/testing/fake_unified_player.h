#pragma once

#include <cstdint>
#include <memory>

#include "client/features/slots/unified_player.h"

namespace qs::slots {

// Implements the methods of IUltimateSlotPlayer as no-ops. Interface is that class or one derived from it.
template <class Interface>
class FakeSlotPlayer : public Interface {
 public:
  Rectangle RenderRect() const override { return {}; }
  bool IsAutoPlaying() const override { return false; }
  void SetIsAutoPlaying(bool) override {}
  bool IsPlaying() const override { return false; }
  bool IsPlayingFeature() const override { return false; }
  bool Interactable() const override { return false; }
  void SetInteractable(bool) override {}
  bool IsPaused() const override { return false; }
  void SetIsPaused(bool) override {}
  bool IsMuted() const override { return false; }
  void SetIsMuted(bool) override {}
  IFreeSpinProvider* FreeSpinEligibilityProvider() const override { return nullptr; }
  std::shared_ptr<IBetConfiguration> BetConfiguration() const override { return nullptr; }
  void Spin() override {}
  void SetBet(std::int64_t) override {}
  void SetMinMaxBets(std::int64_t, std::int64_t) override {}
  Task<> Destroy() override { return Task<>::FromResult(); }
  void TriggerFeature(int) override {}
  void SetSpeed(float) override {}
};

// An IUnifiedPlayer that does nothing, for a test that overrides one or two methods. A test that plays a game uses the
// real one with a ScriptedPlayer.
class FakeUnifiedPlayer : public FakeSlotPlayer<IUnifiedPlayer> {
 public:
  void CancelKeyboardInput() override {}
  std::shared_ptr<const SlotBottomBarState> TryGetSlotBottomBar() const override { return nullptr; }
  void ToggleGameRules(bool) override {}
  void IncreaseBet() override {}
  void DecreaseBet() override {}
  void SetMaxBet() override {}
  void SetSpecificPlayer(std::shared_ptr<IUltimateSlotPlayer>) override {}
};

}  // namespace qs::slots
