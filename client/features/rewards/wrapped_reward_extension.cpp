/*
 * Decides which view type a reward gets and converts between raw and wrapped rewards. The type is
 * worked out once, when a WrappedReward is constructed: first from the RewardType, then, for
 * currencies and allocated items, from a closer look at the reward. SplitRewardPacks later relies
 * on that stored type, while the trophy split and the Starscapes filter examine the raw reward
 * again, because neither kind has a view type of its own.
 */
#include "client/features/rewards/wrapped_reward_extension.h"

#include "api/shared/records.h"
#include "base/exception.h"
#include "client/features/collectables/collectables_trophies_extension.h"
#include "client/features/rewards/base_multiplier_reward.h"
#include "client/features/rewards/impl/starscapes_currency.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::rewards {
namespace {

using RewardPtr = std::shared_ptr<IReward>;
using Trophy = std::shared_ptr<collectables::TrophyData>;

api::shared::ICurrencyReward& ToCurrency(const RewardPtr& reward) {
  if (const auto* currency = dynamic_cast<api::shared::ICurrencyReward*>(reward.get())) return *currency;
  throw InvalidCastException("The reward is said to be a currency and is none.");
}

WrappedRewardType TypeOfCurrency(const RewardPtr& reward) {
  const auto& currency = ToCurrency(reward);
  const std::string type = currency.Value ? currency.Value->Type : "";
  if (type == "diamonds") return WrappedRewardType::Diamonds;
  if (type == "normal_shards") return WrappedRewardType::NormalShards;
  if (type == "special_shards") return WrappedRewardType::SpecialShards;
  if (type == "tutorial_zarnel_currency") return WrappedRewardType::TutorialZarnelCurrency;
  // Reached only when none of the four names matched. A currency that is no charm fragment either
  // becomes Unknown.
  if (RewardExtensions::IsCharmFragmentReward(reward)) return WrappedRewardType::CharmFragment;
  return WrappedRewardType::Unknown;
}

// The first match wins, and an item that is none of the special kinds stays a plain AllocatedItem,
// never Unknown.
WrappedRewardType TypeOfItem(const RewardPtr& reward) {
  if (RewardExtensions::IsCoinZappyWin(reward)) return WrappedRewardType::CoinZappyWin;
  if (RewardExtensions::IsCoinZappyNearMiss(reward)) return WrappedRewardType::CoinZappyNearMiss;
  if (RewardExtensions::IsFrenzySpark(reward)) return WrappedRewardType::FrenzySpark;
  return WrappedRewardType::AllocatedItem;
}

// Compares types, not reward objects: if RewardTypes has an entry of type Coins, every coins
// reward matches and a badge does not. Without a multiplier nothing matches.
bool Multiplies(const WrappedRewardExtension::Multiplier& multiplier, RewardType type) {
  if (!multiplier) return false;
  for (const auto& each : multiplier->RewardTypes) {
    if (each->Type == type) return true;
  }
  return false;
}

// Gives null for whatever is not a trophy, which SplitCollectablesTrophies takes as the sign to
// keep the reward among the others. The award is parsed only after the trophy check has passed.
Trophy ToTrophy(const RewardPtr& reward) {
  const auto* currency = dynamic_cast<api::shared::ICurrencyReward*>(reward.get());
  if (!currency || !currency->Value) return nullptr;
  if (!collectables::CollectablesTrophiesExtension::IsCollectablesTrophy(*currency->Value)) return nullptr;
  return collectables::CollectablesTrophiesExtension::ParseTrophyAward(*currency->Value);
}

}  // namespace

// Type is computed from the member Reward, since the parameter has been moved from by then. This
// works because the class declares Reward before Type, and members are initialised in the order of
// declaration; swapping the two fields would read Reward before it exists.
WrappedReward::WrappedReward(std::shared_ptr<IReward> reward,
                             std::shared_ptr<const BaseMultiplierReward> multiplierReward)
    : Reward(std::move(reward)),
      Type(WrappedRewardExtension::ToWrappedRewardType(Reward)),
      MultiplierReward(std::move(multiplierReward)) {}

WrappedRewardList WrappedRewardExtension::ToWrappedRewards(const RewardSeq& rewards, const Multiplier& multiplier) {
  WrappedRewardList wrapped;
  for (const auto& reward : rewards) wrapped.push_back(ToWrappedReward(reward, multiplier));
  return wrapped;
}

std::shared_ptr<const WrappedReward> WrappedRewardExtension::ToWrappedReward(const RewardPtr& reward,
                                                                             const Multiplier& multiplier) {
  // A multiplier that does not cover the reward's type is replaced by null, so a multiplier in the
  // result means that it applies to this reward.
  return std::make_shared<const WrappedReward>(reward, Multiplies(multiplier, TypeOf(reward)) ? multiplier : nullptr);
}

