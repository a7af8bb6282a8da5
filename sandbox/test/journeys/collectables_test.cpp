/*
 * Follows boxes from the backend through the album: opening them gives cards points, enough points
 * raise a level, and points that no card needs become trade points, which the album keeps as its
 * duplicates balance. Some tests call the client's models directly and wait with Await, others tap
 * through the views and count the requests. Boxes are granted on the backend first, since the
 * client can open only what it finds there.
 */
#include "sandbox/backend/collectables.h"
#include "client/features/collectables/cards/jackpot_letters_view_helper.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using collectables::CollectablesExtensions;
using collectables::ICollectablesAlbumCardsModel;
using collectables::ICollectablesAlbumUpgradeModel;
using collectables::ICollectablesModel;
using collectables::ICollectablesSeasonalAssetsDownloadManager;
using collectables::JackpotLettersViewHelper;

class CollectablesJourney : public Journey {
 protected:
  // The task goes on only while the stage runs, so the stage is driven until the task is done and
  // the result is read after that.
  template <class T>
  T Await(Task<T> task) {
    _stage.WaitUntil([&] { return task.IsDone(); });
    return task.Result();
  }
  // Looks the album up anew in the model's data at each call, so an expectation after a refresh or
  // a trade does not rest on an older pointer.
  std::shared_ptr<collectables::Album> CurrentAlbum() {
    return CollectablesExtensions::GetCurrentAlbum(_stage.Get<ICollectablesModel>().Data());
  }
};

TEST_F(CollectablesJourney, HasThePicturesOfTheSeason) {
  StartToLobby();
  _stage.Wait(1);
  auto& assets = _stage.Get<ICollectablesSeasonalAssetsDownloadManager>();
  EXPECT_TRUE(assets.GetAsset("badgers1"));
  EXPECT_TRUE(assets.GetAssetSprite("QSab_computer_sakura"));
  EXPECT_TRUE(JackpotLettersViewHelper::GetJackpotLetterSpriteByIndex(assets, 4));
}

TEST_F(CollectablesJourney, CompletesTheFirstSet) {
  StartToLobby();
  _stage.Wait(1);
  auto& cards = _stage.Get<ICollectablesAlbumCardsModel>();
  auto& upgrades = _stage.Get<ICollectablesAlbumUpgradeModel>();
  const auto bronze = CurrentAlbum()->FindSet(1);
  // Opens one box a round and raises what can be raised, until the set is full. The same set
  // object is asked each time, so the models must update it in place. The limit of 60 rounds makes
  // a set that never fills up fail instead of looping forever.
  for (int rounds = 0; !CollectablesExtensions::AreAllItemsMaxed(*bronze); ++rounds) {
    ASSERT_LT(rounds, 60);
    GetFeature<Collectables>().AddBoxes(1, 1);
    Await(cards.OpenBoxes(1, 1));
    // The items to raise are handed over beforehand, because the upgrade call itself takes just a
    // number.
    upgrades.SetItemsWithUpgradableItemLevel(bronze->Items());
    Await(upgrades.UpgradeItemLevels(1));
  }
  EXPECT_EQ(Await(upgrades.UpgradeSet(1)).size(), 2u) << "coins and a trophy";
  EXPECT_TRUE(CollectablesExtensions::AreAllItemsShown(*bronze));

  const auto refresh = _stage.Get<ICollectablesModel>().Refresh();
  _stage.WaitUntil([&] { return refresh.IsDone(); });
  EXPECT_EQ(_stage.Get<ICollectablesModel>().CurrentSetId(), 2);

  GetFeature<Collectables>().AddBoxes(1, 24);
  Await(cards.OpenBoxes(1, 24));
  EXPECT_EQ(CurrentAlbum()->DuplicatesBalance(), 24);
  Await(cards.Trade(10));
  EXPECT_EQ(CurrentAlbum()->DuplicatesBalance(), 14);
  // No second trade is on offer, although the 14 points left are more than the 10 just paid.
  EXPECT_FALSE(CurrentAlbum()->IsTradeAvailable());
}

TEST_F(CollectablesJourney, TurnsPointsThatNoCardNeedsIntoTradePoints) {
  GetFeature<Collectables>().AddBoxes(1, 40);
  StartToLobby();
  Await(_stage.Get<ICollectablesAlbumCardsModel>().OpenBoxes(1, 40));
  // The 40 boxes split into 30 with cards and 10 with letters. Cards: 60 points - 42 needed = 18.
  // Letters: 10 - 5 = 5. So 23 trade points are expected.
  constexpr int kCards = 30 * 2, kNeededByCards = 7 * 6, kLetters = 10, kNeededLetters = 5;
  EXPECT_EQ(CurrentAlbum()->DuplicatesBalance(), kCards - kNeededByCards + kLetters - kNeededLetters);
}

TEST_F(CollectablesJourney, LetsTheCardsGrowAtTheHome) {
  GetFeature<Collectables>().AddBoxes(1, 4);
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  Tap("CollectablesButton");
  Tap("RevealAll");
  WaitForWords("Several cards reach their next level!");
  Tap("Claim");
  Tap("CollectablesItemLevelUpgradeRewardsPopup/Claim");
  WaitForWords("0/2");
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 6 * 5000);
  // The six levels are claimed together, so a single request has to cover them.
  EXPECT_EQ(CountRequests("POST /collectables/upgrade_item_level"), 1u);

  Tap("CollectablesHome/Close");
  _stage.WaitUntil([this] { return IsInLobby(); }, 20);
  _stage.Wait(3);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(CollectablesJourney, TurnsTheCardsOfHisBoxes) {
  GetFeature<Collectables>().AddBoxes(2, 4);
  StartToLobby();
  Tap("CollectablesButton");
  // Turned out of order, since a card must open wherever the player taps. These five are the first
  // page, and Next leads to the remaining two.
  for (const char* card : {"[3]", "[0]", "[1]", "[4]", "[2]"}) Tap("CollectablesTableCard" + std::string(card));
  Tap("Next");
  WaitForWords("5 of 7 cards");
  Tap("CollectablesTableCard[0]");
  WaitForWords("6 of 7 cards");
  Tap("RevealAll");
  WaitForWords("Several cards reach their next level!");
  Tap("Claim");
  // Of the seven cards, five and then one were turned singly, which makes six requests for one
  // box. RevealAll opened the last one with the request for several.
  EXPECT_EQ(CountRequests("GET /collectables/open_box"), 6u);
  EXPECT_EQ(CountRequests("GET /collectables/open_boxes"), 1u);

  WaitForWords("New levels!");
  Tap("CollectablesItemLevelUpgradeRewardsPopup/Claim");
  Tap("CollectablesHomeCard[0]");
  WaitForWords("Reward of this level");
  Tap("CollectablesItemsDetailView/Next");
  WaitForWords("Badgers");
  Tap("CollectablesItemsDetailView/Close");
  Tap("CollectablesHome/Close");
  WaitForWords("2,530,000");
  EXPECT_TRUE(IsInLobby());
}

}  // namespace
}  // namespace qs::sandbox
