/*
 * Feeds the manager JSON in the backend's form and checks both the resulting albums, cards, boxes
 * and rewards and the events raised on the way. The fixture logs events as short strings, which
 * TakeEvents hands over and clears between steps. Season and Status wrap fragments of JSON into
 * whole responses, most of them about album 1. Time stands still unless a test moves _now.
 */
#include "client/features/collectables/domain/collectables_manager.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "api/collectables/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "client/core/utils/lifecycle/lifecycle.h"
#include "client/core/utils/timing/time.h"
#include "engine/testing/stage.h"

namespace qs::collectables {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
namespace api = qs::api::collectables;

// The end times in the JSON are relative to this: 1000100 is 100 seconds later and 1000050 is 50
// seconds later.
constexpr std::int64_t kNow = 1'000'000;  // seconds since 1970

class CollectablesManagerTest : public testing::Test {
 protected:
  // All listeners write to one log, so a test can check the order across different events.
  CollectablesManagerTest() {
    const auto list = [this](const char* name) {
      // Ids are joined without a separator: "cards added 78" means cards 7 and 8. An empty list
      // leaves just the name and a space.
      return [this, name](const auto& things) { _events.push_back(name + (" " + Ids(things))); };
    };
    _manager->AlbumsAdded += Callback<const AlbumList&>(list("albums added"));
    _manager->AlbumsRemoved += Callback<const AlbumList&>(list("albums removed"));
    _manager->BoxTiersAdded += Callback<const BoxTierList&>(list("tiers added"));
    _manager->BoxTiersRemoved += Callback<const BoxTierList&>(list("tiers removed"));
    _manager->Season().SetsAdded += Callback<const SetList&>(list("sets added"));
    _manager->Season().SetsRemoved += Callback<const SetList&>(list("sets removed"));
    _manager->Season().ItemsAdded += Callback<const ItemList&>(list("cards added"));
    _manager->Season().ItemsRemoved += Callback<const ItemList&>(list("cards removed"));
    _manager->AlbumOrSetCompleted +=
        Callback<const RewardList&>([this](const RewardList&) { _events.push_back("completed"); });
    _manager->Reset += Action([this] { _events.push_back("reset"); });
    _manager->Updated += Action([this] { _events.push_back("updated"); });
  }

  // The response type selects the overload of Update, whose result is passed through for the tests
  // that need it.
  template <class Response>
  auto Answer(const std::string& json) {
    return _manager->Update(*qs::api::Read<Response>(json));
  }
  // Takes what goes inside the list, so an empty string sends an empty list and not an absent one.
  void Season(const std::string& albums) {
    Answer<api::CollectablesResponse>(R"({"season": {"id": 5, "end_ts": 1000100, "albums": [)" + albums + "]}}");
  }
  void Status(const std::string& members) {
    Answer<api::CollectablesResponse>(R"({"user_albums_status": [{"album_id": 1, )" + members + "}]}");
  }
  // Trading ends 50 seconds before the album does, which lets tests tell the two apart.
  static std::string OneAlbum(const std::string& members) {
    return R"({"id": 1, "end_ts": 1000100, "trade_end_ts": 1000050, )" + members + "}";
  }
  // Uses at, so a missing album throws instead of being undefined behaviour.
  Album& First() { return *_manager->Albums().at(0); }

  template <class List>
  static std::string Ids(const List& things) {
    std::string ids;
    for (const auto& thing : things) ids += std::to_string(thing->Id());
    return ids;
  }
  std::vector<std::string> TakeEvents() { return std::exchange(_events, {}); }

