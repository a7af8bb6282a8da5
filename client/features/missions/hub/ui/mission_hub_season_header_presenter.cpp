/*
 * Fills the season header with the reward tiers, their badges and the season's logo. Initialize
 * draws the present state and subscribes to the player's tier, and each change of that tier
 * repeats the whole configuration. The tier list and the logo are read afresh each time.
 */
#include "client/features/missions/hub/ui/mission_hub_season_header_presenter.h"

#include "base/log/log.h"
#include "client/core/monitoring/new_relic_events.h"
#include "client/features/missions/missions_hub_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/season_assets_download_manager.h"

namespace qs::missions {

void MissionHubSeasonHeaderPresenter::Initialize() {
  if (!_missionsHubModel.IsFeatureEnabled()) return;
  _tierRewardsModel.CurrentServerTier().OnChange += {this, &MissionHubSeasonHeaderPresenter::Configure};
  // OnChange reports later changes only, so the present tier is drawn here.
  Configure(_tierRewardsModel.CurrentServerTier().Value());
}

void MissionHubSeasonHeaderPresenter::Configure(std::shared_ptr<rewards::RewardTier> currentTier) {
  ConfigureTiers(currentTier);
  ConfigureLogo();
}

void MissionHubSeasonHeaderPresenter::ConfigureTiers(const std::shared_ptr<rewards::RewardTier>& currentTier) {
  const auto tiers = _tierRewardsModel.RewardTiers().Value();
  _monitoring.RecordEvent("TiersChanged",
                          {{"metadata_0", std::string("Reward is null: ") + (tiers ? "False" : "True")}});
  std::vector<MissionHubSeasonHeaderView::TierWithBadge> withBadges;
  // A null list leaves the vector empty, and the view then just removes its old items.
  if (tiers) {
    for (const auto& tier : *tiers) withBadges.emplace_back(tier, _seasonAssets.GetBadgeSprite(tier));
  }
  View().SetupRewardTiers(withBadges, currentTier);
}

void MissionHubSeasonHeaderPresenter::ConfigureLogo() {
  if (const auto season = _seasonAssets.GetNewSeasonLogoConfiguration()) {
    View().SetupLogo(*season);
  } else {
    // The view keeps the logo it has, and the next tier change tries again.
    Log::Warn(this, "SeasonHeader : Missing NewSeasonLogoConfiguration");
  }
}

}  // namespace qs::missions
