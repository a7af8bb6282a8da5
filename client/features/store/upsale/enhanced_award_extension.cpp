/*
 * Works out the amounts that the upsale shows and logs, from base awards, enhancements and final
 * awards. Data is read through DataOf, which gives null for a missing award or one with other
 * contents, and the helpers then fall back to 0 or an empty text. Totals are formed in 128 bits
 * and brought into range by Limit. For offers, GetMultiplier finds the exact decimal factor and
 * Multiply applies it.
 */
#include "client/features/store/upsale/enhanced_award_extension.h"

#include <algorithm>
#include <limits>

#include "api/payments/records.h"
#include "api/runtime/params_converter.h"
#include "api/shared/records.h"
#include "base/number_format.h"
#include "base/text.h"
#include "client/features/payments/store/store_product.h"

namespace qs::store {
namespace {

using api::payments::EnhancementType;
using api::shared::AwardType;
using AwardPtr = std::shared_ptr<api::shared::IAward>;

constexpr std::int64_t kLeast = std::numeric_limits<std::int64_t>::min();
constexpr std::int64_t kMost = std::numeric_limits<std::int64_t>::max();
constexpr float kLargestMultiplier = 1e9f;  // any amount times this is still a Decimal

// Clamps before it narrows: 5e18 times 3 is 1.5e19, which becomes the largest int64 instead of
// wrapping.
std::int64_t Limit(__int128 amount) { return static_cast<std::int64_t>(std::clamp<__int128>(amount, kLeast, kMost)); }

template <class T>
const T* DataOf(const AwardPtr& award) {
  // A dynamic_cast of a null pointer gives null, so callers need not check the award. The result
  // belongs to the award's data and must not outlive it.
  const auto* typed = dynamic_cast<const api::shared::TypedAward<T>*>(award.get());
  return typed ? typed->Data.get() : nullptr;
}

// A reward pack holds no LongValue and counts as 0, which is how GetFinalAmount leaves packs out.
std::int64_t AmountOf(const AwardPtr& award) {
  const auto* value = DataOf<api::shared::LongValue>(award);
  return value ? value->Amount : 0;
}

}  // namespace

std::int64_t EnhancedAwardExtension::GetTotalAward(const AwardPtr& award, api::payments::IEnhancement& enhancement) {
  // The wide type matters here: it makes the product and the sum below 128-bit operations, so they
  // cannot overflow before Limit sees them.
  const __int128 base = AmountOf(award);
  switch (enhancement.Type) {
    case EnhancementType::Multiplier:
      return Limit(base * enhancement.Amount);
    case EnhancementType::Bonus:
      return Limit(base + enhancement.Amount);
    case EnhancementType::Upgrade:
      // An upgrade replaces the base instead of adding to it: 100 coins with an upgrade of 3 give
      // 3.
      return enhancement.Amount;
    default:
      return Limit(base);
  }
}

std::int64_t EnhancedAwardExtension::GetTotalAward(
    const std::vector<std::shared_ptr<api::payments::IUpsaleAwardsInfo>>& awards, AwardType type) {
  const auto info = std::ranges::find_if(
      awards, [type](const auto& each) { return each && each->BaseAward && each->BaseAward->Type == type; });
  if (info == awards.end()) return 0;
  // Packs would sum to 0 in GetFinalAmount, so their count comes from the enhancement: an upgrade
  // of 2 gives 2, and no enhancement gives 0.
  if (type != AwardType::RewardPack) return GetFinalAmount(**info);
  return (*info)->AppliedEnhancement ? GetTotalAward((*info)->BaseAward, *(*info)->AppliedEnhancement) : 0;
}

std::int64_t EnhancedAwardExtension::GetFinalAmount(api::payments::IUpsaleAwardsInfo& info) {
  __int128 sum = 0;
  for (const AwardPtr& each : info.FinalAwards) sum += AmountOf(each);
  return Limit(sum);
}

std::string EnhancedAwardExtension::GetRewardPackAssetId(const AwardPtr& award) {
  const auto* pack = DataOf<api::shared::RewardPack>(award);
  return pack ? pack->AssetId : "";
}

int EnhancedAwardExtension::GetRewardPackId(const AwardPtr& award) {
  const auto* pack = DataOf<api::shared::RewardPack>(award);
  return pack ? pack->RewardPackId : 0;
}

std::int64_t EnhancedAwardExtension::GetRewardPackAmount(const AwardPtr& award) {
  const auto* pack = DataOf<api::shared::RewardPack>(award);
  return pack ? pack->Amount : 0;
}

Decimal UpsaleOfferExtension::GetMultiplier(const payments::UpsaleOffer* offer, AwardType type) {
  // The negated comparison also catches NaN, which a test for "<= 1" would let through.
  if (!offer || !(offer->Offer().Multiplier > 1)) return 1;
  // The offer lists the types by their backend names, so the enum value is translated and lowered
  // before the search.
  const std::string name = ToLower(api::ParamsConverter::GetEnumMemberAttrValue(type).value_or(""));
  const auto& multiplied = offer->Offer().MultiplierRewardTypes;
  if (std::ranges::find(multiplied, name) == multiplied.end()) return 1;
  // Not through a double, which would turn 1.15 into 1.14999998.
  return Decimal::Parse(FormatNumber(std::min(offer->Offer().Multiplier, kLargestMultiplier), "G"));
}

std::int64_t UpsaleOfferExtension::Multiply(std::int64_t amount, const Decimal& multiplier) {
  const Decimal product = multiplier * amount;
  // The clamp keeps the conversion in range. The conversion drops decimals toward zero: 5 times
  // 1.5 gives 7, and -5 gives -7.
  return std::clamp(product, Decimal(kLeast), Decimal(kMost)).ToInt64();
}

}  // namespace qs::store
