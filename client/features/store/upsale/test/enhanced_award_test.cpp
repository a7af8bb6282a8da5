/*
 * Checks the amounts computed for awards and offers, and the analytics events built from them. The
 * records are parsed from JSON, so the backend's field and type names are exercised as well. Won
 * supplies one purchase to both the totals test and the analytics test; a changed number there
 * changes the expectations of both.
 */
#include "client/features/store/upsale/enhanced_award_extension.h"

#include <gmock/gmock.h>

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/container.h"
#include "base/enum_name.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/upsale/impl/upsale_analytics_model.h"

namespace qs::store {
namespace {

using api::payments::EnhancementType;
using api::shared::AwardType;
using AwardInfos = std::vector<std::shared_ptr<api::payments::IUpsaleAwardsInfo>>;

template <class T>
std::shared_ptr<const T> Read(const std::string& json) {
  return api::Read<T>(json);
}

// The amount is text because it is spliced into the JSON as it stands, digits of a very large
// number included.
std::shared_ptr<api::shared::IAward> Coins(const std::string& amount) {
  return Read<api::shared::Award>(R"({"type": "coins", "award_data": {"amount": )" + amount + "}}");
}

// What a purchase brought: 100 coins doubled, one gem award that failed, and two orbs of one kind.
AwardInfos Won() {
  // The coins arrive as 150 and 50, so a total of 200 proves that the final awards are summed. The
  // pack of 4 beside them must not count as coins.
  const auto transaction = Read<api::payments::UpsalePaymentTransaction>(R"({"awards_info": [
    {"base_award": {"type": "coins", "award_data": {"amount": 100}},
     "applied_enhancement": {"type": "multiplier", "amount": 2},
     "final_awards": [{"type": "coins", "award_data": {"amount": 150}}, {"type": "coins", "award_data": {"amount": 50}},
                      {"type": "reward_pack", "award_data": {"reward_pack_id": 7, "amount": 4}}]},
    {"base_award": {"type": "gems", "award_data": {"amount": 5}}, "final_awards": []},
    {"base_award": {"type": "reward_pack", "award_data": {"reward_pack_id": 7, "asset_id": "orb_red", "amount": 1}},
     "applied_enhancement": {"type": "upgrade", "amount": 2},
     "final_awards": [{"type": "reward_pack", "award_data": {"reward_pack_id": 7, "asset_id": "orb_red", "amount": 2}}]}
  ]})");
  // Returns a copy of the list, since the transaction ends with this function.
  return *transaction->AwardsInfo;
}

TEST(EnhancedAwardTest, TotalsFollowTheEnhancement) {
  // Nothing and Unknown leave the base of 100 alone. The case of 5e18 tripled would be 1.5e19,
  // above the int64 limit of about 9.2e18, so it must stop at the limit.
  const struct {
    std::shared_ptr<api::shared::IAward> Award;
    EnhancementType Type;
    std::int64_t Amount;
    std::int64_t Total;
  } cases[] = {
      {Coins("100"), EnhancementType::Nothing, 3, 100},
      {Coins("100"), EnhancementType::Unknown, 3, 100},
      {Coins("100"), EnhancementType::Multiplier, 3, 300},
      {Coins("100"), EnhancementType::Bonus, 3, 103},
      {Coins("100"), EnhancementType::Upgrade, 3, 3},
      {Coins("5000000000000000000"), EnhancementType::Multiplier, 3, std::numeric_limits<std::int64_t>::max()},
      {Won()[2]->BaseAward, EnhancementType::Multiplier, 3, 0},  // an orb has no amount of its own
      {Won()[2]->BaseAward, EnhancementType::Bonus, 3, 3},
      {nullptr, EnhancementType::Upgrade, 3, 3},
  };
  for (const auto& each : cases) {
    const api::payments::Enhancement enhancement{.Type = each.Type, .Amount = each.Amount};
    // The type in the message tells which row of the table failed.
    EXPECT_EQ(EnhancedAwardExtension::GetTotalAward(each.Award, enhancement), each.Total) << EnumName(each.Type);
  }

  EXPECT_EQ(EnhancedAwardExtension::GetTotalAward(Won(), AwardType::Coins), 200);
  // Two ways to get 0: gems have an entry without final awards, while Zarnel, asked for last, has
  // no entry at all.
  EXPECT_EQ(EnhancedAwardExtension::GetTotalAward(Won(), AwardType::Gems), 0);
  // For packs the enhancement decides, here an upgrade to 2.
  EXPECT_EQ(EnhancedAwardExtension::GetTotalAward(Won(), AwardType::RewardPack), 2);
  EXPECT_EQ(EnhancedAwardExtension::GetTotalAward(Won(), AwardType::Zarnel), 0);
}

