/*
 * Places a trophy in a reward list by creating its item view in the container, in the SetComplete
 * variant and with the achieved look forced on, whatever the trophy's own state. If no item can be
 * made, a warning names the season and rarity.
 */
#include "client/features/collectables/trophies/collectables_trophy_reward_view.h"

#include "base/log/log.h"
#include "client/features/collectables/trophies/ui/trophy_item_view.h"
#include "client/features/collectables/trophy_data.h"

template class qs::KnownComponent<qs::collectables::CollectablesTrophyRewardView>;

namespace qs::collectables {

void CollectablesTrophyRewardView::SetReward(std::shared_ptr<TrophyData> trophy,
                                             ICollectablesViewAssetsManager& assets) {
  if (!TrophyItemView::Create(trophy, *TrophyContainer, assets, PrestigeTrophyVariant::SetComplete,
                              /*forceShowAchieved=*/true)) {
    Log::Warn(this, "Unable to load trophy asset {0}_{1}", trophy->SeasonId, trophy->Rarity);
  }
}

}  // namespace qs::collectables
