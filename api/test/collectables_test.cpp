/*
 * Reads trade and album responses that stray from the expected shape and checks which deviations
 * are absorbed and which fail the whole response. Unusual rewards, missing members and several
 * spellings of a state are accepted; an unknown text is accepted only in some members and
 * otherwise raises a JsonException.
 */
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
  // The balance arrives as the text "12" and is read as a number.
  EXPECT_EQ(answer->TradingStatus->DuplicateBalance, 12);
  ASSERT_EQ(answer->Rewarded.size(), 2u);
  // A coins reward with a plain value gets the record for its type; the collectable below does not
  // fit its own and is read by the fallback.
  EXPECT_NE(std::dynamic_pointer_cast<shared::IValueReward>(answer->Rewarded[0]->Item), nullptr);

  const auto& odd = *answer->Rewarded[1];
  // Five billion does not fit in 32 bits, so this fails if the id is ever narrowed.
  EXPECT_EQ(odd.UncollectedRewardId, 5'000'000'000);
  EXPECT_EQ(odd.Source, shared::RewardSourceType::CollectableTrade);
  EXPECT_EQ(odd.LinkedId, "9");
  EXPECT_EQ(odd.CreationTimestamp, DateTime::FromUnixSeconds(100));
  // The JSON has no expiration timestamp, so the member keeps the default DateTime.
  EXPECT_EQ(odd.ExpirationTimestamp, DateTime());
  EXPECT_EQ(odd.Item->Type, shared::RewardType::Collectable);
  // The fallback keeps the type and takes the number under "value", 8, as the quantity.
  EXPECT_EQ(odd.Item->Quantity, 8);
}

TEST(TradeAnswer, ToleratesWhatIsMissing) {
  // An object in place of the list reads as an empty list.
  const auto answer = Read<TradeResultResponse>(R"({"rewarded": {}})");
  EXPECT_TRUE(answer->Rewarded.empty());
  EXPECT_EQ(answer->User, nullptr);
  // A JSON null for the whole response gives a null pointer and does not throw, so callers must
  // check for it.
  EXPECT_EQ(Read<TradeResultResponse>("null"), nullptr);
  // An item that the fallback cannot read either fails the whole response.
  EXPECT_THROW(Read<TradeResultResponse>(R"({"rewarded":[{"source":"new","item":{"type":"coins","value":[]}}]})"),
               JsonException);
}

// An unknown text is ignored where the member may be absent. Elsewhere the whole response is useless.
TEST(Collectables, ReadsUnknownTextsByMember) {
  // Each text holds "new" where a fixed set of words is expected. The first has it in two members,
  // structure and category, and both must be ignored for the read to succeed.
  const struct {
    const char* Json;
    bool IsRead;
  } cases[] = {
      {R"({"season": {"albums": [{"sets": [{"structure": "new", "items": [{"category": "new"}]}]}]}})", true},
      {R"({"user_albums_status": [{"collectable_items": [{"status": "new"}]}]})", false},
      {R"({"user_albums_status": [{"liveops_rewards": [{"source": "new"}]}]})", false},
      {R"({"game_details": [{"default_box_mod_category": "new"}]})", false},
  };
  for (const auto& each : cases) {
    if (each.IsRead) {
      EXPECT_NO_THROW(Read<CollectablesResponse>(each.Json)) << each.Json;
    } else {
      EXPECT_THROW(Read<CollectablesResponse>(each.Json), JsonException) << each.Json;
    }
  }
  // This member has an Unknown value of its own, so the text neither throws nor reads as absent.
  EXPECT_EQ(Read<BoxDeliveryFayePush>(R"({"box_source_type": "new"})")->BoxSourceType, BoxSource::Unknown);
}

TEST(Collectables, ReadsTheStateOfACardInEachSpelling) {
  // The state may come as a word in either letter case, as the number 1 or as that number in a
  // text.
  for (const char* text : {R"("Collected")", R"("collected")", "1", R"("1")"}) {
    const auto status = Read<CollectableItemStatus>(R"({"status": )" + std::string(text) + "}");
    EXPECT_EQ(status->Status, ItemState::Collected) << text;
  }
  const auto album = Read<UserAlbumStatus>(R"({"items": {"12": "Shown"}, "current_set_id": null})");
  // The keys of the map are texts in JSON but integers in the record, so "12" is found as 12.
  EXPECT_EQ(album->Items->at(12), ItemState::Shown);
  // A list that is absent has no value, while a null set id reads as 0.
  EXPECT_FALSE(album->CollectableItems);
  EXPECT_EQ(album->CurrentSetId, 0);
}

}  // namespace
}  // namespace qs::api::collectables