TEST(EnhancedAwardTest, MultipliesExactlyAndOnlyTheListedTypes) {
  // Coins and reward packs are listed as multiplied and gems are not, which the last checks of
  // this test rely on.
  const auto offer = [](const std::string& multiplier) {
    return Make<payments::UpsaleOffer>(Read<api::payments::UpsaleOffer>(
        R"({"type": "upsale_offer", "multiplier_reward_types": ["coins", "reward_pack"], "multiplier": )" + multiplier +
        "}"));
  };
  // 1.5 times 5 is 7.5 and is cut to 7, and to -7 for -5. Multipliers of 1 or less leave the
  // amount unchanged. The huge one is first reduced to 1e9, and the product is then limited to the
  // int64 range.
  const struct {
    std::string Multiplier;
    std::int64_t Amount, Shown;
  } cases[] = {
      {"1.15", 100, 115},  // in binary floating point, these two lose one
      {"2.3", 100, 230},
      {"1.5", 5, 7},
      {"1.5", -5, -7},
      {"1", 5, 5},
      {"0.5", 5, 5},
      {"0", 5, 5},
      {"1e30", std::numeric_limits<std::int64_t>::max(), std::numeric_limits<std::int64_t>::max()},
  };
  for (const auto& [multiplier, amount, shown] : cases) {
    const auto exact = UpsaleOfferExtension::GetMultiplier(offer(multiplier).get(), AwardType::Coins);
    EXPECT_EQ(UpsaleOfferExtension::Multiply(amount, exact), shown) << multiplier;
  }

  const auto doubling = offer("2");
  // The result is compared with a whole number, which works because the factor is an exact
  // decimal.
  EXPECT_EQ(UpsaleOfferExtension::GetMultiplier(doubling.get(), AwardType::RewardPack), 2);
  EXPECT_EQ(UpsaleOfferExtension::GetMultiplier(doubling.get(), AwardType::Gems), 1);
  EXPECT_EQ(UpsaleOfferExtension::GetMultiplier(nullptr, AwardType::Coins), 1);
}

TEST(UpsaleAnalyticsTest, LogsWhatAPurchaseBrought) {
  const auto container = Make<Container>();
  // One recorder is bound under both analytics interfaces and is also fetched by its own type, so
  // the test sees what the model sends.
  container->Bind<analytics::RecordingAnalytics>().As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
  const auto model = container->Create<UpsaleAnalyticsModel>();
  // This is a reference to the live list; each back() below therefore sees the event that was
  // logged last.
  const auto& events = container->Get<analytics::RecordingAnalytics>().Events;

  model->LogUpsaleOpened("");
  EXPECT_EQ(events.back().ActionType, "upsale_popup_opened");
  EXPECT_EQ(events.back().ArgumentType, std::nullopt);
  model->LogUpsaleClosed("upsale");
  EXPECT_EQ(events.back().ActionType, "upsale_popup_closed");
  EXPECT_EQ(events.back().ArgumentType, "upsale");

  AwardInfos won = Won();
  // A pack whose enhancement has no amount. It must leave no trace in the arguments expected
  // below.
  won.push_back(Read<api::payments::UpsaleAwardsInfo>(
      R"({"base_award": {"type": "reward_pack", "award_data": {}}, "applied_enhancement": {"type": "nothing"}})"));
  model->LogUpsaleRewards("general", won);
  EXPECT_EQ(events.back().ActionType, "upsale_purchase_rewards");
  EXPECT_EQ(events.back().ArgumentType, "general");
  // Coins are 150 + 50. Gems appear with 0 because amounts other than packs are logged even when
  // nothing was won. The prefix "arg_" is added after the model has set its keys.
  EXPECT_EQ(Json(events.back().CustomArguments).ToString(),
            R"({"arg_reward_Coins":200,"arg_reward_Gems":0,"arg_reward_orb_red":2})");
}

}  // namespace
}  // namespace qs::store