  // Declared first, so it exists before the manager is made and outlives it.
  Stage _stage;
  DateTime _now = DateTime::FromUnixSeconds(kNow);
  // The lambda reads _now on each call, so assigning to _now moves the manager's clock at once.
  const std::shared_ptr<CollectablesManager> _manager =
      Make<CollectablesManager>(std::make_shared<utils::Time>([this] { return _now; }));
  std::vector<std::string> _events;
};

TEST_F(CollectablesManagerTest, KeepsTheOrderOfAlbumsAndReportsWhatChanged) {
  const std::string set = R"("sets": [{"id": 3, "items": [{"id": 7}, {"id": 8}]}], "box_tiers": [{"id": 4}])";
  Season(R"({"id": 1, )" + set + R"(}, {"id": 2})");
  // Contents come before their container: the cards, then the set, and the albums last.
  EXPECT_THAT(TakeEvents(), ElementsAre("cards added 78", "sets added 3", "tiers added 4", "albums added 12", "updated",
                                        "updated", "updated", "updated", "updated"));

  // A new album takes the place that was freed last.
  Season(R"({"id": 2})");
  // On removal the set comes before its cards, the order in which Season::RemoveAlbums raises the
  // events.
  EXPECT_THAT(TakeEvents(), ElementsAre("sets removed 3", "cards removed 78", "albums removed 1", "updated", "updated",
                                        "updated", "updated", "updated"));
  // Album 1 stood before album 2, so 9 takes that first place and the order becomes 9, 2, although
  // the JSON lists 2 first.
  Season(R"({"id": 2}, {"id": 9})");
  EXPECT_EQ(Ids(_manager->Albums()), "92");

  // An absent list keeps the albums, an empty one removes them.
  Answer<api::CollectablesResponse>(R"({"season": {"id": 5}})");
  EXPECT_EQ(Ids(_manager->Albums()), "92");
  Season("");
  EXPECT_THAT(_manager->Albums(), IsEmpty());
}

TEST_F(CollectablesManagerTest, BeginsAnewAfterAReset) {
  Season(R"({"id": 1}, {"id": 2}, {"id": 3})");
  const auto held = _manager->Albums().at(0);
  TakeEvents();
  _manager->DoReset();
  // These albums have no sets or cards, yet both removals are raised with empty lists.
  EXPECT_THAT(TakeEvents(), ElementsAre("sets removed ", "cards removed ", "albums removed 123", "reset"));
  EXPECT_EQ(_manager->Season().Id(), -1);
  EXPECT_EQ(held->Id(), 1);  // a screen may still show it

  // If the reset left the freed places behind, album 4 would take that of album 3, the last one
  // freed, and would not come first.
  Season(R"({"id": 4}, {"id": 5}, {"id": 6})");
  EXPECT_EQ(Ids(_manager->Albums()), "456");
}

TEST_F(CollectablesManagerTest, FollowsTheCards) {
  // The levels are sent as 5, 1, 2 to show that they get sorted. Indexes 0, 1 and 2 then stand for
  // levels 1, 2 and 5.
  Season(OneAlbum(R"("sets": [{"id": 3, "required_for_album_complete": true, "rewards": [{"type": "coins", "id": 1}],
                     "items": [{"id": 7, "levels": [{"level": 5, "asset_id": "c"}, {"level": 1, "asset_id": "a"},
                                                    {"level": 2, "asset_id": "b"}]}, {"id": 8}]}])"));
  const auto set = First().Sets().at(0);
  const auto card = set->Items().at(0);
  // The lowest level shows its own picture; level 2 shows that of level 1 until it is reached.
  EXPECT_EQ(card->Levels().at(0)->CurrentAssetId(), "a");
  EXPECT_EQ(card->Levels().at(1)->CurrentAssetId(), "a");
  EXPECT_EQ(card->Levels().at(1)->CollectedAssetId(), "b");

  // The cases build on each other, so their order matters. Level 3 lies between 2 and 5 and gives
  // index 1. The second status has no level or points: the points fall to 0, but the index stays.
  // The third brings card 8, which completes the set. In the last, level 9 is above 5 and gives
  // index 2, while "Uncollected" in the short form does not take card 8 away.
  const struct {
    const char* Status;
    int LevelIndex;
    int Points;
    float Progress;
    bool HasNewItems;
    bool IsComplete;
  } cases[] = {
      {R"("collectable_items": [{"id": 7, "status": "Collected", "level": 3, "collected_points": 40}])", 1, 40, 0.5f,
       true, false},
      {R"("collectable_items": [{"id": 7, "status": "Shown"}])", 1, 0, 0.5f, false, false},
      {R"("items": {"8": "Shown"})", 1, 0, 1, false, true},
      {R"("collectable_items": [{"id": 7, "status": "Shown", "level": 9}], "items": {"8": "Uncollected"})", 2, 0, 1,
       false, true},
  };
  for (const auto& each : cases) {
    Status(each.Status);
    EXPECT_EQ(card->ItemLevelIndex(), each.LevelIndex) << each.Status;
    EXPECT_EQ(card->CollectedPoints(), each.Points) << each.Status;
    EXPECT_EQ(set->Progress(), each.Progress) << each.Status;
    EXPECT_EQ(First().HasNewItems(), each.HasNewItems) << each.Status;
    EXPECT_EQ(First().IsComplete(), each.IsComplete) << each.Status;
  }
  // Raised once cards 7 and 8 are both Shown. Other events are in the log too, hence Contains.
  EXPECT_THAT(TakeEvents(), testing::Contains("completed"));

