/*
 * Classifies, measures and groups rewards by looking behind the common IReward pointer at the
 * concrete record. Private helpers cast the pointer and fetch the record's value, with null for a
 * wrong kind or a missing value, and the name queries compare a string of what they get. The
 * amount functions read numbers from the same records, and the sums count a missing number as 0.
 * Both grouping functions defer their work and use Group with the asset id as key.
 */
#include "client/features/rewards/reward_extensions.h"

#include <algorithm>
#include <map>

#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/utils/timer_utils.h"
#include "client/features/rewards/collectable_boxes.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/reward_type_extensions.h"
#include "client/features/rewards/wrapped_reward_extension.h"

namespace qs::rewards {
namespace {

using api::shared::AllocatedItem;
using api::shared::AllocatedItemType;
using api::shared::CurrencyAward;
using RewardPtr = std::shared_ptr<IReward>;

// Gives null for a null pointer as well as for a record of another type, so one test covers both.
// The result belongs to the reward and must not be kept longer.
template <class Record>
Record* As(const RewardPtr& reward) {
  return dynamic_cast<Record*>(reward.get());
}

// The type field and the record must agree: a record of the right class under another RewardType
// gives null.
const AllocatedItem* ItemOf(const RewardPtr& reward) {
  if (TypeOf(reward) != RewardType::AllocatedItem) return nullptr;
  const auto* record = As<api::shared::IAllocatedItemReward>(reward);
  return record ? record->Value.get() : nullptr;
}

const AllocatedItem* ItemOf(const RewardPtr& reward, AllocatedItemType type) {
  const AllocatedItem* item = ItemOf(reward);
  return item && item->ItemType == type ? item : nullptr;
}

bool IsLabel(const RewardPtr& reward, std::string_view internalName) {
  const AllocatedItem* item = ItemOf(reward, AllocatedItemType::Label);
  return item && item->InternalName == internalName;
}

bool IsItem(const RewardPtr& reward, AllocatedItemType type, std::string_view externalName) {
  const AllocatedItem* item = ItemOf(reward, type);
  return item && item->ExternalName == externalName;
}

bool IsDescribed(const RewardPtr& reward, std::string_view description) {
  const AllocatedItem* item = ItemOf(reward);
  return item && item->Description == description;
}

// Unlike ItemOf, this does not look at the reward's type: a currency record is enough, whatever
// RewardType it carries.
const CurrencyAward* CurrencyOf(const RewardPtr& reward) {
  const auto* record = As<api::shared::ICurrencyReward>(reward);
  return record ? record->Value.get() : nullptr;
}

bool IsDiamonds(const RewardPtr& reward) {
  const CurrencyAward* currency = CurrencyOf(reward);
  return currency && currency->Type == "diamonds";
}

const std::string& AssetIdOf(const api::shared::IRewardPackReward& reward) {
  // Gives the function something to return by reference when there is no value. Packs without a
  // value thus share one empty id and count as the same pack.
  static const std::string none;
  return reward.Value ? reward.Value->AssetId : none;
}

std::int64_t ValueForType(const RewardPtr& reward, RewardType type) {
  if (TypeOf(reward) != type) return 0;
  if (const auto* currency = As<api::shared::ICurrencyReward>(reward)) {
    return currency->Value ? currency->Value->Value.value_or(0) : 0;
  }
  if (const auto* value = As<api::shared::IValueReward>(reward)) return value->Value;
  if (const auto* value = As<api::shared::INullableLongValueReward>(reward)) return value->Value.value_or(0);
  return 0;
}

// Groups are ordered by their first item. An item without a key gets its own group.
template <class Item, class Key>
std::vector<std::vector<Item>> Group(const Seq<Item>& items, Key keyOf) {
  std::vector<std::vector<Item>> groups;
  std::map<std::string, std::size_t> places;
  for (const Item& item : items) {
    const std::optional<std::string> key = keyOf(item);
    // For the keys A, none, B, A the places are 0, 1, 2 and 0, so the first and last item share a
    // group. try_emplace gives back the old place of a known key; a place equal to the size means
    // a new group.
    const std::size_t place = key ? places.try_emplace(*key, groups.size()).first->second : groups.size();
    if (place == groups.size()) groups.emplace_back();
    groups[place].push_back(item);
  }
  return groups;
}

}  // namespace

RewardType TypeOf(const std::shared_ptr<IReward>& reward) { return reward ? reward->Type : RewardType::Unknown; }

bool RewardExtensions::IsFrenzyActiveReward(const Reward& reward) {
  const AllocatedItem* item = ItemOf(reward, AllocatedItemType::Label);
  // A label that has an external name is judged by that alone: with another external name, the
  // internal name frenzy_active does not count.
  return item && CheckAllocatedItemNameIdentifier(*item, "frenzy_active", true);
}

bool RewardExtensions::IsFrenzyZarnelMilestoneBoostReward(const Reward& reward) {
  return IsItem(reward, AllocatedItemType::ZarnelMilestoneBoost, "frenzy_zarnel_milestone_boost");
}

bool RewardExtensions::IsFrenzyMultiplierReward(const Reward& reward) {
  return IsItem(reward, AllocatedItemType::RewardMultiplier, "frenzy_multiplier");
}

bool RewardExtensions::IsFrenzySpark(const Reward& reward) {
  return IsItem(reward, AllocatedItemType::ExtraTimeBonus, "frenzy_spark");
}

bool RewardExtensions::IsCoinZappyWin(const Reward& reward) { return IsLabel(reward, "coin_zappy"); }

bool RewardExtensions::IsCoinZappyNearMiss(const Reward& reward) { return IsLabel(reward, "near_miss_coin_zappy"); }

bool RewardExtensions::IsMissionUpgradeReward(const Reward& reward) {
  return IsLabel(reward, "zarnel_tiers_mission_upgrade");
}

bool RewardExtensions::IsZarnelSpinToWinUpgradeReward(const Reward& reward) {
  return IsLabel(reward, "zarnel_tiers_zarnel_spin_to_win");
}

bool RewardExtensions::IsDailySpinUpgradeReward(const Reward& reward) {
  return IsLabel(reward, "zarnel_tiers_daily_spin_upgrade");
}

bool RewardExtensions::IsLabOverdriveActiveReward(const Reward& reward) {
  // The description decides, and the item may be of any AllocatedItemType.
  return IsDescribed(reward, "collectables_frenzy");
}

bool RewardExtensions::IsLabOverdriveMultiplierReward(const Reward& reward) {
  return IsDescribed(reward, "collectables_frenzy_multiplier");
}

bool RewardExtensions::IsTutorialEndAllocatedItem(const AllocatedItemReward& reward) {
  // Neither the reward's type nor the item's type is looked at; the internal name decides.
  return reward && reward->Value && reward->Value->InternalName == "ftue_v4_complete_item";
}

bool RewardExtensions::IsCharmFragmentReward(const Reward& reward) {
  const CurrencyAward* currency = CurrencyOf(reward);
  // Only the last part counts: ruby_fragment matches, fragment_ruby does not.
  return currency && Split(currency->Type, '_').back() == "fragment";
}

bool RewardExtensions::IsJackpotTowerCurrencyReward(const Reward& reward) {
  const CurrencyAward* currency = CurrencyOf(reward);
  return currency && currency->Type.starts_with("jackpot_tower_currency");
}

bool RewardExtensions::IsJackpotCardOrb(const Reward& reward) {
  if (TypeOf(reward) != RewardType::RewardPack) return false;
  const auto* pack = As<api::shared::IRewardPackReward>(reward);
  if (!pack) throw InvalidCastException("The reward is said to be a reward pack and is none.");
  return AssetIdOf(*pack).ends_with(OrbWithJackpotCardAssetIdSuffix);
}

bool RewardExtensions::CheckAllocatedItemNameIdentifier(const api::shared::IAllocatedItem& item,
                                                        std::string_view identifier, bool checkExternalNameFirst) {
  const bool isExternal = checkExternalNameFirst && !item.GetExternalName().empty();
  return (isExternal ? item.GetExternalName() : item.GetInternalName()) == identifier;
}

// rewards::Reward is the wrapper class, whereas plain Reward means the shared pointer inside
// RewardExtensions. The label is read from the wrapped record, so a reward created by the client,
// which wraps none, gives nullopt.
std::optional<std::string> RewardExtensions::GetAllocatedItemLabel(const rewards::Reward& reward) {
  const auto* record = As<api::shared::IAllocatedItemReward>(reward.RawReward);
  if (!record || !record->Value || record->Value->ItemType != AllocatedItemType::Label) return std::nullopt;
  return record->Value->InternalName;
}

std::optional<std::string> RewardExtensions::GetTooltipType(const rewards::Reward& reward) {
  if (reward.Type == RewardType::AllocatedItem) return GetAllocatedItemLabel(reward);
  if (reward.Type == RewardType::ExtraZarnelBonus) return std::string(BonusReadyTooltipType);
  // An empty string is not nullopt: other types get this, and an allocated item without a label
  // gets nullopt.
  return "";
}

// The first record type that fits decides. kNoAmount and kNoExpiration are large negative numbers,
// so callers must test for them before they add amounts up. A collectible without a value gives 0
// instead, and an item without a value counts as one that never expires.
std::int64_t RewardExtensions::GetAmount(const Reward& reward) {
  if (const auto currency = std::dynamic_pointer_cast<api::shared::ICurrencyReward>(reward)) {
    return GetCurrencyAmountOrMinVal(currency);
  }
  if (const auto* value = As<api::shared::IValueReward>(reward)) return value->Value;
  if (const auto* collectible = As<api::shared::ILiveOpsCollectibleReward>(reward)) {
    return collectible->Value ? collectible->Value->Quantity : 0;
  }
  if (const auto* item = As<api::shared::IAllocatedItemReward>(reward)) {
    const auto seconds = item->Value ? item->Value->OriginalExpirationInSeconds : std::nullopt;
    return seconds ? *seconds : kNoExpiration;
  }
  Log::Warn(nullptr, "Attempted to get amount from an unsupported reward type: {0}",
            reward ? reward->GetRecordType().Name : "none");
  return kNoAmount;
}

std::int64_t RewardExtensions::GetCurrencyAmountOrMinVal(const CurrencyReward& reward) {
  if (reward && reward->Value && reward->Value->Value) return *reward->Value->Value;
  Log::Warn(nullptr, "Attempted to get amount from a reward without value");
  return kNoAmount;
}

// Other types add 0: Gems 5, Coins 10 and Gems without a number give 5 for Gems.
std::int64_t RewardExtensions::GetTotalRewardByType(const RewardSeq& rewards, RewardType type) {
  return rewards.Sum([type](const Reward& reward) { return ValueForType(reward, type); });
}

std::int64_t RewardExtensions::GetTotalDiamondsAmount(const RewardSeq& rewards) {
  return rewards.Where(IsDiamonds).Sum([](const Reward& reward) {
    const std::int64_t amount = GetAmount(reward);
    // Turns the kNoAmount of a diamond reward without a number into 0, so 20 and a missing amount
    // add up to 20. CurrencyOf cannot be null here, since IsDiamonds has let the reward through.
    return CurrencyOf(reward)->Value ? amount : 0;
  });
}

int RewardExtensions::GetTotalWildcardsAmount(const RewardSeq& rewards) {
  // The loop returns in its first pass: boxes with 3 and 4 shards give 3. A first box without a
  // value gives 0, whatever follows it.
  for (const auto& box : rewards.OfType<api::shared::ICollectablesBoxReward>()) {
    return box->Value ? box->Value->WildcardShardAmount : 0;
  }
  return 0;
}

effects::CollectionItemType RewardExtensions::GetRewardTypeIcon(const Reward& reward) {
  const CurrencyAward* currency = CurrencyOf(reward);
  const bool isZarnel = currency && currency->Type == "tutorial_zarnel_currency";
  return RewardTypeExtensions::ToIconType(isZarnel ? RewardType::Zarnel : TypeOf(reward));
}

// Types without a case here are Unknown, so a new RewardType needs its own case to get a section.
RewardPackRewardResourceType RewardExtensions::GetResourceType(RewardType type) {
  switch (type) {
    case RewardType::AllocatedItem:
    case RewardType::Coins:
    case RewardType::ExtraZarnelBonus:
    case RewardType::Zarnel:
    case RewardType::Gems:
    case RewardType::Currency:
      return RewardPackRewardResourceType::Permanent;
    case RewardType::CollectablesBox:
    case RewardType::LiveopsCollectible:
      return RewardPackRewardResourceType::TimeLimited;
    default:
      return RewardPackRewardResourceType::Unknown;
  }
}

UncollectedRewardCollectionTypes RewardExtensions::GetRewardCollectionTypes(const RewardSeq& rewards) {
  using Types = UncollectedRewardCollectionTypes;
  static constexpr std::pair<RewardType, Types> kTypes[] = {
      {RewardType::Coins, Types::Coin},
      {RewardType::Gems, Types::Gems},
      {RewardType::Zarnel, Types::Zarnel},
      {RewardType::AllocatedItem, Types::AllocatedItem},
      {RewardType::LiveopsCollectible, Types::LiveOpsCollectibles},
      {RewardType::ExtraZarnelBonus, Types::ZarnelBonuses},
  };
  // Flags are joined with a bitwise or, so duplicates and order do not matter: two Coins and one
  // Gems give 1 | 1 | 2 = 3.
  Types found = Types::None;
  for (const Reward& reward : rewards) {
    for (const auto& [type, flag] : kTypes) {
      if (TypeOf(reward) == type) found = found | flag;
    }
    // Diamonds are known by their currency name and not by a RewardType, so the table does not
    // hold them.
    if (IsDiamonds(reward)) found = found | Types::Diamonds;
  }
  const auto wildCards = CollectableBoxes::GetWildCardsFromRewards(rewards);
  return wildCards.begin() == wildCards.end() ? found : found | Types::WildCards;
}

bool RewardExtensions::HasDiamondRewards(const RewardSeq& rewards) {
  return rewards.Any([](const Reward& reward) {
    // Goes by the wrapped type and not by IsDiamonds, so a change to IsDiamonds does not reach
    // this query.
    return WrappedRewardExtension::ToWrappedRewardType(reward) == WrappedRewardType::Diamonds;
  });
}

bool RewardExtensions::HasWildcardsRewards(const RewardSeq& rewards) {
  return rewards.Any([](const Reward& reward) {
    return WrappedRewardExtension::ToWrappedRewardType(reward) == WrappedRewardType::CollectableBox;
  });
}

bool RewardExtensions::HasOnlyShardsRewards(const RewardSeq& rewards) {
  return rewards.All([](const Reward& reward) {
    const WrappedRewardType type = WrappedRewardExtension::ToWrappedRewardType(reward);
    return type == WrappedRewardType::NormalShards || type == WrappedRewardType::SpecialShards;
  });
}

Seq<OrbGroup> RewardExtensions::GroupOrbs(const Seq<RewardPackReward>& orbs) {
  // The lambda keeps its own copy of the sequence, because it may run after the caller's reference
  // has ended. The orbs must not be null, as their key is read through the pointer.
  return Seq<OrbGroup>::Deferred([orbs] {
    std::vector<OrbGroup> groups;
    for (auto& group : Group(orbs, [](const auto& orb) { return std::optional(AssetIdOf(*orb)); })) {
      // Braces evaluate from left to right, so the size is read before the group is moved away.
      groups.push_back({static_cast<int>(group.size()), std::move(group)});
    }
    return groups;
  });
}

Seq<std::vector<std::shared_ptr<IReward>>> RewardExtensions::GroupSameRewardPacks(const RewardSeq& rewards) {
  // A pack, a coin reward and a second pack with the same asset give two groups: both packs, then
  // the coins. A null reward also stands alone.
  return Seq<std::vector<Reward>>::Deferred([rewards] {
    return Group(rewards, [](const Reward& reward) -> std::optional<std::string> {
      const auto* pack = As<api::shared::IRewardPackReward>(reward);
      return pack ? std::optional(AssetIdOf(*pack)) : std::nullopt;
    });
  });
}

bool RewardExtensions::IsSameRewardPack(const RewardPackReward& a, const RewardPackReward& b) {
  return a && b && AssetIdOf(*a) == AssetIdOf(*b);
}

bool RewardExtensions::IsSameWildCardPoints(const CollectablesBoxReward& a, const CollectablesBoxReward& b) {
  // Unlike in IsSameRewardPack, a missing value matches nothing here, not even another missing
  // one.
  return a && b && a->Value && b->Value && a->Value->WildcardShardAmount == b->Value->WildcardShardAmount;
}

std::string RewardExtensions::GetTimeDisplayString(const AllocatedItemReward& reward) {
  // 190800 seconds are 2 days and 5 hours, shown as 2d 5h. An item without an expiry is passed on
  // as a span of 0.
  const auto seconds = reward && reward->Value ? reward->Value->OriginalExpirationInSeconds : std::nullopt;
  return GetCountdownString(TimeSpan::FromSeconds(seconds.value_or(0)));
}

std::string RewardExtensions::GetCountdownString(TimeSpan time) {
  using utils::TimerUtils;
  return TimerUtils::GenerateCountDownDescription(
      TimerUtils::TimerFormat::FirstTwoNonZeroValuesWithLettersSeparatedBySpace, time,
      TimerUtils::IgnoreLocalizationKey, TimerUtils::IgnoreLocalizationKey);
}

}  // namespace qs::rewards
