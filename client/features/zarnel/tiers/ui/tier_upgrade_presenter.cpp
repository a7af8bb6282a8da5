/*
 * Shows the new tier, hands over its wildcards when the popup opens, and settles the rest when it
 * closes. Initialize reads the tier throughout, so the payload has to be set before it runs. The
 * bonus stack, the seen mark and the leaderboard notice wait for CloseView.
 */
#include "client/features/zarnel/tiers/ui/tier_upgrade_presenter.h"

#include <utility>

#include "api/shared/records.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/collectable_boxes.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/season_assets_download_manager.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"

namespace qs::zarnel {

void TierUpgradePresenter::Initialize() {
  IgnoreBackButton = true;
  View().CloseClicked += {this, &TierUpgradePresenter::CloseView};
  View().Configure({.TierName = _tier->Name,
                    .TierIndex = _tier->TierIndex,
                    .IsTierFive = TierExtensions::IsTierFive(*_tier),
                    .TierSprite = _seasonAssets.GetBadgeSprite(_tier),
                    .Rewards = _tier->Rewards,
                    .Tooltips = _tier->Tooltips,
                    .IsV2Enabled = _extraTiers.IsFeatureEnabled()});
  _missions.GetMissions().Ignore();  // the tier can bring other missions
  AddWildcards();
}

void TierUpgradePresenter::AddWildcards() {
  // A reward may have no RawReward, so the nulls are filtered out before the wildcards are looked
  // up.
  const auto rewards = Seq(_tier->Rewards).Select([](const auto& each) { return each->RawReward; });
  auto wildcards = rewards::CollectableBoxes::GetWildCardsFromRewards(rewards.WhereNotNull()).ToVector();
  if (!wildcards.empty()) _wildcards.AddCollectedWildCardRewards(std::move(wildcards));
}

void TierUpgradePresenter::CloseView() {
  // std::exchange returns the old value: the first call gets false and goes on, a second gets true
  // and stops here. The bonus stack therefore grows by one per popup, even if close is clicked
  // twice.
  if (std::exchange(_isSeen, true)) return;
  _bonus.IncrementStackCount(1);
  // The tier is marked as seen before the current tier is synchronised, and the popup itself
  // closes only after both calls.
  _tierRewards.SetUpgradedTierSeen(_tier->Id);
  _tierRewards.SynchroniseCurrentTier();
  if (TierExtensions::IsTierFive(*_tier)) _leaderboard.NotifyNewLeaderboardAvailable();
  BaseClosablePresenter::CloseView();
}

}  // namespace qs::zarnel