// Only currencies and allocated items need a look inside the reward; the other types listed map
// one to one, and the rest become Unknown instead of failing.
WrappedRewardType WrappedRewardExtension::ToWrappedRewardType(const RewardPtr& reward) {
  switch (TypeOf(reward)) {
    case RewardType::Currency:
      return TypeOfCurrency(reward);
    case RewardType::AllocatedItem:
      return TypeOfItem(reward);
    case RewardType::Badge:
      return WrappedRewardType::Badge;
    case RewardType::Coins:
      return WrappedRewardType::Coins;
    case RewardType::ExtraZarnelBonus:
      return WrappedRewardType::ExtraZarnelBonus;
    case RewardType::Zarnel:
      return WrappedRewardType::Zarnel;
    case RewardType::Vault:
      return WrappedRewardType::Vault;
    case RewardType::Random:
      return WrappedRewardType::Random;
    case RewardType::Tokens:
      return WrappedRewardType::Tokens;
    case RewardType::ContributionCoins:
      return WrappedRewardType::ContributionCoins;
    case RewardType::LeaguePoints:
      return WrappedRewardType::LeaguePoints;
    case RewardType::Energy:
      return WrappedRewardType::Energy;
    case RewardType::CollectablesBox:
      return WrappedRewardType::CollectableBox;
    case RewardType::Gems:
      return WrappedRewardType::Gems;
    case RewardType::LiveopsCollectible:
      return WrappedRewardType::LiveOpsCollectible;
    case RewardType::RewardPack:
      return WrappedRewardType::RewardPack;
    case RewardType::ZarnelStrikePoints:
      return WrappedRewardType::ZarnelStrikePoints;
    case RewardType::ObjectiveCurrency:
      return WrappedRewardType::ObjectiveCurrency;
    case RewardType::StashUpgrade:
      return WrappedRewardType::StashUpgrade;
    case RewardType::Collectable:
      return WrappedRewardType::Collectable;
    case RewardType::CollectablesTradeReset:
      return WrappedRewardType::CollectablesTradeReset;
    default:
      return WrappedRewardType::Unknown;
  }
}

// Hands out the same reward objects in the same order; the view type and the multiplier are
// dropped.
std::vector<RewardPtr> WrappedRewardExtension::ToRawRewards(const WrappedRewardList& rewards) {
  std::vector<RewardPtr> raw;
  for (const auto& each : rewards) raw.push_back(each->Reward);
  return raw;
}

std::pair<WrappedRewardList, std::vector<std::shared_ptr<api::shared::IRewardPackReward>>>
WrappedRewardExtension::SplitRewardPacks(const WrappedRewardList& rewards) {
  WrappedRewardList others;
  std::vector<std::shared_ptr<api::shared::IRewardPackReward>> packs;
  for (const auto& each : rewards) {
    // Type was stored at construction. The cast below confirms it, so the packs returned have no
    // null entries, and a single mismatch gives up the whole split.
    if (each->Type != WrappedRewardType::RewardPack) {
      others.push_back(each);
    } else if (auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(each->Reward)) {
      packs.push_back(std::move(pack));
    } else {
      throw InvalidCastException("The reward is said to be a reward pack and is none.");
    }
  }
  return {std::move(others), std::move(packs)};
}

std::pair<std::vector<Trophy>, WrappedRewardList> WrappedRewardExtension::SplitCollectablesTrophies(
    const WrappedRewardList& rewards) {
  std::vector<Trophy> trophies;
  WrappedRewardList others;
  for (const auto& each : rewards) {
    // If parsing yields no trophy, the reward stays in the others, so none gets lost.
    if (Trophy trophy = ToTrophy(each->Reward)) {
      trophies.push_back(std::move(trophy));
    } else {
      others.push_back(each);
    }
  }
  return {std::move(trophies), std::move(others)};
}

bool IsStarscapesCurrency(const RewardPtr& reward) {
  // Has to come first, because ToCurrency throws for a reward that is not a currency.
  if (TypeOf(reward) != RewardType::Currency) return false;
  const auto& currency = ToCurrency(reward);
  return currency.Value && currency.Value->Type == "starscapes_currency";
}

WrappedRewardList WrappedRewardExtension::FilterStarscapesCurrency(const WrappedRewardList& rewards) {
  return WithoutStarscapesCurrency(rewards, [](const auto& each) { return each->Reward; });
}

std::int64_t WrappedRewardExtension::GetAmount(const std::shared_ptr<const WrappedReward>& reward) {
  // Only the raw reward is passed on, so the multiplier has no part in the amount.
  return RewardExtensions::GetAmount(reward->Reward);
}

}  // namespace qs::rewards