  // Only a set that can be replayed gives its cards back.
  _manager->ResetCollectableItemsStatusInSet(3);
  // The first reset changed nothing, as no status had made set 3 replayable yet.
  EXPECT_TRUE(set->IsCompleted());
  Status(R"("sets": [{"set_id": 3, "replayable": {"enabled": true}}])");
  _manager->ResetCollectableItemsStatusInSet(3);
  // Now neither of the two cards is owned, 0 of 2.
  EXPECT_EQ(set->Progress(), 0);
}

TEST_F(CollectablesManagerTest, KeepsWhatALaterConfigurationLacks) {
  // Each call updates the same set object, so later calls can ignore the result and check the one
  // held in jackpot.
  const auto set = [this](const std::string& members) {
    Season(OneAlbum(R"("sets": [{"id": 3)" + members + "}]"));
    return First().Sets().at(0);
  };
  const auto jackpot = set(R"(, "special_rewards": {"player_rank": 12, "leaderboard": [{"rank": 1, "name": "Ada"}]})");
  EXPECT_EQ(jackpot->Progress(), 1) << "without cards, nothing is missing";
  set(R"(, "special_rewards": {"player_rank": 11})");
  // The rank comes from the new configuration, while the leaderboard that it lacks stays from the
  // first one.
  EXPECT_EQ(jackpot->SpecialReward().PlayerRank(), 11);
  EXPECT_EQ(jackpot->SpecialReward().LeaderboardInfo().size(), 1u);
  set("");
  // A set sent without special rewards keeps those it had.
  EXPECT_TRUE(jackpot->SpecialReward().IsAvailable());
}

TEST_F(CollectablesManagerTest, OpensBoxes) {
  // Card 8 is special and, by the status below, already owned, so opening a box with it must not
  // make it new.
  Season(OneAlbum(R"("sets": [{"id": 3, "items": [{"id": 7}, {"id": 8, "category": "special"}]}])"));
  Status(R"("unopened_collectables_boxes": [{"tier_id": 4, "box_count": 3}], "collectable_items":
            [{"id": 8, "status": "Shown"}], "trading_status": {"duplicate_balance": 100})");

  // Two boxes in one response: card 7 is in both, and card 99 belongs to no set of the album.
  const auto opened = Answer<api::OpenedBoxesResponse>(R"({"album_id": 1, "tier_id": 4, "duplicate_balance": 120,
      "boxes": [{"box_mod_category": "bundle_box", "item_state_updates":
                   [{"item_id": 7, "state": "Collected", "shard_amount": 5}, {"item_id": 99, "state": "Collected"}]},
                {"item_state_updates": [{"item_id": 7, "state": "Collected", "shard_amount": 5},
                                        {"item_id": 8, "state": "Shown"}]}]})");
  ASSERT_TRUE(opened);
  // The response holds the new balance, so the gain is 120 - 100.
  EXPECT_EQ(opened->AdditionalDuplicatePoints, 20);
  const auto& boxes = opened->OpenedBoxItems;
  EXPECT_EQ(boxes.at(0).BoxModifierCategory, qs::api::shared::BoxModifierCategory::BundleBox);
  EXPECT_EQ(boxes.at(0).AllItems.at(1), nullptr);  // the album does not know it
  EXPECT_EQ(Ids(boxes.at(0).NewItems), "7");
  EXPECT_EQ(Ids(boxes.at(1).NewItems), "7");  // new in both, because neither was open before
  EXPECT_EQ(Ids(boxes.at(1).SpecialItems), "8");
  // Three boxes before, two opened.
  EXPECT_EQ(First().UnopenedBoxes().at(0)->Count(), 1);
  // Each box adds 5 points to the card, which had none.
  EXPECT_EQ(First().Sets().at(0)->Items().at(0)->CollectedPoints(), 10);

  // One box is left for two openings. The first takes the count to 0 and the second leaves it
  // there instead of going to -1.
  EXPECT_TRUE(Answer<api::OpenedBoxResponse>(R"({"album_id": 1, "tier_id": 4})"));
  EXPECT_TRUE(Answer<api::OpenedBoxResponse>(R"({"album_id": 1, "tier_id": 4})"));
  EXPECT_EQ(First().UnopenedBoxes().at(0)->Count(), 0);
  // There is no album 2, so the result is empty.
  EXPECT_FALSE(Answer<api::OpenedBoxResponse>(R"({"album_id": 2, "tier_id": 4})"));
}

