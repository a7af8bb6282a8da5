/*
 * Reads the experience from a player record in either of the two forms it can take.
 */
#include "client/features/account/player_extensions.h"

#include "api/shared/records.h"

namespace qs::account {

std::shared_ptr<api::shared::IPlayerExperience> GetExperience(api::shared::IPlayer& player) {
  using api::shared::PlayerExperience;
  if (player.Experience) return player.Experience;
  // Tests for presence, so 0 XP still gives a record.
  if (!player.Level || !player.Xp) return nullptr;
  return std::make_shared<PlayerExperience>(PlayerExperience{.Xp = *player.Xp, .Level = *player.Level});
}

}  // namespace qs::account
