/*
 * Brings the client in line with rewards that the backend has already credited. The collectables
 * boxes among the autocollected rewards of the previous season are gathered into one list, which
 * goes to the album in a single call. The claim sends no request for a reward: it updates the
 * displayed coins and gems and starts a refresh of the live events.
 */
#include "client/features/seasons/turnover/impl/season_end_rewards_model.h"

#include "api/shared/records.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/seasons/season_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::seasons {
namespace {

using Boxes = std::vector<std::shared_ptr<api::shared::ICollectablesBoxAward>>;

void AddBoxes(const rewards::RewardSeq& rewards, Boxes& boxes) {
  for (const auto& each : rewards.OfType<api::shared::ICollectablesBoxReward>()) {
    // A reward without a box is skipped, so the album gets no null entries.
    if (each->Value) boxes.push_back(each->Value);
  }
}

}  // namespace

void SeasonEndRewardsModel::AddBoxesToAlbum() {
  const auto season = _seasons.CurrentSeason().Value();
  const auto previous = season ? season->PreviousSeasonInfo : nullptr;
  if (!previous || !previous->AutocollectedRewards) return;
  const auto [plain, packs] =
      rewards::UncollectedRewardsUtilities::SplitRewardPacks(rewards::RewardSeq(*previous->AutocollectedRewards));
  Boxes boxes;
  AddBoxes(plain, boxes);
  // AddBoxes picks out box rewards alone, so packs have to be opened here: a pack of coins and one
  // box adds that box.
  for (const auto& each : packs) AddBoxes(each->Value->Rewards, boxes);
  if (!boxes.empty()) _album.SynchroniseBoxes(boxes);
}

void SeasonEndRewardsModel::ClaimSeasonEndRewards() {
  _coins.SynchronizeDisplayBalance();
  _gems.SynchronizeDisplayBalance();
  // Spawn does not wait, so the method returns while the refresh may still be running.
  Spawn(_liveOps.Refresh());
}

}  // namespace qs::seasons
