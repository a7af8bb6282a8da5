#pragma once

#include <cstdint>
#include <string>

#include "client/features/charms/assets/charm_in_game_character_state.h"

namespace qs::charms {

enum class CharmStatusType;

// The charm in the socket, as the open game shows it. Its icon, charge bar and tooltips share one object.
struct CharmInGameCharacterData {
  CharmInGameCharacterState CharacterState = CharmInGameCharacterState::StartingInfo;
  float ChargingProgress = 0;  // 1 is full
  std::string CharmSkill;
  std::int64_t MinBetRequired = 0;  // 0 if any bet charges it
  std::string CharmType;
};

// What the game shows after the charge has changed. A charge that drains doesn't tell that the bet is high enough.
CharmInGameCharacterState StateAfterCharge(CharmInGameCharacterState state, float before, float now);
// After another bet was chosen. A running boost hides whether the bet would charge the charm.
CharmInGameCharacterState StateAfterBet(CharmInGameCharacterState state, std::int64_t totalBet, std::int64_t minBet);
// After the socket has reported a status. Only a boost and a cooldown change what is shown.
CharmInGameCharacterState StateAfterStatus(CharmInGameCharacterState state, CharmStatusType status);

}  // namespace qs::charms
