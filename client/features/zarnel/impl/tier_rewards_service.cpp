/*
 * Turns the backend's tiers, milestones and boosts into the client's reward tiers and passes on
 * the player's current tier. Reward sets come with the initial data or on their own, and both ways
 * end in UpdateRewardTiers. Player updates take a separate path, where a version check drops
 * outdated ones before TierIdReceived is raised.
 */
#include "client/features/zarnel/impl/tier_rewards_service.h"

#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/container.h"
#include "client/core/network/data_router.h"
#include "client/features/rewards/reward.h"
#include "client/features/zarnel/zarnel_milestone_boost_extensions.h"

namespace qs::zarnel {
namespace {

std::shared_ptr<rewards::RewardMilestone> ConvertMilestone(api::shared::IZarnelMilestone& source) {
  auto milestone = std::make_shared<rewards::RewardMilestone>();
  milestone->RequiredQSPoints = source.Amount;
  for (const auto& each : source.Rewards) {
    // Energy is left out here, so it is also missing from the tier rewards that ConvertTiers
    // copies from a milestone.
    if (!each || each->Type == rewards::RewardType::Energy) continue;
    milestone->Rewards.push_back(std::make_shared<rewards::Reward>(each));
  }
  return milestone;
}

rewards::RewardTierList ConvertTiers(const network::RecordList<api::shared::IZarnelTier>& sources) {
  rewards::RewardTierList tiers;
  api::shared::IZarnelTier* previous = nullptr;
  for (const auto& source : sources) {
    if (!source) continue;
    // The index counts the tiers kept so far, so a null source leaves no gap: for A, null, B the
    // indices are 0 for A and 1 for B.
    auto tier = std::make_shared<rewards::RewardTier>(rewards::RewardTier{
        .Id = source->Id, .Name = source->Name, .From = source->From, .TierIndex = static_cast<int>(tiers.size())});
    for (const auto& each : source->Milestones) {
      if (each) tier->Milestones.push_back(ConvertMilestone(*each));
    }
    // The previous tier's last milestone unlocks this tier, so this tier shows what that milestone grants.
    if (previous) {
      // The last entry of the list is the converted form of previous, because both are updated
      // together at the end of the loop. The first tier gets no rewards this way.
      if (!tiers.back()->Milestones.empty()) tier->Rewards = tiers.back()->Milestones.back()->Rewards;
      tier->Tooltips = previous->Tooltips;
    }
    tiers.push_back(std::move(tier));
    previous = source.get();
  }
  return tiers;
}

// Returns the first match in tier order, or null. The result is shared with the list, so changing
// it changes the tier's milestone.
std::shared_ptr<rewards::RewardMilestone> FindMilestone(const rewards::RewardTierList& tiers, std::int64_t points) {
  for (const auto& tier : tiers) {
    for (const auto& each : tier->Milestones) {
      if (each->RequiredQSPoints == points) return each;
    }
  }
  return nullptr;
}

}  // namespace

TierRewardsService::TierRewardsService() {
  auto& dataRouter = Inject<network::IDataRouterService>();
  dataRouter.Subscribe<api::init::IInitData>({this, &TierRewardsService::OnInitData});
  dataRouter.Subscribe<api::shared::IPlayer>({this, &TierRewardsService::OnPlayerUpdated});
  dataRouter.Subscribe<api::shared::IZarnelRewardSet>({this, &TierRewardsService::UpdateRewardTiers});
}

void TierRewardsService::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  UpdateRewardTiers(data->ZarnelRewardSet);
}

// Responses can arrive out of order, so a late one may hold an older tier.
void TierRewardsService::OnPlayerUpdated(const std::shared_ptr<api::shared::IPlayer>& player) {
  // Must precede the version check: after an account at version 250, a new one at version 3 would
  // be ignored.
  if (_account.HasChanged(*player)) Reset();
  // Such an update leaves before its version is recorded, so it can't make a later one look
  // outdated.
  if (!player->Zarnel) return;
  if (player->UpdateVersion) {
    // Equal versions pass. After version 7, a 6 is dropped, while 7 and 8 go through. An update
    // without a version always goes through and leaves the last one as it is.
    if (_lastUserUpdateVersion && *player->UpdateVersion < *_lastUserUpdateVersion) return;
    _lastUserUpdateVersion = player->UpdateVersion;
  }
  TierIdReceived(player->Zarnel->TierId);
}

void TierRewardsService::UpdateRewardTiers(const std::shared_ptr<api::shared::IZarnelRewardSet>& set) {
  if (!set || !set->ZarnelTiers) return;
  const rewards::RewardTierList tiers = ConvertTiers(*set->ZarnelTiers);
  const auto boosts = ZarnelMilestoneBoostExtensions::ConvertToBoostedRewardData(Seq(set->BoostRewards).WhereNotNull());
  for (const auto& boost : boosts) {
    // A boost is matched by its exact number of points, and dropped if no milestone requires that
    // many.
    if (const auto milestone = FindMilestone(tiers, boost->MilestoneValue)) milestone->MilestoneExtraReward = boost;
  }
  RewardsReceived(tiers);
}

}  // namespace qs::zarnel
