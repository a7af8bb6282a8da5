/*
 * Works out what the game shows of a charm from the state shown so far and one new fact: a charge,
 * a bet or a socket status.
 */
#include "client/features/charms/in_game/impl/charm_in_game_character_data.h"

#include "client/features/charms/models/charm_socket_model.h"

namespace qs::charms {

using enum CharmInGameCharacterState;

CharmInGameCharacterState StateAfterCharge(CharmInGameCharacterState state, float before, float now) {
  if (state == MinimumBetLocked && now < before) return state;
  // NaN fails this comparison too and ends up here; written as now <= 0, it would fall through to
  // Charging.
  if (!(now > 0)) return KeepSpinning;
  return now < before ? Depleting : Charging;
}

CharmInGameCharacterState StateAfterBet(CharmInGameCharacterState state, std::int64_t totalBet, std::int64_t minBet) {
  if (state == Charged) return state;
  return totalBet < minBet ? MinimumBetLocked : KeepSpinning;
}

CharmInGameCharacterState StateAfterStatus(CharmInGameCharacterState state, CharmStatusType status) {
  if (status == CharmStatusType::InBoostActive) return Charged;
  return status == CharmStatusType::InCooldown ? Cooldown : state;
}

}  // namespace qs::charms
