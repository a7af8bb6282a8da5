#include <gtest/gtest.h>

#include "api/collectables/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"

namespace qs::api::collectables {
namespace {

TEST(TradeAnswer, KeepsRewardsThatAreUnlikeTheirType) {
  const auto answer = Read<TradeResultResponse>(R"({
    "album_id": 4, "user": {"id": 7}, "trading_status": {"duplicate_balance": "12"}, "rewarded": [
      {"uncollected_reward_id": 5, "source": "collectable_trade", "item": {"type": "coins", "id": 2, "value": 300}},
      {"uncollected_reward_id": 5000000000, "source": "collectable_trade", "linked_id": "9",
       "creation_timestamp": 100, "item": {"type": "collectable", "id": 3, "value": 8}}]})");
  EXPECT_EQ(answer->AlbumId, 4);
  EXPECT_EQ(answer->TradingStatus->DuplicateBalance, 12);
  ASSERT_EQ(answer->Rewarded.size(), 2u);
  EXPECT_NE(std::dynamic_pointer_cast<shared::IValueReward>(answer->Rewarded[0]->Item), nullptr);

  const auto& odd = *answer->Rewarded[1];
  EXPECT_EQ(odd.UncollectedRewardId, 5'000'000'000);
  EXPECT_EQ(odd.Source, shared::RewardSourceType::CollectableTrade);
  EXPECT_EQ(odd.LinkedId, "9");
  EXPECT_EQ(odd.CreationTimestamp, DateTime::FromUnixSeconds(100));
  EXPECT_EQ(odd.ExpirationTimestamp, DateTime());
  EXPECT_EQ(odd.Item->Type, shared::RewardType::Collectable);
  EXPECT_EQ(odd.Item->Quantity, 8);
}

TEST(TradeAnswer, ToleratesWhatIsMissing) {
  const auto answer = Read<TradeResultResponse>(R"({"rewarded": {}})");
  EXPECT_TRUE(answer->Rewarded.empty());
  EXPECT_EQ(answer->User, nullptr);
  EXPECT_EQ(Read<TradeResultResponse>("null"), nullptr);
  // An item that the fallback cannot read either fails the whole response.
  EXPECT_THROW(Read<TradeResultResponse>(R"({"rewarded":[{"source":"new","item":{"type":"coins","value":[]}}]})"),
               JsonException);
}

}  // namespace
}  // namespace qs::api::collectables
