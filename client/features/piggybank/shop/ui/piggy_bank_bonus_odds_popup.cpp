/*
 * Collects the ids of the reward packs in a payload, without duplicates, and fills the popup's
 * list with their drop rates.
 */
#include "client/features/piggybank/shop/ui/piggy_bank_bonus_odds_popup.h"

#include <algorithm>

#include "api/shared/records.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::piggybank {
namespace {

// Gives the template this popup's own item class instead of the shared base.
const bool kItemsListPacksOfCard = AmendSkeleton<PiggyBankBonusRewardPackDropRatesView>(
    "_itemTemplate", {.Make = &ComponentType::Of<PiggyBankBonusRewardPackDropRatesItemView>()});

}  // namespace

void PiggyBankBonusRewardPackDropRatesView::SetupView(const rewards::RewardPackDropRatesList& packs) {
  CreateDropRatesItemView(packs, true);
  SetupScrollView(0);
}

void PiggyBankBonusRewardPackDropRatesPresenter::SetPayload(rewards::RewardSeq rewards) {
  for (const auto& each : rewards.OfType<api::shared::IRewardPackReward>().ToVector()) {
    // Rewards without a value are skipped. Ids 7, 7 and 9 become 7 and 9, in the order of the
    // rewards.
    if (!each->Value || std::ranges::count(_rewardPackIds, each->Value->RewardPackId)) continue;
    _rewardPackIds.push_back(each->Value->RewardPackId);
  }
}

}  // namespace qs::piggybank