TEST_F(CollectablesManagerTest, CountsBoxes) {
  Season(OneAlbum(R"("box_tiers": [{"id": 3}, {"id": 4}])"));
  // Counts how often the album reports a change of its boxes.
  int notices = 0;
  const Action listener([&] { ++notices; });
  First().UnopenedBoxesUpdated() += listener;
  const auto counts = [&] {
    std::vector<std::pair<int, int>> counted;
    for (const auto& each : First().UnopenedBoxes()) counted.emplace_back(each->Id, each->Count());
    return counted;
  };
  using Count = std::pair<int, int>;

  Status(R"("unopened_boxes": {"3": 5, "4": 2})");
  EXPECT_THAT(counts(), ElementsAre(Count(3, 5), Count(4, 2)));
  Status(R"("unopened_boxes": {"3": 5, "4": 2})");
  // The second status repeats the same counts and raises nothing.
  EXPECT_EQ(notices, 1);
  // Tier 9 is unknown and dropped, and tier 3 goes because it is no longer listed. Tier 4 stays,
  // as a listed count of 0 is still an entry.
  Status(R"("unopened_boxes": {"9": 9}, "unopened_collectables_boxes": [{"tier_id": 4, "box_count": 0}])");
  EXPECT_THAT(counts(), ElementsAre(Count(4, 0)));
  // A status without either list leaves the counts alone.
  Status(R"("message": "nothing about boxes")");
  EXPECT_THAT(counts(), ElementsAre(Count(4, 0)));

  // The push adds a box of tier 3. The trade adds one of tier 4, from 0 to 1; its second reward is
  // coins, so the linked id 3 adds no box.
  Answer<api::BoxDeliveryFayePush>(R"({"album_id": 1, "tier_id": 3})");
  Answer<api::TradeResultResponse>(R"({"album_id": 1, "rewarded": [{"linked_id": "4", "item":
      {"type": "collectables_box"}}, {"linked_id": "3", "item": {"type": "coins", "value": 5}}]})");
  EXPECT_THAT(counts(), ElementsAre(Count(3, 1), Count(4, 1)));  // 3 has its old place again

  // A tier that no album has.
  std::vector<int> unrecognised;
  const Callback<int, int> remember([&](int album, int tier) { unrecognised = {album, tier}; });
  _manager->UnrecognisedBoxTierIdEncountered += remember;
  // Empties the log, so that the check below shows that the unknown tier changed nothing else.
  TakeEvents();
  Answer<api::BoxDeliveryFayePush>(R"({"album_id": 1, "tier_id": 77})");
  EXPECT_THAT(unrecognised, ElementsAre(1, 77));
  EXPECT_THAT(TakeEvents(), IsEmpty());
}

TEST_F(CollectablesManagerTest, OffersTrades) {
  // The cheapest tier costs 30. Tier 3 has no price and must not count as free.
  Season(OneAlbum(R"("box_tiers": [{"id": 1, "trade_price": 30}, {"id": 2, "trade_price": 80}, {"id": 3}])"));
  // 29 points are one too few and 30 just enough. With a wait of 10 seconds, 9 are too early and
  // 10 suffice. After 60 seconds trading is over, as it ends at 50.
  const struct {
    int Points;
    int SecondsUntilTrade;
    int SecondsLater;
    bool IsAvailable;
  } cases[] = {{29, 0, 0, false}, {30, 0, 0, true}, {30, 10, 9, false}, {30, 10, 10, true}, {30, 0, 60, false}};
  for (const auto& each : cases) {
    // Set back for each case, because the one before may have moved the clock.
    _now = DateTime::FromUnixSeconds(kNow);
    First().TradeLifeCycle().StateChanged.Clear();
    Status(R"("trading_status": {"duplicate_balance": )" + std::to_string(each.Points) +
           R"(, "time_until_next_trade": )" + std::to_string(each.SecondsUntilTrade) + "}");
    _now = _now + TimeSpan::FromSeconds(each.SecondsLater);
    // Only the case beyond the end of trading needs the stage to run; for the others moving the
    // clock is enough.
    if (each.SecondsLater > 50) _stage.Wait(static_cast<float>(each.SecondsLater));
    EXPECT_EQ(First().IsTradeAvailable(), each.IsAvailable) << each.Points << " " << each.SecondsLater;
  }
  EXPECT_EQ(First().MaxTradePrice(), 80);

  // The finished album has prices of its own.
  Status(R"("liveops_rewards": [{"source": "finisher_trade", "trade_price": 300},
            {"source": "special_trade", "trade_price": 1}, {"source": "finisher_trade", "trade_price": 100}])");
  // The special trade with price 1 doesn't count, or it would be the minimum. The tier prices 30
  // and 80 no longer count either.
  EXPECT_EQ(First().MinTradePrice(), 100);
  EXPECT_EQ(First().MaxTradePrice(), 300);
}

