/*
 * Answers questions about awards and turns them into rewards. An award carries both a type value
 * and a class that holds its data, and the helpers differ in which of the two they go by and in
 * whether a mismatch throws or is passed over. The sums and checks read the data through AsTyped,
 * DataOf and CurrencyOf. The three conversions share ToReward: one passes its exceptions on, one
 * logs and skips them, and one builds on the second and repeats packs.
 */
#include "client/features/rewards/award_extensions.h"

#include <algorithm>

#include "api/payments/records.h"
#include "base/enum_name.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/features/rewards/make_reward.h"

namespace qs::rewards {
namespace {

using namespace api::shared;
using AwardPtr = std::shared_ptr<IAward>;

// Goes by the class alone and gives null for another class or a null award. The pointer is
// borrowed from the award and must not outlive it.
template <class T>
const TypedAward<T>* AsTyped(const AwardPtr& award) {
  return dynamic_cast<const TypedAward<T>*>(award.get());
}

// The strict form of AsTyped, for callers that have already chosen by type. The reference points
// into the award, and the data it refers to can still be null.
template <class T>
const std::shared_ptr<const T>& DataOf(const AwardPtr& award) {
  if (const auto* typed = AsTyped<T>(award)) return typed->Data;
  throw InvalidCastException("An award of type " + EnumName(award->Type) + " is not what its type says.");
}

// An award of the right class without data counts as 0, while one of another class throws.
std::int64_t AmountOf(const AwardPtr& award) {
  const auto& data = DataOf<LongValue>(award);
  return data ? data->Amount : 0;
}

// Null means either another class or missing data. The award's type is not looked at, so callers
// that care check it themselves.
const CurrencyAward* CurrencyOf(const AwardPtr& award) {
  const auto* typed = AsTyped<CurrencyAward>(award);
  return typed ? typed->Data.get() : nullptr;
}

bool IsCurrency(const AwardPtr& award, std::string_view name) {
  const CurrencyAward* currency = award->Type == AwardType::Currency ? CurrencyOf(award) : nullptr;
  return currency && EqualsIgnoreCase(currency->Type, name);
}

// Packs without data are left out. For two packs of one asset with the amounts 2 and 3, counting
// packs gives 2 and summing amounts gives 5.
template <class Count>
OrderedMap<std::string, int> CountPacks(const AwardSeq& awards, Count countOf) {
  OrderedMap<std::string, int> counts;
  std::vector<AwardExtensions::TypedAward<RewardPack>> packs;
  AwardExtensions::TryGetAwardsOfType(awards, AwardType::RewardPack, packs);
  for (const auto& pack : packs) {
    if (!pack->Data) continue;
    // Relies on a new entry starting at 0.
    int& count = counts[pack->Data->AssetId];
    // The built-in stores the wrapped sum even when it reports an overflow, but the exception then
    // discards the whole map.
    if (__builtin_add_overflow(count, countOf(*pack->Data), &count)) {
      throw OverflowException("There are too many reward packs.");
    }
  }
  return counts;
}

// Has three outcomes: a reward, null for a box that yields none, or an exception for an
// unsupported type or a class that does not fit. A new award type needs a case here, or it ends up
// in the default branch.
std::shared_ptr<IReward> ToReward(const AwardPtr& award) {
  switch (award->Type) {
    case AwardType::Coins:
      return MakeReward<ValueReward>(RewardType::Coins, AmountOf(award));
    case AwardType::Zarnel:
      return MakeReward<ValueReward>(RewardType::Zarnel, AmountOf(award));
    case AwardType::Energy:
      return MakeReward<ValueReward>(RewardType::Energy, AmountOf(award));
    case AwardType::Gems:
      return MakeReward<ValueReward>(RewardType::Gems, AmountOf(award));
    case AwardType::ExtraZarnelBonus:
      return MakeReward<ValueReward>(RewardType::ExtraZarnelBonus, AmountOf(award));
    case AwardType::AllocatedItem:
      return MakeReward<AllocatedItemReward>(RewardType::AllocatedItem, DataOf<AllocatedItem>(award));
    case AwardType::CollectablesBox: {
      const auto& box = DataOf<CollectablesBoxAward>(award);
      // A box without a wildcard is a box of cards, the kind that IsCollectablesCardAward reports.
      if (!box || !box->Wildcard) return nullptr;
      return MakeReward<CollectablesBoxReward>(RewardType::CollectablesBox, box);
    }
    case AwardType::LiveopsCollectible:
      return MakeReward<LiveOpsCollectibleReward>(RewardType::LiveopsCollectible, DataOf<LiveOpsCollectible>(award));
    case AwardType::Currency:
      return MakeReward<CurrencyReward>(RewardType::Currency, DataOf<CurrencyAward>(award));
    case AwardType::RewardPack:
      return MakeReward<RewardPackReward>(RewardType::RewardPack, DataOf<RewardPack>(award));
    default:
      throw Exception("Unsupported award type: " + EnumName(award->Type));
  }
}

std::size_t CountOf(const IReward& reward) {
  constexpr int kMostPacks = 1000;  // in one award
  const auto* pack = dynamic_cast<const RewardPackReward*>(&reward);
  // Keeps the number of repeats between 1 and 1000, so an amount of 0 or -3 still gives one reward
  // and 5000 gives 1000. A reward that is not a pack counts once.
  return pack && pack->Value ? std::clamp(pack->Value->Amount, 1, kMostPacks) : 1;
}

}  // namespace

// AmountOf needs LongValue data, so asking for a type with other data, such as Currency, throws as
// soon as such an award is found.
std::int64_t AwardExtensions::GetAmount(const AwardSeq& awards, AwardType type) {
  return awards.Where([type](const auto& award) { return award->Type == type; }).Sum(AmountOf);
}

// Chooses by class and not by type, so nothing throws here. A null award gives 0.
std::int64_t AwardExtensions::GetAmount(const std::shared_ptr<IAward>& award) {
  if (AsTyped<LongValue>(award)) return AmountOf(award);
  const CurrencyAward* currency = CurrencyOf(award);
  return currency ? currency->Value.value_or(0) : 0;
}

// Example: an award of 120 that was raised from 100 by 20 percent, next to a plain one of 50,
// gives 170, 100 and 20. The percentages of several awards are added up, not averaged.
shop::ShopItemCurrency AwardExtensions::GetShopItemCurrency(const AwardSeq& awards, AwardType type) {
  const auto ofType = awards.Where([type](const auto& award) { return award->Type == type; });
  const std::int64_t total = ofType.Sum(AmountOf);

  const Seq increases = ofType.Select([](const auto& award) { return award->AmountIncrease; }).WhereNotNull();
  // Without any increase the value before it equals the total, and the percentage is 0.
  if (increases.begin() == increases.end()) return {total, total, 0};
  // Awards without an increase count only towards the total value.
  return {total, increases.Sum([](const auto& increase) { return increase->NonIncreasedAmount; }),
          increases.Sum([](const auto& increase) {
            return Seq(increase->Increases).Sum([](const auto& each) { return each->Percentage; });
          })};
}

// Awards of another class add nothing, nor does a currency award without a value.
std::int64_t AwardExtensions::GetCurrencyAmount(const AwardSeq& awards, std::string_view currencyName) {
  return awards.Sum([currencyName](const auto& award) -> std::int64_t {
    const CurrencyAward* currency = CurrencyOf(award);
    return currency && EqualsIgnoreCase(currency->Type, currencyName) ? currency->Value.value_or(0) : 0;
  });
}

bool AwardExtensions::HasType(const AwardSeq& awards, AwardType type) {
  return awards.Any([type](const auto& award) { return award->Type == type; });
}

bool AwardExtensions::ContainsBonusReady(const AwardSeq& awards) {
  return HasType(awards, AwardType::ExtraZarnelBonus);
}

bool AwardExtensions::IsDiamondAward(const std::shared_ptr<IAward>& award) { return IsCurrency(award, "diamonds"); }

// A box whose class does not fit or whose data is missing also counts as a card award, so this
// check does not throw where ToReward would.
bool AwardExtensions::IsCollectablesCardAward(const std::shared_ptr<IAward>& award) {
  if (award->Type != AwardType::CollectablesBox) return false;
  const auto* box = AsTyped<CollectablesBoxAward>(award);
  return !box || !box->Data || !box->Data->Wildcard;
}

bool AwardExtensions::IsCharmsFragmentsAward(const std::shared_ptr<IAward>& award) {
  const CurrencyAward* currency = award->Type == AwardType::Currency ? CurrencyOf(award) : nullptr;
  // Compares the end of the name and minds the case: gold_fragment matches, but Gold_Fragment and
  // gold_fragments do not.
  return currency && currency->Type.ends_with("fragment");
}

OrderedMap<std::string, int> AwardExtensions::GetShardsAssetIds(const AwardSeq& awards) {
  return CountPacks(awards, [](const RewardPack&) { return 1; });
}

OrderedMap<std::string, int> AwardExtensions::GetRewardPackAssetIds(const AwardSeq& awards) {
  return CountPacks(awards, [](const RewardPack& pack) { return pack.Amount; });
}

// Replaces what the vector held before. Entries without data or with another name are removed, so
// a false result leaves it empty.
bool AwardExtensions::TryGetCurrencyAwardOfType(const AwardSeq& awards, std::string_view currencyName,
                                                std::vector<TypedAward<CurrencyAward>>& found) {
  TryGetAwardsOfType(awards, AwardType::Currency, found);
  std::erase_if(found, [&](const auto& award) { return !award->Data || award->Data->Type != currencyName; });
  return !found.empty();
}

// The conversion runs while the caller iterates, so a try block has to surround the loop and not
// just this call.
RewardSeq AwardExtensions::GetAssociatedRewards(const AwardSeq& awards) {
  return awards.Select(ToReward).WhereNotNull();
}

// Converts at once, with a try block for each award, so a failure costs that award alone and the
// order of the others stays.
RewardSeq AwardExtensions::GetKnownRewards(const AwardSeq& awards) {
  std::vector<std::shared_ptr<IReward>> rewards;
  for (const auto& award : awards) {
    try {
      if (auto reward = ToReward(award)) rewards.push_back(std::move(reward));
    } catch (const Exception& failure) {
      Log::Warn(nullptr, "An award is not shown: {0}", failure.Message());
    }
  }
  return rewards;
}

RewardSeq AwardExtensions::GetBoughtRewards(const AwardSeq& awards) {
  std::vector<std::shared_ptr<IReward>> rewards;
  // Repeats the pointer, not the reward: a pack with the amount 3 gives three entries that share
  // one object, each still showing 3. Adding up their amounts would count 9.
  for (const auto& each : GetKnownRewards(awards)) rewards.insert(rewards.end(), CountOf(*each), each);
  return rewards;
}

bool ShardsAwardExtensions::IsShardsAward(const std::shared_ptr<IAward>& award) {
  return IsNormalShardsAward(award) || IsSpecialShardsAward(award);
}

// Needs the currency type as well as the name, whose case is ignored.
bool ShardsAwardExtensions::IsNormalShardsAward(const std::shared_ptr<IAward>& award) {
  return IsCurrency(award, "normal_shards");
}

bool ShardsAwardExtensions::IsSpecialShardsAward(const std::shared_ptr<IAward>& award) {
  return IsCurrency(award, "special_shards");
}

bool ProductExtensions::HasAwards(api::payments::IProduct& product, AwardType type) {
  return AwardExtensions::HasType(product.Awards, type);
}

}  // namespace qs::rewards
