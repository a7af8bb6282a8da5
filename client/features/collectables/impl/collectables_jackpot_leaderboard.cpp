/*
 * Builds the jackpot leaderboard from the stored album, giving a default result when there is no
 * current album or no jackpot set in it.
 */
#include "client/features/collectables/collectables_jackpot_leaderboard.h"

#include "api/collectables/records.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/domain/collectables_manager.h"

namespace qs::collectables {

CollectablesJackpotLeaderboard CollectablesJackpotLeaderboard::Of(const CollectablesManager& data) {
  const auto album = CollectablesExtensions::GetCurrentAlbum(data);
  const auto set = album ? CollectablesExtensions::GetJackpotSet(album->Sets()) : nullptr;
  if (!set) return {};
  const SpecialReward& reward = set->SpecialReward();
  // A player without a rank gets 0, so 0 must not be shown as a place.
  return {.Items = reward.LeaderboardInfo(),
          .CurrentPlayerRank = reward.PlayerRank().value_or(0),
          .LeaderboardPlayerLimit = reward.PlayerLimit()};
}

}  // namespace qs::collectables
