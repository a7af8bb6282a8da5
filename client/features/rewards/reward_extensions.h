#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/time.h"
#include "client/core/utils/collection_item_type.h"
#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

class Reward;

// Flags for the kinds of wallet and collection that a list of rewards affects.
enum class UncollectedRewardCollectionTypes : std::uint8_t {
  None = 0,
  Coin = 1,
  Gems = 2,
  Zarnel = 4,
  Diamonds = 8,
  AllocatedItem = 16,
  LiveOpsCollectibles = 32,
  ZarnelBonuses = 64,
  WildCards = 128,
};
constexpr UncollectedRewardCollectionTypes operator|(UncollectedRewardCollectionTypes a,
                                                     UncollectedRewardCollectionTypes b) {
  return static_cast<UncollectedRewardCollectionTypes>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Contains(UncollectedRewardCollectionTypes types, UncollectedRewardCollectionTypes one) {
  return (static_cast<int>(types) & static_cast<int>(one)) != 0;
}

// The section in which the drop rates of a pack list a reward.
enum class RewardPackRewardResourceType { Unknown, Permanent, TimeLimited };

// Reward packs of one kind. Players know reward packs as orbs.
struct OrbGroup {
  int Count = 0;
  std::vector<std::shared_ptr<api::shared::IRewardPackReward>> Orbs;
};

// Shared queries about rewards. Strings are compared exactly, and a null reward matches no kind.
struct RewardExtensions {
  using Reward = std::shared_ptr<IReward>;
  using AllocatedItemReward = std::shared_ptr<api::shared::IAllocatedItemReward>;
  using CurrencyReward = std::shared_ptr<api::shared::ICurrencyReward>;
  using RewardPackReward = std::shared_ptr<api::shared::IRewardPackReward>;
  using CollectablesBoxReward = std::shared_ptr<api::shared::ICollectablesBoxReward>;

  static constexpr std::string_view OrbWithJackpotCardAssetIdSuffix = "_jackpot_card";
  static constexpr std::string_view BonusReadyTooltipType = "zarnel_tiers_bonus_ready";
  // Returned for a reward without an amount, and for an item that never expires.
  static constexpr std::int64_t kNoAmount = std::numeric_limits<std::int32_t>::min();
  static constexpr std::int64_t kNoExpiration = std::numeric_limits<std::int64_t>::min();

  static bool IsFrenzyActiveReward(const Reward& reward);
  static bool IsFrenzyZarnelMilestoneBoostReward(const Reward& reward);
  static bool IsFrenzyMultiplierReward(const Reward& reward);
  static bool IsFrenzySpark(const Reward& reward);
  static bool IsCoinZappyWin(const Reward& reward);
  static bool IsCoinZappyNearMiss(const Reward& reward);
  static bool IsMissionUpgradeReward(const Reward& reward);
  static bool IsZarnelSpinToWinUpgradeReward(const Reward& reward);
  static bool IsDailySpinUpgradeReward(const Reward& reward);
  static bool IsLabOverdriveActiveReward(const Reward& reward);
  static bool IsLabOverdriveMultiplierReward(const Reward& reward);
  static bool IsTutorialEndAllocatedItem(const AllocatedItemReward& reward);
  static bool IsCharmFragmentReward(const Reward& reward);
  static bool IsJackpotTowerCurrencyReward(const Reward& reward);
  // Throws InvalidCastException if the reward has type RewardPack but is not a pack.
  static bool IsJackpotCardOrb(const Reward& reward);

  // Compares the external name if checkExternalNameFirst is set and the item has one, otherwise the internal name.
  static bool CheckAllocatedItemNameIdentifier(const api::shared::IAllocatedItem& item, std::string_view identifier,
                                               bool checkExternalNameFirst);
  // Returns nullopt if the reward is not a label item.
  static std::optional<std::string> GetAllocatedItemLabel(const rewards::Reward& reward);
  // Returns the key of the reward's tooltip in the tiers; nullopt for an item that is not a label.
  static std::optional<std::string> GetTooltipType(const rewards::Reward& reward);

  // For an item, returns its duration in seconds. If there is no amount, logs a warning and returns kNoAmount.
  static std::int64_t GetAmount(const Reward& reward);
  static std::int64_t GetCurrencyAmountOrMinVal(const CurrencyReward& reward);
  // A missing amount counts as 0. The sums throw OverflowException on overflow.
  static std::int64_t GetTotalRewardByType(const RewardSeq& rewards, RewardType type);
  static std::int64_t GetTotalDiamondsAmount(const RewardSeq& rewards);
  // Counts only the first box.
  static int GetTotalWildcardsAmount(const RewardSeq& rewards);

  static effects::CollectionItemType GetRewardTypeIcon(const Reward& reward);
  static RewardPackRewardResourceType GetResourceType(RewardType type);
  static UncollectedRewardCollectionTypes GetRewardCollectionTypes(const RewardSeq& rewards);

  static bool HasDiamondRewards(const RewardSeq& rewards);
  static bool HasWildcardsRewards(const RewardSeq& rewards);
  static bool HasOnlyShardsRewards(const RewardSeq& rewards);  // also true for an empty sequence

  // Returns one group per asset, in order of first appearance.
  static Seq<OrbGroup> GroupOrbs(const Seq<RewardPackReward>& orbs);
  // Like GroupOrbs, but each reward that is not a pack gets its own group.
  static Seq<std::vector<Reward>> GroupSameRewardPacks(const RewardSeq& rewards);
  static bool IsSameRewardPack(const RewardPackReward& a, const RewardPackReward& b);
  static bool IsSameWildCardPoints(const CollectablesBoxReward& a, const CollectablesBoxReward& b);

  // "2d 5h"; empty for an item that does not expire.
  static std::string GetTimeDisplayString(const AllocatedItemReward& reward);
  static std::string GetCountdownString(TimeSpan time);
};

}  // namespace qs::rewards
