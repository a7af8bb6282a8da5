/*
 * Builds small award lists in memory and checks how the award helpers sum, filter, count and
 * convert them. The builders pair a type tag with a payload, and the helpers select by the tag
 * before reading the payload. A tag and payload that disagree are therefore a case of their own,
 * as are missing values, letter case and sums that overflow.
 */
#include "client/features/rewards/award_extensions.h"

#include <gtest/gtest.h>

#include <limits>

#include "api/payments/records.h"

namespace qs::rewards {
namespace {

using namespace api::shared;
using AwardPtr = std::shared_ptr<IAward>;

// The tag is set separately from T, so nothing here checks that the two match; callers must pass a
// fitting pair.
template <class T>
AwardPtr MakeAward(AwardType type, T data) {
  auto award = std::make_shared<api::shared::TypedAward<T>>(std::make_shared<const T>(std::move(data)));
  award->Type = type;
  return award;
}

AwardPtr CoinsAwardOf(std::int64_t amount) { return MakeAward(AwardType::Coins, LongValue{amount}); }

// Leaving out the value gives a currency award without an amount, which differs from an amount of
// zero.
AwardPtr CurrencyAwardOf(std::string type, std::optional<std::int64_t> value = {}) {
  return MakeAward(AwardType::Currency, CurrencyAward{std::move(type), value});
}

AwardPtr BoxAwardOf(bool wildcard) {
  CollectablesBoxAward box;
  box.Wildcard = wildcard;
  return MakeAward(AwardType::CollectablesBox, box);
}

AwardPtr PackAwardOf(std::string assetId, int amount) {
  RewardPack pack;
  pack.AssetId = std::move(assetId);
  pack.Amount = amount;
  return MakeAward(AwardType::RewardPack, pack);
}

// Builds coins whose final amount is already raised: amount is the value after the increases and
// nonIncreased the one before. The percentages are stored as given and are not used to compute
// either.
AwardPtr RaisedCoins(std::int64_t amount, std::int64_t nonIncreased, std::initializer_list<int> percentages) {
  AmountIncrease increase{nonIncreased, {}};
  for (int percentage : percentages) increase.Increases.push_back(std::make_shared<Increase>(Increase{percentage}));
  auto award = std::make_shared<api::shared::TypedAward<LongValue>>(std::make_shared<LongValue>(LongValue{amount}));
  award->Type = AwardType::Coins;
  award->AmountIncrease = std::make_shared<AmountIncrease>(std::move(increase));
  return award;
}

TEST(ShopItemCurrency, AddsUpRaisesOfThoseThatHaveAny) {
  // The diamonds are skipped by type, so the value is 1000 + 500 = 1500. The percentages add up to
  // 15 + 10 = 25. The plain 500 coins carry no increase and add nothing to the non-increased
  // value, which stays 800 instead of becoming 1300.
  const AwardSeq awards = {RaisedCoins(1000, 800, {15, 10}), CurrencyAwardOf("diamonds", 5), CoinsAwardOf(500)};
  const auto raised = AwardExtensions::GetShopItemCurrency(awards, AwardType::Coins);
  EXPECT_EQ(raised.Value, 1500);
  EXPECT_EQ(raised.NonIncreasedValue, 800);
  EXPECT_EQ(raised.PercentIncrease, 25);
  EXPECT_TRUE(raised.HasIncreasedValue());

  const auto plain = AwardExtensions::GetShopItemCurrency({CoinsAwardOf(1000)}, AwardType::Coins);
  // When no award has an increase, the non-increased value falls back to the full value.
  EXPECT_EQ(plain.NonIncreasedValue, 1000);
  EXPECT_FALSE(plain.HasIncreasedValue());
  EXPECT_EQ(AwardExtensions::GetShopItemCurrency({}, AwardType::Coins).Value, 0);
}

TEST(AwardAmounts, RefuseWhatIsNotWhatItsTypeSaysAndSumsThatDoNotFit) {
  // A bare Award has a type but no payload. Asking for its type throws, asking for another type
  // skips it before any cast and gives 0, and the overload for a single award gives 0 instead of
  // throwing.
  auto plain = std::make_shared<Award>();
  plain->Type = AwardType::Coins;
  EXPECT_THROW(AwardExtensions::GetAmount({plain}, AwardType::Coins), InvalidCastException);
  EXPECT_EQ(AwardExtensions::GetAmount({plain}, AwardType::Gems), 0);
  EXPECT_EQ(AwardExtensions::GetAmount(AwardPtr(plain)), 0);

  // The largest 64-bit value plus 1 must raise an exception, not wrap round to a negative amount.
  const AwardSeq tooMuch = {CoinsAwardOf(std::numeric_limits<std::int64_t>::max()), CoinsAwardOf(1)};
  EXPECT_THROW(AwardExtensions::GetAmount(tooMuch, AwardType::Coins), OverflowException);
}

TEST(CurrencyAwards, AreSummedInAnyLetterCaseAndFilteredExactly) {
  const AwardSeq awards = {CurrencyAwardOf("Diamonds", 30), CurrencyAwardOf("diamonds", 20),
                           CurrencyAwardOf("diamonds"), CoinsAwardOf(7)};
  // The sum ignores letter case and counts the missing value as nothing: 30 + 20 = 50.
  EXPECT_EQ(AwardExtensions::GetCurrencyAmount(awards, "diamonds"), 50);
  std::vector<AwardExtensions::TypedAward<CurrencyAward>> found;
  // The filter compares exactly, so "Diamonds" is left out. The two matches are the award of 20
  // and the one without a value.
  EXPECT_TRUE(AwardExtensions::TryGetCurrencyAwardOfType(awards, "diamonds", found));
  EXPECT_EQ(found.size(), 2u);
  // A failed search also empties the output list, so results of an earlier call do not linger.
  EXPECT_FALSE(AwardExtensions::TryGetCurrencyAwardOfType(awards, "gems", found));
  EXPECT_TRUE(found.empty());

  EXPECT_TRUE(AwardExtensions::IsDiamondAward(CurrencyAwardOf("DIAMONDS")));
  EXPECT_TRUE(ShardsAwardExtensions::IsShardsAward(CurrencyAwardOf("Special_Shards")));
  EXPECT_FALSE(ShardsAwardExtensions::IsShardsAward(CoinsAwardOf(1)));
  // The fragment check is sensitive to case, unlike the diamond and shards checks above it.
  EXPECT_TRUE(AwardExtensions::IsCharmsFragmentsAward(CurrencyAwardOf("lion_fragment")));
  EXPECT_FALSE(AwardExtensions::IsCharmsFragmentsAward(CurrencyAwardOf("lion_Fragment")));
}

TEST(RewardPackAwards, AreCountedAndSummedByAsset) {
  const AwardSeq awards = {PackAwardOf("a", 1), PackAwardOf("b", 2), CoinsAwardOf(9), PackAwardOf("a", 3)};
  // Amounts are added per asset: "a" appears twice, with 1 and 3, which gives 4.
  const auto sums = AwardExtensions::GetRewardPackAssetIds(awards);
  EXPECT_EQ(sums.at("a"), 4);
  EXPECT_EQ(sums.at("b"), 2);
  // This one counts awards instead of adding their amounts, so the same "a" gives 2.
  EXPECT_EQ(AwardExtensions::GetShardsAssetIds(awards).at("a"), 2);
  EXPECT_TRUE(AwardExtensions::GetShardsAssetIds({CoinsAwardOf(1)}).empty());
}

TEST(AssociatedRewards, AreMadeWhileTheyAreWalked) {
  auto badge = MakeAward(AwardType::Badge, Badge());
  // Nothing is converted yet at this point. The badge has no matching reward, but its exception
  // appears when the loop reaches it, not here.
  const RewardSeq rewards = AwardExtensions::GetAssociatedRewards(
      {CoinsAwardOf(5), BoxAwardOf(false), BoxAwardOf(true), badge, CoinsAwardOf(6)});
  std::vector<RewardType> types;
  try {
    for (const auto& reward : rewards) types.push_back(reward->Type);
    FAIL();
  } catch (const Exception& failure) {
    EXPECT_EQ(failure.Message(), "Unsupported award type: Badge");
  }
  // What was made before the failure is kept. One of the two boxes yields no reward, and the last
  // coins are not reached.
  EXPECT_EQ(types, (std::vector{RewardType::Coins, RewardType::CollectablesBox}));

  // Starting a new walk is fine even though the full walk throws, because just the first award is
  // converted.
  const auto coins = std::dynamic_pointer_cast<IValueReward>(*rewards.begin());
  ASSERT_TRUE(coins);
  EXPECT_EQ(coins->Value, 5);
  EXPECT_TRUE(AwardExtensions::IsCollectablesCardAward(BoxAwardOf(false)));
  EXPECT_FALSE(AwardExtensions::IsCollectablesCardAward(BoxAwardOf(true)));
}

TEST(ProductExtensions, TellsWhetherAProductGrantsAType) {
  api::payments::Product product;
  product.Awards = {CoinsAwardOf(1)};
  EXPECT_TRUE(ProductExtensions::HasAwards(product, AwardType::Coins));
  EXPECT_FALSE(ProductExtensions::HasAwards(product, AwardType::Gems));
}

}  // namespace
}  // namespace qs::rewards
