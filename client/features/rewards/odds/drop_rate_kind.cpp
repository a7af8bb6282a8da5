/*
 * Sorts a drop rate into a kind that players can tell apart. KindOf switches on the type and hands
 * allocated items, card boxes and currencies, which cover several kinds each, to a helper. The
 * helpers cast to the class whose fields they need, and a failed cast leads to a fallback kind
 * instead of an error.
 */
#include "client/features/rewards/odds/drop_rate_kind.h"

namespace qs::rewards {
namespace {

using api::collectables::ItemCategory;

DropRateKind KindOfItem(const RewardDropRate& dropRate) {
  const auto* item = dynamic_cast<const AllocatedItemRewardDropRate*>(&dropRate);
  // Only a Label is a Zappy; other item types, and records of another class, count as ZarnelBoost.
  return item && item->ItemType == api::shared::AllocatedItemType::Label ? DropRateKind::Zappy
                                                                         : DropRateKind::ZarnelBoost;
}

DropRateKind KindOfCard(const RewardDropRate& dropRate) {
  const auto* card = dynamic_cast<const CollectableItemRewardDropRate*>(&dropRate);
  if (card && card->ItemCategory == ItemCategory::Wildcard) return DropRateKind::WildcardCard;
  if (card && card->ItemCategory == ItemCategory::Special) return DropRateKind::JackpotCard;
  // The fallback for other categories and for a record that is not a card.
  return DropRateKind::PrestigeCard;
}

DropRateKind KindOfCurrency(const RewardDropRate& dropRate) {
  // A shard summon also arrives under the Currency type, so its class decides before the
  // currency's name is looked at.
  if (dynamic_cast<const ShardsSummonDropRate*>(&dropRate)) return DropRateKind::ShardFragment;
  const auto* currency = dynamic_cast<const CurrencyDropRate*>(&dropRate);
  if (currency && currency->CurrencyType == "normal_shards") return DropRateKind::NormalShard;
  if (currency && currency->CurrencyType == "special_shards") return DropRateKind::SpecialShard;
  return DropRateKind::Unknown;
}

}  // namespace

DropRateKind KindOf(const RewardDropRate& dropRate) {
  switch (dropRate.Type) {
    case RewardType::Coins:
      return DropRateKind::Coins;
    case RewardType::Gems:
      return DropRateKind::Gems;
    case RewardType::Zarnel:
      return DropRateKind::Zarnel;
    case RewardType::ExtraZarnelBonus:
      return DropRateKind::BonusPlay;
    case RewardType::LiveopsCollectible:
      return DropRateKind::LiveOpsItem;
    case RewardType::AllocatedItem:
      return KindOfItem(dropRate);
    case RewardType::CollectablesBox:
      return KindOfCard(dropRate);
    case RewardType::Currency:
      return KindOfCurrency(dropRate);
    // Types not listed end up as Unknown, which has neither a hint nor a view.
    default:
      return DropRateKind::Unknown;
  }
}

}  // namespace qs::rewards
