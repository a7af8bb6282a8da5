#pragma once

namespace qs::charms {

// How a game shows the charm in the socket.
enum class CharmInGameCharacterState {
  StartingInfo,      // just shown; its tooltip tells what it does
  MinimumBetLocked,  // the bet is too low to charge it
  KeepSpinning,      // it has no charge, or the player has just chosen another bet
  Charging,
  Depleting,
  Charged,  // its boost runs
  Cooldown
};

}  // namespace qs::charms
