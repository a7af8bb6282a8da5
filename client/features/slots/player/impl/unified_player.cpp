/*
 * Lets callers and listeners keep one object while the games behind it change. Setting a player
 * attaches relays that raise its events again here; Destroy detaches them, forgets the player and
 * waits for its teardown. The same list of events serves both directions, so each relay that is
 * added is also removed.
 */
#include "client/features/slots/player/impl/unified_player.h"

#include <exception>
#include <utility>

#include "base/exception.h"
#include "base/log/log.h"

namespace qs::slots {
namespace {

// Nobody else may own the player any more, and it must live until its teardown is over. If that fails, the lobby or the
// next game opens all the same.
Task<> DestroyPlayer(std::shared_ptr<IUltimateSlotPlayer> player) {
  try {
    co_await player->Destroy();
  } catch (...) {
    Log::Warn("UnifiedPlayer", "The game's teardown failed: {0}", std::current_exception());
  }
}

}  // namespace

void UnifiedPlayer::SetSpecificPlayer(std::shared_ptr<IUltimateSlotPlayer> slotPlayer) {
  // Checked first, so a null argument leaves the current player in place.
  if (!slotPlayer) throw ArgumentException("The slot player is null");
  // Destroy has to come before the next player is set, since it is what detaches the relays of the
  // old one.
  _slotPlayer = std::move(slotPlayer);
  SetRelaying(*_slotPlayer, true);
}

Task<> UnifiedPlayer::Destroy() {
  // Cleared before the teardown starts: meanwhile the queries answer as if no game were open, and
  // a second Destroy returns a finished task.
  auto player = std::exchange(_slotPlayer, nullptr);
  if (!player) return Task<>::FromResult();
  // Detached first, so events raised during the teardown do not reach the listeners of this
  // object.
  SetRelaying(*player, false);
  return DestroyPlayer(std::move(player));
}

IFreeSpinProvider* UnifiedPlayer::FreeSpinEligibilityProvider() const {
  return _slotPlayer ? _slotPlayer->FreeSpinEligibilityProvider() : nullptr;
}

std::shared_ptr<IBetConfiguration> UnifiedPlayer::BetConfiguration() const {
  return _slotPlayer ? _slotPlayer->BetConfiguration() : nullptr;
}

std::shared_ptr<const SlotBottomBarState> UnifiedPlayer::TryGetSlotBottomBar() const {
  // The cast gives null both without a player and for a player that lacks this role.
  const auto* bar = dynamic_cast<const IDecoupledBottomBar*>(_slotPlayer.get());
  return bar ? bar->TryGetSlotBottomBar() : nullptr;
}

std::shared_ptr<IUltimateSlotPlayer> UnifiedPlayer::RequirePlayer() const {
  if (!_slotPlayer) throw InvalidOperationException("No slot game is open");
  return _slotPlayer;
}

// A new player event must be added here, or listeners of this object will not receive it.
void UnifiedPlayer::SetRelaying(ISlotPlayer& player, bool isOn) {
  SetRelaying<&ISlotPlayer::PlayStarted>(player.PlayStarted, isOn);
  SetRelaying<&ISlotPlayer::PlayEnded>(player.PlayEnded, isOn);
  SetRelaying<&ISlotPlayer::SpinStarted>(player.SpinStarted, isOn);
  SetRelaying<&ISlotPlayer::SpinEnded>(player.SpinEnded, isOn);
  SetRelaying<&ISlotPlayer::AutoPlayToggled>(player.AutoPlayToggled, isOn);
  SetRelaying<&ISlotPlayer::PlayFeatureStarted>(player.PlayFeatureStarted, isOn);
  SetRelaying<&ISlotPlayer::PlayFeatureEnded>(player.PlayFeatureEnded, isOn);
  SetRelaying<&ISlotPlayer::BalanceInsufficient>(player.BalanceInsufficient, isOn);
  SetRelaying<&ISlotPlayer::HomeButtonPressed>(player.HomeButtonPressed, isOn);
  SetRelaying<&ISlotPlayer::ErrorOccured>(player.ErrorOccured, isOn);
  SetRelaying<&ISlotPlayer::GameRulesToggled>(player.GameRulesToggled, isOn);
}

template <auto kEvent, class... Args>
void UnifiedPlayer::SetRelaying(Event<Args...>& event, bool isOn) {
  // Built anew for each call; removal finds the earlier relay because object and method are the
  // same.
  const Callback<Args...> relay(this, &UnifiedPlayer::Relay<kEvent, Args...>);
  isOn ? event += relay : event -= relay;
}

// kEvent points to a member event: the relay on the player's SpinEnded raises this object's
// SpinEnded with the same arguments.
template <auto kEvent, class... Args>
void UnifiedPlayer::Relay(Args... args) {
  (this->*kEvent)(args...);
}

}  // namespace qs::slots
