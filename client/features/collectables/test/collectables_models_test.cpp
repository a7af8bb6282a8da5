/*
 * Runs the models for collectables inside the whole client, against a backend with scripted
 * answers. The fixture begins with kSeason; a test then swaps the answer and makes the client ask
 * again through Startup, Refresh or Restart, or waits for it to do so by itself. The steps within
 * a test build on each other, as the models keep their state from one to the next. The checks
 * cover what survives an empty answer, a refusal, a lost connection and a change of player.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "api/collectables/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_card_reveal_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/testing/collectables_stage.h"
#include "client/features/collectables/trophy_data.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/features/rewards/card_collection.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

using testing::ElementsAre;

// The whole client, with a season of cards.
class CollectablesModelsTest : public testing::Test {
 protected:
  // Set 3 is the current one, with card 7 and two of three replays used. Set 4 holds card 9 and
  // has special_rewards. The season ends far in the future, so the clock doesn't end it during a
  // test.
  inline static const ScriptedAnswer kSeason{.Body = R"({
        "season": {"id": 5, "name": "Summer_A", "end_ts": "2100-01-01T00:00:00Z", "albums": [{"id": 1, "sets":
            [{"id": 3, "items": [{"id": 7}]}, {"id": 4, "items": [{"id": 9}], "special_rewards": {}}]}]},
        "user_albums_status": [{"album_id": 1, "current_set_id": 3, "sets":
            [{"set_id": 3, "replayable": {"enabled": true, "limit": 3, "current": 2}}]}]})"};
  // A refusal by the backend, which the client takes as the end of the season. A dropped
  // connection, by contrast, says nothing about the season.
  inline static const ScriptedAnswer kNoSeason{
      .Status = 400, .Headers = {{"OV_ERROR_CODE", "702"}, {"OV_ERROR_MESSAGE", "no season"}}};

  ICollectablesModel& Model() { return _stage.Model(); }
  bool IsAvailable() { return Model().Availability().Value()->IsAvailable(); }

  CollectablesStage _stage{kSeason};
};

TEST_F(CollectablesModelsTest, FollowTheSeason) {
  _stage.StartWithCards();
  EXPECT_TRUE(IsAvailable());
  EXPECT_EQ(Model().CurrentSetId(), 3);
  // Both this count and the permission to replay come from the replayable entry of set 3. Set 4
  // has none, so it can't be replayed.
  EXPECT_EQ(Model().CurrentSetReplay(), 2);
  EXPECT_TRUE(Model().IsSetReplayable(3));
  EXPECT_FALSE(Model().IsSetReplayable(4));

  // The next player has no cards.
  _stage.Backend().Answer(CollectablesStage::kCards, {.Body = "{}"});
  _stage.Restart();
  _stage.WaitForLobby();
  _stage.Wait(1);
  // The empty answer has to clear the albums of the earlier player as well as the availability.
  EXPECT_FALSE(IsAvailable());
  EXPECT_TRUE(Model().Data().Albums().empty());
}

TEST_F(CollectablesModelsTest, KeepWhatRewardsBring) {
  _stage.StartWithCards();
  auto& cards = _stage.Get<rewards::ICardCollection>();
  const auto& wildcards = _stage.Get<ICollectablesWildCardsRewardsModel>().CollectedWildCardRewards();
  EXPECT_TRUE(cards.IsAvailable());
  EXPECT_EQ(cards.CountUnopenedBoxes(), 0);
  const auto box = std::make_shared<api::shared::CollectablesBoxAward>();
  box->AlbumId = 1;
  // The same object twice counts as two boxes, so boxes are counted by entry and not by identity.
  cards.AddBoxes({box, box});
  EXPECT_EQ(cards.CountUnopenedBoxes(), 2);

  cards.AddWildCards({Make<api::shared::CollectablesBoxReward>()});
  EXPECT_EQ(wildcards.size(), 1u);
  // Leaving the reveal for the home empties the list, so the wildcards are not kept for a second
  // showing.
  cards.OnHomeButtonClickedInReveal();
  EXPECT_TRUE(wildcards.empty()) << "the player sees them in the home";
  cards.OpenHome();
  // The view opens some time after OpenHome has returned, hence the wait.
  _stage.WaitUntil([this] {
    return _stage.Get<views::IQuellstarViewManager>().IsViewOpen(*views::ViewDefinitions::CollectablesLoading);
  });

  int changes = 0;
  cards.AvailabilityChanged += [&] { ++changes; };
  _stage.Backend().Answer(CollectablesStage::kCards, {.Body = "{}"});
  _stage.Await(Model().Refresh());
  // How often the event fires is left open; it has to fire at least once when the cards go away.
  EXPECT_GT(changes, 0);
  EXPECT_FALSE(cards.IsAvailable());
}

TEST_F(CollectablesModelsTest, DoWithoutCards) {
  const struct {
    const char* What;
    ScriptedAnswer Cards;
    bool HasCardsAfterwards;
  } cases[] = {
      {"no season", {.Body = "{}"}, false},
      {"refused", kNoSeason, false},
      {"lost", {.Fault = Mishap::Drop}, true},
  };
  _stage.StartWithCards();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    // Brings the cards back before each case, so that the result of the one before can't decide
    // it.
    _stage.Backend().Answer(CollectablesStage::kCards, kSeason);
    Model().Startup();
    _stage.WaitUntil([&] { return IsAvailable(); });
    _stage.Backend().Answer(CollectablesStage::kCards, each.Cards);
    Model().Startup();
    // A fixed wait, because in the lost case nothing changes that the test could wait for.
    _stage.Wait(2);
    EXPECT_EQ(IsAvailable(), each.HasCardsAfterwards);
  }
}

TEST_F(CollectablesModelsTest, CatchUpWithTheSeasonAndItsPictures) {
  _stage.Backend().Answer(CollectablesStage::kCards, {.Fault = Mishap::Drop});
  _stage.StartWithCards();
  _stage.Wait(20);
  EXPECT_FALSE(IsAvailable());
  _stage.Backend().Answer(CollectablesStage::kCards, kSeason);
  // The test calls neither Startup nor Refresh here, so the client has to ask again by itself
  // after the lost answers.
  _stage.WaitUntil([&] { return IsAvailable(); }, 120);

  // Between two seasons, the client does not ask again and again.
  _stage.Backend().Answer(CollectablesStage::kCards, kNoSeason);
  Model().Startup();
  _stage.Wait(2);
  // Counted after the request from Startup has had time to go out; otherwise that request would
  // look like a repeated one.
  const auto sent = _stage.Backend().Sent(CollectablesStage::kCards).size();
  _stage.Wait(120);
  EXPECT_EQ(_stage.Backend().Sent(CollectablesStage::kCards).size(), sent);
}

TEST_F(CollectablesModelsTest, TellOfTheSeasonsEndOnlyWithItsPictures) {
  _stage.StartWithCards();
  // Held by reference, so the check after the restart reads the current value.
  auto& canShowPopup = _stage.Get<ICollectablesSeasonEndModel>().IsAssetsAvailableAndCanShowSeasonEndPopUp();
  EXPECT_TRUE(canShowPopup.Value());
  _stage.Assets->IsOffline = true;
  // Asks for the season's pictures while offline, so they are not there after the restart. The
  // download's own result doesn't matter.
  _stage.Assets->DownloadAssets("Summer_A", {}).Ignore();
  _stage.Restart();
  _stage.WaitForLobby();
  EXPECT_FALSE(canShowPopup.Value());
}

TEST_F(CollectablesModelsTest, TellOfASeasonThatTheBackendEndsEarly) {
  _stage.StartWithCards();
  auto& seasonEnd = _stage.Get<ICollectablesSeasonEndModel>();
  EXPECT_FALSE(seasonEnd.SeasonEnded());
  int ends = 0;
  seasonEnd.OnSeasonEnd += [&] { ++ends; };
  _stage.Backend().Answer(CollectablesStage::kCards, kNoSeason);
  // The second refresh meets the same refusal and must not announce the end again, so ends stays
  // at 1.
  for (int i = 0; i < 2; ++i) {
    const auto refresh = Model().Refresh();
    refresh.Ignore();
    // Waits for the end of the refresh and not for its success, since the backend refuses it.
    _stage.WaitUntil([&] { return refresh.IsDone(); });
  }
  EXPECT_TRUE(seasonEnd.SeasonEnded());
  EXPECT_EQ(ends, 1);
  // The pictures were loaded at the start and are still there, so the popup may be shown.
  EXPECT_TRUE(seasonEnd.IsAssetsAvailableAndCanShowSeasonEndPopUp().Value());
}

TEST_F(CollectablesModelsTest, OpenBoxesAndTrade) {
  _stage.StartWithCards();
  auto& cards = _stage.Get<ICollectablesAlbumCardsModel>();
  _stage.Backend().Answer("GET /api/collectables/open_boxes", {.Body = R"({"album_id": 1, "duplicate_balance": 30,
      "boxes": [{"item_state_updates": [{"item_id": 7, "state": "Collected"}]},
                {"item_state_updates": [{"item_id": 8, "state": "Collected"}]}]})"});
  const auto opened = _stage.Await(cards.OpenBoxes(2, 2));
  // Both boxes are merged into one list. Card 8 belongs to no set of this season, but its update
  // is still returned.
  EXPECT_EQ(opened.ItemStateUpdates.size(), 2u);
  const auto album = CollectablesExtensions::GetCurrentAlbum(Model().Data());
  EXPECT_EQ(album->DuplicatesBalance(), 30);
  // Card 7 is the sole card of set 3, so its update completes the set.
  EXPECT_TRUE(album->FindSet(3)->IsCompleted());

  _stage.Backend().Answer("POST /api/collectables/trade", {.Body = R"({"album_id": 1, "rewarded":
      [{"linked_id": "2", "item": {"type": "collectables_box"}}], "trading_status": {"duplicate_balance": 5}})"});
  EXPECT_EQ(_stage.Await(cards.Trade(25)).size(), 1u);
  EXPECT_EQ(_stage.Backend().Sent("POST /api/collectables/trade").back().Body, R"({"trade_price":25})");
  // Read through the album pointer from before the trade, so the trade has to update that object.
  // The balance of 30 less the price of 25 gives the 5 that the backend answers.
  EXPECT_EQ(album->DuplicatesBalance(), 5);
  // The box won in the trade is counted at once, without another fetch of the cards.
  EXPECT_EQ(album->UnopenedBoxes().at(0)->Count(), 1);
}

TEST_F(CollectablesModelsTest, RevealCards) {
  _stage.Backend().Answer(CollectablesStage::kCards,
                          {.Body = R"({"season": {"name": "a", "end_ts": "2100-01-01T00:00:00Z", "albums":
      [{"id": 1, "sets": [{"id": 3, "items": [{"id": 7, "levels": [{"points": 9}]}, {"id": 8}]},
                          {"id": 4, "items": [{"id": 9, "category": "special", "asset_name": "letter2"}]}]}]},
      "user_albums_status": [{"album_id": 1, "current_set_id": 3, "collectable_items": [
          {"id": 7, "status": "Collecting", "collected_points": 6}, {"id": 8, "status": "Shown"}]}]})"});
  _stage.StartWithCards();
  auto& model = _stage.Get<CollectablesCardRevealModel>();
  const auto album = CollectablesExtensions::GetCurrentAlbum(Model().Data());
  const auto update = [](int id, std::optional<int> points) {
    const auto made = std::make_shared<api::collectables::ItemStateUpdate>();
    made->ItemId = id;
    made->ShardAmount = points;
    return made;
  };
  const auto card = model.CollectItem(*update(7, 2), 3, *album);
  EXPECT_EQ(card->CollectablesCardType, CollectablesCardType::Normal);
  // The 6 collected points already include the 2 from this update, so the card had 4 before it.
  // The maximum of 9 is what its level asks for.
  EXPECT_EQ(card->OriginalPoints, 4);
  EXPECT_EQ(card->MaxPoints, 9);
  // Card 8 has been shown already, so a further copy turns into points for trading.
  EXPECT_EQ(model.CollectItem(*update(8, {}), 3, *album)->CollectablesCardType, CollectablesCardType::TradePoints);
  // The index agrees with the digit in the asset name letter2.
  EXPECT_EQ(model.CollectItem(*update(9, {}), 3, *album)->JackpotCardIndex, 2);
  // A card that the album doesn't know gives null and leaves no entry behind.
  EXPECT_EQ(model.CollectItem(*update(99, {}), 3, *album), nullptr);

  model.CollectItems({update(7, 2), update(8, 1), update(7, 3), update(7, {})}, 3, *album);
  // The single calls above left three entries. The batch adds two, as its three updates for card 7
  // become one entry beside that of card 8.
  ASSERT_EQ(model.CollectedItems().size(), 5u);
  // The 2 and 3 points are added up, and the update without points adds nothing. The original
  // points stay at the 4 from before the first update.
  EXPECT_EQ(model.CollectedItems()[3]->AddedPoints, 5);
  EXPECT_EQ(model.CollectedItems()[3]->OriginalPoints, 4);
}

TEST_F(CollectablesModelsTest, RaiseCards) {
  _stage.StartWithCards();
  auto& upgrades = _stage.Get<ICollectablesAlbumUpgradeModel>();
  upgrades.SetItemsWithUpgradableItemLevel(CollectablesExtensions::GetCurrentAlbum(Model().Data())->AllItems());
  EXPECT_TRUE(upgrades.CanUpgradeItemLevels());
  _stage.Backend().Answer("POST /api/collectables/upgrade_item_level", {.Body = R"({"album_id": 1, "rewards": [
      {"source": "collectable_item_level", "item": {"type": "coins", "value": 5}},
      {"source": "mission", "item": {"type": "coins", "value": 5}}]})"});
  _stage.Backend().Answer("* /api/game_updates", {.Status = 400});
  // Of the two rewards, the one from the mission is left out because its source is not the raised
  // card. The failing fetch of the balances must not fail the upgrade.
  EXPECT_EQ(_stage.Await(upgrades.UpgradeItemLevels(3)).size(), 1u) << "although the balances can't be fetched";
  EXPECT_FALSE(upgrades.CanUpgradeItemLevels());

  _stage.Backend().Answer("POST /api/collectables/replay_set", {.Body = "{}"});
  const auto replay = upgrades.ReplaySet(3);
  _stage.WaitUntil([&] { return replay.IsDone(); });
  // The empty answer to the replay leaves no albums, which is the precondition for the next check.
  EXPECT_TRUE(Model().Data().Albums().empty());
  const auto upgrade = upgrades.UpgradeSet(3);
  // Checked without waiting: without an album, the task has failed by the time it is returned.
  EXPECT_TRUE(upgrade.IsFailed()) << "there is no album";
  upgrade.Ignore();
}

TEST_F(CollectablesModelsTest, ShowTrophies) {
  // Writes four currencies for a season, named by position, season and rarity. Bronze gets the
  // given value and the others 0.
  const auto trophies = [](const std::string& season, const std::string& position, int bronze) {
    std::string currencies;
    for (const char* rarity : {"gold", "bronze", "prestige", "silver"}) {
      const int value = rarity == std::string("bronze") ? bronze : 0;
      currencies += R"({"type": "collectables_)" + position + "_" + season + "_" + rarity + R"(", "value": )" +
                    std::to_string(value) + "},";
    }
    return currencies;
  };
  // The account is set before the start, because the restarts below compare against what was kept
  // for it.
  _stage.InitData["user"] = JsonObject{{"game_account_id", "1"}, {"profile_language", "en"}};
  _stage.StartWithCards();
  _stage.Backend().Answer(
      "* /api/game_updates",
      {.Body = R"({"user": {"currencies": [)" + trophies("spring", "2", 1) + trophies("winter", "1", 1) +
               trophies("lost", "3", 0) + trophies("summer-a", "4", 0) +
               R"({"type": "collectables_9_summer_a_gold", "value": 1}, {"type": "coins", "value": 5}]}})"});
  auto& model = _stage.Get<ICollectablesTrophiesModel>();
  const auto refresh = model.Refresh();
  _stage.Wait(2);
  ASSERT_TRUE(model.IsTrophiesAvailable());
  std::vector<std::string> seasons;
  for (const auto& each : model.TrophiesData()) seasons.push_back(each->SeasonName);
  // The running season comes first although its values at position 4 are 0, while lost, also with
  // zeros, drops out. The others follow by position: winter at 1, then spring at 2.
  EXPECT_THAT(seasons, ElementsAre("summer-a", "winter", "spring"));
  // One of the four rarities is achieved, which makes 25 percent.
  EXPECT_EQ(model.TrophiesData()[1]->SeasonCompletionPercentage(), 25);
  // Trophies that come with the balances are not news; UpdateTrophyAsAchieved is what makes one
  // unseen.
  EXPECT_FALSE(model.HasUnseenTrophies());

  const auto gold = Make<TrophyData>("summer-a", "gold", true);
  model.UpdateTrophyAsAchieved(*gold);
  EXPECT_TRUE(model.HasUnseenTrophies());
  model.MarkAllTrophiesSeen();
  EXPECT_FALSE(model.HasUnseenTrophies());

  // The player can still look at it after a restart, but another one can't.
  auto& wildcards = _stage.Get<ICollectablesWildCardsRewardsModel>();
  // Marked again, since MarkAllTrophiesSeen has just cleared it and the restarts need something
  // unseen to keep.
  model.UpdateTrophyAsAchieved(*gold);
  wildcards.AddCollectedWildCardRewards({Make<api::shared::CollectablesBoxReward>()});
  _stage.Backend().Answer(CollectablesStage::kCards, {.Body = R"({"user_albums_status": [{"current_set_id": 3}]})"});
  // The order matters: the same account comes back first, so its data is still there when the
  // second account has to start without it.
  for (const char* account : {"1", "2"}) {
    SCOPED_TRACE(account);
    _stage.InitData["user"] = JsonObject{{"game_account_id", account}, {"profile_language", "en"}};
    _stage.Restart();
    _stage.WaitForLobby();
    EXPECT_EQ(model.HasUnseenTrophies(), account == std::string("1"));
    EXPECT_EQ(wildcards.CollectedWildCardRewards().empty(), account == std::string("2"));
    // The answer above names no replay, so the 2 comes from what the client kept for account 1.
    // Account 2 must find none of it.
    EXPECT_EQ(Model().CurrentSetReplay(), account == std::string("1") ? 2 : 0);
  }
}

}  // namespace
}  // namespace qs::collectables
