/*
 * Checks the queries on albums, sets and cards against one small album. The constructor's answer
 * describes two sets of one card each, and SetCards then changes the states of these cards. The
 * tests keep their pointers to the album and its sets across such answers, so an answer has to
 * update the existing objects.
 */
#include "client/features/collectables/album_extensions.h"

#include <gtest/gtest.h>

#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/testing/sample_collectables.h"

namespace qs::collectables {
namespace {

class AlbumExtensionsTest : public testing::Test {
 protected:
  AlbumExtensionsTest() {
    // Set 1 holds card 11 with two levels. Set 2 holds card 12, and its special_rewards make it
    // the jackpot set.
    _cards.Answer(R"({"season": {"albums": [{"id": 1, "box_tiers": [{"id": 4}], "sets": [
        {"id": 1, "items": [{"id": 11, "levels": [{"level": 0, "asset_id": "new", "points": 10},
                                                  {"level": 1, "asset_id": "gold", "points": 20}]}]},
        {"id": 2, "items": [{"id": 12}], "special_rewards": {}}]}]}})");
  }
  void SetCards(const std::string& ofCurrentSet, const std::string& ofJackpotSet) {
    // Brings states alone, so the season from the earlier answer has to survive it.
    _cards.Answer(R"({"user_albums_status": [{"album_id": 1, "items": {"11": ")" + ofCurrentSet + R"(", "12": ")" +
                  ofJackpotSet + R"("}}]})");
  }

  SampleCollectables _cards;
  // Needs _cards to be declared before it. Both are initialised before the constructor's body
  // runs.
  const std::shared_ptr<Album> _album = CollectablesExtensions::GetCurrentAlbum(*_cards.Manager);
};

TEST_F(AlbumExtensionsTest, AllowTradesUntilTheCurrentAndTheJackpotSetAreComplete) {
  const struct {
    const char* CurrentSet;
    const char* JackpotSet;
    // Collected and Shown both count as complete. A trade stays possible while either set lacks a
    // card, and the third case has both complete.
    bool IsPossible;
  } cases[] = {{"Collecting", "Shown", true}, {"Shown", "Uncollected", true}, {"Collected", "Shown", false}};
  for (const auto& each : cases) {
    SetCards(each.CurrentSet, each.JackpotSet);
    EXPECT_EQ(AlbumExtensions::IsTradePossibleForAlbum(_album, 1), each.IsPossible) << each.CurrentSet;
  }
  // The album has no set 9, which counts as not complete.
  EXPECT_FALSE(AlbumExtensions::IsCurrentSetAndJackpotSetComplete(_album, 9));
  EXPECT_FALSE(AlbumExtensions::IsTradePossibleForAlbum(nullptr, 1));
}

TEST_F(AlbumExtensionsTest, FindABoxTier) {
  EXPECT_EQ(AlbumExtensions::GetBoxTierForBoxTierId(_album, 4), _album->BoxTiers().at(0));
  // An unknown tier and a null album both give null.
  EXPECT_EQ(AlbumExtensions::GetBoxTierForBoxTierId(_album, 5), nullptr);
  EXPECT_EQ(AlbumExtensions::GetBoxTierForBoxTierId(nullptr, 4), nullptr);
}

TEST_F(AlbumExtensionsTest, FindSetsAndCards) {
  using Queries = CollectablesExtensions;
  const auto sets = _album->Sets();
  // No card has a state yet, so the first set is next and none lies behind it.
  EXPECT_EQ(Queries::GetNextSet(sets), sets[0]);
  EXPECT_EQ(Queries::GetPreviousSet(sets), nullptr);
  EXPECT_EQ(Queries::GetJackpotSet(sets), sets[1]);
  EXPECT_EQ(Queries::GetAlbumCurrentSetType(*_album, 2), CollectablesAlbumSetType::Silver);
  EXPECT_EQ(Queries::GetAlbumCurrentSetType(*_album, 3), CollectablesAlbumSetType::None);
  EXPECT_EQ(Queries::GetAlbumSetTypeByItemId(sets, 12), CollectablesAlbumSetType::Silver);
  // A card in no set falls back to Bronze, whereas an unknown set id above gives None.
  EXPECT_EQ(Queries::GetAlbumSetTypeByItemId(sets, 13), CollectablesAlbumSetType::Bronze);
  // The third argument is the current set's id. Card 12 is found from set 1 because the jackpot
  // set is searched too, while card 11 is out of reach from set 2 unless all sets are searched.
  EXPECT_EQ(Queries::GetItem(*_album, 12, 1, /*onlyCurrentSet=*/true), sets[1]->Items()[0]);
  EXPECT_EQ(Queries::GetItem(*_album, 11, 2, /*onlyCurrentSet=*/true), nullptr);
  EXPECT_EQ(Queries::GetItem(*_album, 11, 2, /*onlyCurrentSet=*/false), sets[0]->Items()[0]);

  SetCards("Shown", "Collected");
  EXPECT_EQ(Queries::GetNextSet(sets), nullptr);
  EXPECT_EQ(Queries::GetPreviousSet(sets), sets[0]);
  // The reward can be claimed while the jackpot card is Collected, and no longer once it is Shown.
  EXPECT_TRUE(Queries::CanJackpotRewardBeClaimed(*sets[1]));
  SetCards("Shown", "Shown");
  EXPECT_FALSE(Queries::CanJackpotRewardBeClaimed(*sets[1]));
}

TEST_F(AlbumExtensionsTest, ChooseThePictureOfACard) {
  const Item& card = *_album->Sets()[0]->Items()[0];
  const auto picture = [&](CollectablesAlbumSetType type, int replay) {
    return CollectablesExtensions::GetItemAssetId(card, type, replay, 0, /*isCompleted=*/false);
  };
  // For a Prestige set the replay picks the level: 1 takes level 0 and 2 takes level 1. A Gold set
  // keeps level 0 even with replay 2.
  EXPECT_EQ(picture(CollectablesAlbumSetType::Prestige, 1), "new");
  EXPECT_EQ(picture(CollectablesAlbumSetType::Prestige, 2), "gold");
  EXPECT_EQ(picture(CollectablesAlbumSetType::Gold, 2), "new");
  EXPECT_EQ(CollectablesExtensions::GetPointsRequiredToUpgrade(card), 10);
  // The card has the levels 0 and 1; an index on either side of them gives null.
  EXPECT_EQ(CollectablesExtensions::GetItemLevel(card, 2), nullptr);
  EXPECT_EQ(CollectablesExtensions::GetItemLevel(card, -1), nullptr);
}

}  // namespace
}  // namespace qs::collectables
