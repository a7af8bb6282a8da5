#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "api/payments/forward.h"
#include "api/shared/records.h"
#include "base/ordered_map.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/shop/shop_item_currency.h"

namespace qs::rewards {

using api::shared::AwardType;
using api::shared::IAward;
using AwardSeq = Seq<std::shared_ptr<IAward>>;

// Queries about what a product, a bundle or an offer grants. Sums throw OverflowException on overflow, and
// InvalidCastException if an award's class does not match its type.
struct AwardExtensions {
  using Award = std::shared_ptr<IAward>;
  template <class T>
  using TypedAward = std::shared_ptr<const api::shared::TypedAward<T>>;

  static std::int64_t GetAmount(const AwardSeq& awards, AwardType type);
  static std::int64_t GetAmount(const Award& award);  // 0 if the award has no amount
  static shop::ShopItemCurrency GetShopItemCurrency(const AwardSeq& awards, AwardType type);
  // Ignores the case of the name.
  static std::int64_t GetCurrencyAmount(const AwardSeq& awards, std::string_view currencyName);

  static bool HasType(const AwardSeq& awards, AwardType type);
  static bool ContainsBonusReady(const AwardSeq& awards);
  static bool IsDiamondAward(const Award& award);
  static bool IsCollectablesCardAward(const Award& award);
  static bool IsCharmsFragmentsAward(const Award& award);

  // Both group reward packs by asset id. The first counts the packs; the second sums their amounts.
  static OrderedMap<std::string, int> GetShardsAssetIds(const AwardSeq& awards);
  static OrderedMap<std::string, int> GetRewardPackAssetIds(const AwardSeq& awards);

  // These return whether any award was found.
  template <class T>
  static bool TryGetAwardsOfType(const AwardSeq& awards, AwardType type, std::vector<TypedAward<T>>& found) {
    found = awards.Where([type](const Award& award) { return award->Type == type; })
                .template OfType<const api::shared::TypedAward<T>>()
                .ToVector();
    return !found.empty();
  }
  // The name is case-sensitive.
  static bool TryGetCurrencyAwardOfType(const AwardSeq& awards, std::string_view currencyName,
                                        std::vector<TypedAward<api::shared::CurrencyAward>>& found);

  // Converts the awards to rewards; a box of cards yields no reward. Iterating the result can throw, because some award
  // types have no matching reward.
  static RewardSeq GetAssociatedRewards(const AwardSeq& awards);
  // The same, but logs and skips the awards that have no matching reward, so that they do not hide the others.
  static RewardSeq GetKnownRewards(const AwardSeq& awards);
  // What a purchase with these awards brings: as above, but a reward for each pack, since an award can stand for
  // several of a kind.
  static RewardSeq GetBoughtRewards(const AwardSeq& awards);
};

struct ShardsAwardExtensions {
  static bool IsShardsAward(const std::shared_ptr<IAward>& award);
  static bool IsNormalShardsAward(const std::shared_ptr<IAward>& award);
  static bool IsSpecialShardsAward(const std::shared_ptr<IAward>& award);
};

struct ProductExtensions {
  static bool HasAwards(api::payments::IProduct& product, AwardType type);
};

}  // namespace qs::rewards