TEST_F(CollectablesManagerTest, GivesRewardsToTheirOwners) {
  // Reward 5 belongs to the album and reward 6 to the set. Other ids are unknown to them.
  Season(OneAlbum(R"("rewards": [{"type": "coins", "id": 5, "value": 1}], "sets": [{"id": 3, "rewards":
                     [{"type": "coins", "id": 6, "value": 1}]}])"));
  const auto set = First().Sets().at(0);
  // The first and third rewards find their owners. The second names album 2 and the fourth has an
  // unknown id, so both are ignored. The last is a pack, which is opened into a box of tier 4 and
  // a wildcard.
  Answer<api::SetStatusResponse>(R"({"album_id": 1, "rewards": [
      {"source": "collectable_album", "linked_id": "1", "item": {"type": "coins", "id": 5, "value": 9}},
      {"source": "collectable_album", "linked_id": "2", "item": {"type": "coins", "id": 5, "value": 8}},
      {"source": "collectable_set", "linked_id": "3", "item": {"type": "coins", "id": 6, "value": 1}},
      {"source": "collectable_set", "linked_id": "3", "item": {"type": "coins", "id": 99, "value": 1}},
      {"source": "collectable_item_level", "item": {"type": "reward_pack", "id": 1, "value": {"rewards": [
          {"type": "collectables_box", "id": 1, "value": {"album_id": 1, "tier_id": 4}},
          {"type": "collectables_box", "id": 2, "value": {"wildcard": true, "wildcard_shard_amount": 50}}]}}}]})");
  // One reward each, although two were sent for either source.
  EXPECT_EQ(First().RewardStates().UncollectedRewards().size(), 1u);
  EXPECT_EQ(set->RewardStates().UncollectedRewards().size(), 1u);
  EXPECT_TRUE(set->HasUncollectedRewards());
  // The box and the wildcard come from inside the pack.
  EXPECT_EQ(First().UnopenedBoxes().at(0)->Count(), 1);
  EXPECT_EQ(First().Wildcards().at(0)->ShardAmount, 50);

  // Takes effect at once, without another response from the backend.
  _manager->Collect(set->RewardStates().UncollectedRewards());
  EXPECT_FALSE(set->HasUncollectedRewards());
  // The linked id must be a number; "x" makes the whole answer throw.
  EXPECT_THROW(Answer<api::SetStatusResponse>(
                   R"({"album_id": 1, "rewards": [{"source": "collectable_set", "linked_id": "x", "item": {}}]})"),
               FormatException);
}

TEST_F(CollectablesManagerTest, CompletesTheAlbumWhenItsTimeIsOver) {
  Season(OneAlbum(R"("rewards": [{"type": "coins", "id": 5, "value": 1}])"));
  TakeEvents();
  // One second past the end of the album and the season. The clock and the stage are moved by the
  // same amount.
  _now = _now + TimeSpan::FromSeconds(101);
  _stage.Wait(101);
  // Exactly one event: the season ends at the same moment but adds nothing to the log.
  EXPECT_THAT(TakeEvents(), ElementsAre("completed"));
  EXPECT_EQ(_manager->Season().Lifecycle().State(), utils::LifecycleState::Ended);
}

TEST_F(CollectablesManagerTest, KnowsTheBoxesOfEachGame) {
  // One entry can serve several games. The second names no game and is accepted without effect;
  // the third gives no percentage chance.
  Answer<api::CollectablesResponse>(R"({"game_details": [{"game_ids": [4, 5], "default_box_mod_category":
      "box_modified", "default_percentage_chance": 2.5}, {"default_box_mod_category": "box_modified"},
      {"game_ids": [6], "default_box_mod_category": "box_modified"}]})");
  EXPECT_EQ(_manager->GameDetails().Find(5)->DefaultPercentageChance, 2.5f);
  // The entry without a percentage chance is left out, so game 6 has no details.
  EXPECT_FALSE(_manager->GameDetails().Contains(6));
  // A game may be listed only once; naming 4 twice throws.
  EXPECT_THROW(Answer<api::CollectablesResponse>(R"({"game_details": [{"game_ids": [4, 4], "default_box_mod_category":
      "box_modified"}]})"),
               InvalidOperationException);
}

}  // namespace
}  // namespace qs::collectables
