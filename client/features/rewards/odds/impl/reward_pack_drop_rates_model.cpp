/*
 * Fetches the odds of reward packs and turns the backend's records into the client's own types. A
 * fetch replaces the shared list and then raises Updated. The packs themselves are converted at
 * once, but their rewards only when somebody iterates DropRates, which leads from MakeDropRate
 * through MakeByType to the type that fits the reward. A reward that cannot be converted therefore
 * fails its reader and not the fetch.
 */
#include "client/features/rewards/odds/impl/reward_pack_drop_rates_model.h"

#include "api/reward_packs/client.h"
#include "api/reward_packs/records.h"
#include "client/features/rewards/reward_type_extensions.h"

namespace qs::rewards {
namespace {

using api::collectables::ItemCategory;
using api::reward_packs::IRewardChance;
using api::shared::AllocatedItemType;

// Text that matches neither key gives Unknown instead of an exception, so "xp_multiplier" still
// becomes a drop rate and the rest of its pack stays readable.
AllocatedItemType ItemTypeOf(const std::string& text) {
  if (text == AllocatedItemRewardDropRate::ZarnelBoostKey) return AllocatedItemType::ZarnelMultiplier;
  if (text == AllocatedItemRewardDropRate::LabelKey) return AllocatedItemType::Label;
  return AllocatedItemType::Unknown;
}

// Matches the exact lower-case text. "Special" or an empty string throws, and that ends the
// iteration over the pack's rewards.
ItemCategory CategoryOf(const std::string& text) {
  if (text == "standard") return ItemCategory::Standard;
  if (text == "special") return ItemCategory::Special;
  if (text == "wildcard") return ItemCategory::Wildcard;
  throw ArgumentException("Unsupported string " + text);
}

std::shared_ptr<RewardDropRate> MakeCurrencyDropRate(const std::string& currency) {
  // The suffix counts anywhere in the text, not just at its end: "gems_common_charm_9_fragment"
  // and "a_fragment_of_it" are both fragments, "normal_shards" is not.
  const bool isFragment = currency.find(CurrencyDropRate::CharmsFragmentSuffix) != std::string::npos;
  const auto rate = isFragment ? std::make_shared<ShardsSummonDropRate>() : std::make_shared<CurrencyDropRate>();
  rate->CurrencyType = currency;
  return rate;
}

// Picks the concrete type and fills in only what is special to it. MakeDropRate adds Type and
// Chances afterwards, so a new case need not set them.
std::shared_ptr<RewardDropRate> MakeByType(RewardType type, IRewardChance& chance, const std::string& packAssetId) {
  switch (type) {
    case RewardType::Unknown:
      throw ArgumentException("Unable to create drop rate for " + chance.Type);
    case RewardType::AllocatedItem: {
      const auto rate = std::make_shared<AllocatedItemRewardDropRate>();
      rate->ItemType = ItemTypeOf(chance.AllocatedItemType);
      rate->RewardPackAssetId = packAssetId;
      return rate;
    }
    case RewardType::CollectablesBox: {
      const auto rate = std::make_shared<CollectableItemRewardDropRate>();
      rate->ItemCategory = CategoryOf(chance.CollectableItemCategory);
      return rate;
    }
    case RewardType::LiveopsCollectible: {
      const auto rate = std::make_shared<LiveOpsCollectibleItemRewardDropRate>();
      rate->EventInternalName = chance.LoEventInternalName;
      return rate;
    }
    case RewardType::Currency:
      return MakeCurrencyDropRate(chance.CurrencyType);
    // Types that carry nothing beyond their chances, such as coins, need no case of their own. A
    // new type with extra data does, or that data is dropped here without an error.
    default:
      return std::make_shared<RewardDropRate>();
  }
}

std::shared_ptr<const RewardDropRate> MakeDropRate(IRewardChance& chance, const std::string& packAssetId) {
  const RewardType type = RewardTypeResolver::ToType(chance.Type);
  const auto rate = MakeByType(type, chance, packAssetId);
  rate->Type = type;
  rate->Chances = chance.Chances;
  return rate;
}

std::shared_ptr<const RewardPackRewardDropRates> MakePack(const api::reward_packs::IRewardPack& pack) {
  if (!pack.Value) throw InvalidOperationException("A reward pack has no value.");
  auto made = std::make_shared<RewardPackRewardDropRates>();
  made->Id = pack.RewardPackId;
  made->AssetId = pack.Value->AssetId;
  made->Name = pack.Value->Name;
  // The lambda runs after MakePack has returned, at each iteration, so it keeps its own copy of
  // the asset id. Capturing the pointer made instead would let the pack own itself and never be
  // freed.
  made->DropRates = Seq(pack.Value->Droprates).Select([assetId = made->AssetId](const auto& chance) {
    return MakeDropRate(*chance, assetId);
  });
  return made;
}

}  // namespace

Task<> RewardPackDropRatesModel::GetRewardPackDropRates(std::vector<int> rewardPackIds) {
  const auto response = co_await _api.RewardPackDropRate(std::move(rewardPackIds));
  // Cleared only after the answer has arrived, so a failed request throws at the co_await and
  // leaves the previous odds in place, with no Updated.
  _dropRates.clear();
  // The backend's order is kept, whatever the order of the requested ids. A missing list or a pack
  // without a value throws here, which fails the fetch before Updated is raised.
  for (const auto& each : response->RewardPacks.value()) _dropRates.push_back(MakePack(*each));
  Updated();
}

}  // namespace qs::rewards
