/*
 * Feeds the orb wallet from two kinds of input. Whenever the uncollected rewards are updated, the
 * packs from accepted sources are counted and sent as the whole balance. Between these counts, two
 * kinds of push events are turned into additions. The accepted sources are also offered to
 * callers, as a deferred sequence.
 */
#include "client/features/wallet/impl/uncollected_orb_wallet_service.h"

#include <algorithm>

#include "api/charms/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/zarnel/spin_to_win_source.h"
#include "client/features/zarnel/zarnel_strikes_model.h"

namespace qs::wallet {
namespace {

using api::charms::ICharmSpinBoostPush;
using api::shared::IEventActionTriggered;
using api::shared::RewardSourceType;

// Tests for null first, because lists of rewards can have empty entries.
constexpr auto kIsPack = [](const auto& reward) {
  return reward && reward->Type == api::shared::RewardType::RewardPack;
};

}  // namespace

void UncollectedOrbWalletService::Initialize() {
  _dataRouter.Subscribe<IEventActionTriggered>({this, &UncollectedOrbWalletService::OnEventAction});
  _dataRouter.Subscribe<ICharmSpinBoostPush>({this, &UncollectedOrbWalletService::OnSpinBoosted});
  _rewards.Updated += {this, &UncollectedOrbWalletService::OnRewardsUpdated};
}

Seq<RewardSourceType> UncollectedOrbWalletService::RewardSources() const {
  // The list is built when the sequence is read, so the strike source follows the feature's state
  // at that time. The lambda captures only the strikes model, not this service.
  return Seq<RewardSourceType>::Deferred([&asyncStrikeRewards = _asyncStrikeRewards] {
    using enum RewardSourceType;
    std::vector sources{SpinToWin,
                        SpinToWinSeasonal,
                        SpinToWinDaily,
                        SpinToWinMini,
                        Starscapes,
                        PurchaseMultiplier,
                        PremiumMissionsObjective,
                        PremiumMissionsObjectiveCount,
                        MissionChaseMission,
                        MissionChaseObjective,
                        MissionChaseObjectiveCount,
                        TradeActionUrvDiamonds,
                        CharmsSpinBoost,
                        CharmsSpinToWinBoost,
                        JackpotTower};
    if (asyncStrikeRewards.IsFeatureEnabled()) sources.push_back(ZarnelStrikeReward);
    return sources;
  });
}

// Each uncollected pack is one orb, whatever its amount.
void UncollectedOrbWalletService::OnRewardsUpdated() {
  // Read once per update, so that all rewards are checked against the same list.
  const auto sources = RewardSources().ToVector();
  BalanceReceivedCallback(std::ranges::count_if(_rewards.UncollectedRewards(), [&](const auto& each) {
    return kIsPack(each->Item) && IndexOf(sources, each->Source) >= 0;
  }));
}

void UncollectedOrbWalletService::OnEventAction(const std::shared_ptr<IEventActionTriggered>& action) {
  // The source is optional, so it is tested before it is read. Events from anything but a spin to
  // win add no orbs here.
  if (!action || !action->Source || !zarnel::IsSpinToWin(*action->Source)) return;
  std::int64_t orbs = 0;
  for (const auto& each : action->Rewards) {
    const auto* pack = dynamic_cast<api::shared::IRewardPackReward*>(each.get());
    // Sums the amounts: packs of 2 and 3 announce 5 orbs. A reward of another type fails the cast
    // and adds nothing.
    if (pack && pack->Value) orbs += pack->Value->Amount;
  }
  // The wallet would queue a zero as an entry of its own, and a later UpdateBalance would use it
  // up without any visible change.
  if (orbs != 0) BalanceAddedCallback(orbs);
}

void UncollectedOrbWalletService::OnSpinBoosted(const std::shared_ptr<ICharmSpinBoostPush>& boost) {
  // Here each pack is one orb: two additional packs and one multiplier pack announce 3.
  const std::int64_t orbs = std::ranges::count_if(boost->AdditionalRewards, kIsPack) +
                            std::ranges::count_if(boost->MultiplierRewards, kIsPack);
  if (orbs != 0) BalanceAddedCallback(orbs);
}

}  // namespace qs::wallet
