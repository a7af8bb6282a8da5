/*
 * Trades points for a box and raises cards with wildcards, also when answers are late or the
 * season ends in between. The backend is prepared in the constructors and at the start of a test,
 * before the client starts. A wildcard test then reaches the wildcard from the home or through
 * Collect, spends it with Use and mostly ends in ClaimNewLevels, which compares the balances. The
 * tests about the season's end finish in ExpectTheEndToBeTold instead.
 */
#include <memory>
#include <string>

#include "api/shared/records.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/rewards/card_collection.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/gui/views/view_definitions.h"
#include "engine/ui/image.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using collectables::CollectablesExtensions;
using collectables::ICollectablesModel;
using collectables::ICollectablesSeasonEndModel;
using views::ViewDefinitions;

class CollectablesTradeJourney : public Journey {
 protected:
  // Without boxes, which would open at once, the home stays.
  CollectablesTradeJourney() { GetFeature<Collectables>().AddBoxes(1, -3); }

  // Returns once the home is shown. Whatever the client should find at its start has to be set on
  // the backend before this call.
  void OpenHome() {
    StartToLobby();
    Tap("CollectablesButton");
    _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  }
  std::shared_ptr<collectables::Album> CurrentAlbum() {
    return CollectablesExtensions::GetCurrentAlbum(_stage.Get<ICollectablesModel>().Data());
  }
};

TEST_F(CollectablesTradeJourney, TradesPointsForABox) {
  GetFeature<Collectables>().AddTradePoints(12);
  OpenHome();
  Tap("Trade/Button");
  Tap("CollectablesTradeView/Info");
  Tap("FTUE_CollectablesTradingPopUp/Panel/Close");
  Tap("Small/Trade");
  _stage.WaitForView(*ViewDefinitions::CollectablesTradingPackReveal);
  // The small trade costs 10 of the 12 points. They are gone as soon as the pack is shown, before
  // its card is turned.
  EXPECT_EQ(CurrentAlbum()->DuplicatesBalance(), 2);

  Tap("CollectablesTableCard");
  Tap("CollectablesCardsRevealView/Continue");
  Tap("Claim");
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  // The traded box was opened in the reveal, so it must not wait in the album to be opened again.
  EXPECT_FALSE(CurrentAlbum()->HasUnopenedBoxes());
}

class WildcardJourney : public CollectablesTradeJourney {
 protected:
  // The base constructor has run by now, so the player owns this wildcard but no boxes. The
  // backend knows of it from the start, and Collect later tells only the client.
  WildcardJourney() { GetFeature<Collectables>().AddWildcard(9); }

  // What the client does when the player collects the wildcard.
  void Collect() {
    _stage.Get<rewards::ICardCollection>().AddWildCards(
        {std::dynamic_pointer_cast<api::shared::ICollectablesBoxReward>(rewards::samples::Box(9))});
  }
  // From the list of wildcards. Its answers on the route are late.
  void Use(const std::string& lateRoute = "", double seconds = 0) {
    Tap("Wildcard/Body");
    Tap("WildCardsRevealView/Confirm");
    Tap("WildcardTile[2]");
    // Delayed just before the confirmation, so that answers to the taps above still come in time.
    // With the default of 0 seconds nothing is delayed.
    if (seconds > 0) DelayAnswers(lateRoute, seconds);
    Tap("WildcardsHome/Confirm");
  }
  // Expects the wildcards' home to be open, as Use leaves it. The balances are compared 5 seconds
  // after the claim, to let late updates arrive.
  void ClaimNewLevels() {
    Tap("WildcardsHome/Lab");
    WaitForWords("New levels!");
    Tap("CollectablesItemLevelUpgradeRewardsPopup/Panel/Claim");
    _stage.WaitForView(*ViewDefinitions::CollectablesHome);
    _stage.Wait(5);
    EXPECT_EQ(WrongBalances(), "");
  }
  // Leaves for the lobby without claiming. With 0 the answer is not held back, with 4 it may come
  // when the player has already left. The 10 seconds in the lobby are longer than either delay, so
  // the coins must have arrived by then, and the home must not offer the levels a second time.
  void LeaveBeforeNewLevels(double secondsUntilAnswer) {
    OpenHome();
    Tap("Wildcards/Open");
    Use("GET /collectables/apply_wildcard", secondsUntilAnswer);
    Tap("WildcardsHome/Lab");
    Tap("CollectablesHome/Close");
    _stage.WaitUntil([this] { return IsInLobby(); });
    _stage.Wait(10);
    ExpectBackendsBalance();
    Tap("CollectablesButton");
    _stage.WaitForView(*ViewDefinitions::CollectablesHome);
    _stage.Wait(5);
    EXPECT_FALSE(_stage.Shows("New levels!"));
  }
  // Once the model knows of the end, 12 more seconds pass. The callers then tap a view that was
  // open before, so the end must not have closed it meanwhile.
  void WaitForTheSeasonsEnd() {
    _stage.WaitUntil([this] { return _stage.Get<ICollectablesSeasonEndModel>().SeasonEnded(); }, 60);
    _stage.Wait(12);
  }
  void ExpectTheEndToBeTold() {
    WaitForWords("Harbour Days is over");
    Tap("CollectablesSeasonEndedPopup/Panel/Close");
    _stage.WaitUntil([this] { return IsInLobby(); });
  }
};

TEST_F(WildcardJourney, RaisesACard) {
  OpenHome();
  Tap("Wildcards/Open");
  Use();
  _stage.Wait(10);
  // Card 103 is the one behind WildcardTile[2], which Use picks. What the wildcard brings beyond
  // its needs becomes 3 trade points, in the album and on the screen alike.
  EXPECT_TRUE(CollectablesExtensions::IsCompleted(CurrentAlbum()->FindItem(103)->State()));
  EXPECT_EQ(CurrentAlbum()->DuplicatesBalance(), 3);
  EXPECT_EQ(_stage.TextOf("WildcardsHome/TradePoints"), "3");
  ClaimNewLevels();
}

TEST_F(WildcardJourney, LightsEveryStarOfACardThatItCompletes) {
  GetFeature<Collectables>().SkipToSet(2);
  OpenHome();
  Tap("Wildcards/Open");
  Use();
  _stage.Wait(10);
  const auto pictureOf = [this](const char* star) { return _stage.Find(star).Get<Image>()->GetSprite(); };
  EXPECT_EQ(pictureOf("WildcardTile[2]/Body/Level/Stars/Star2"), pictureOf("WildcardTile[2]/Body/Level/Stars/Star0"));
  // Equal pictures alone could also mean that both stars are dark. The last star of a neighbouring
  // card, which is not complete, has to look different.
  EXPECT_NE(pictureOf("WildcardTile[2]/Body/Level/Stars/Star2"), pictureOf("WildcardTile[1]/Body/Level/Stars/Star2"));
}

TEST_F(WildcardJourney, CountsTheCoinsIfTheBalanceIsLate) {
  OpenHome();
  Tap("Wildcards/Open");
  // The wildcard's own answer is in time here, and only the update with the new balance comes 3
  // seconds late.
  Use("POST /game_updates", 3);
  ClaimNewLevels();
}

TEST_F(WildcardJourney, PromisesNothingAgainThatHasCountedWhenThePlayerLeft) { LeaveBeforeNewLevels(0); }

TEST_F(WildcardJourney, PromisesNothingOnceThePlayerHasLeftBeforeTheAnswer) { LeaveBeforeNewLevels(4); }

TEST_F(WildcardJourney, ShowsTheNewLevelsIfTheAnswerIsLate) {
  StartToLobby();
  Collect();
  Tap("WildcardCongratsView/Panel/Claim");
  Use("GET /collectables/apply_wildcard", 2);
  ClaimNewLevels();
}

TEST_F(WildcardJourney, IsNotAnnouncedOnceItIsUsed) {
  OpenHome();
  // The client hears of the wildcard while the home is open and uses it there. Back in the lobby,
  // no announcement of it may follow within 5 seconds.
  Collect();
  Tap("Wildcards/Open");
  Use();
  ClaimNewLevels();
  Tap("CollectablesHome/Close");
  _stage.Wait(5);
  EXPECT_TRUE(IsInLobby());
}

TEST_F(WildcardJourney, CannotBeUsedAfterTheSeason) {
  // The 45 seconds have to suffice for the start and for the announcement, which must be open when
  // the season ends.
  GetFeature<Collectables>().EndSeasonIn(45);
  StartToLobby();
  Collect();
  WaitForWords("New wildcards!");
  WaitForTheSeasonsEnd();
  Tap("WildcardCongratsView/Panel/Claim");
  ExpectTheEndToBeTold();
}

TEST_F(WildcardJourney, RaisesNoCardAfterTheSeason) {
  GetFeature<Collectables>().EndSeasonIn(45);
  StartToLobby();
  Collect();
  for (const char* each :
       {"WildcardCongratsView/Panel/Claim", "Wildcard/Body", "WildCardsRevealView/Confirm", "WildcardTile[2]"}) {
    Tap(each);
  }
  WaitForTheSeasonsEnd();
  // The card was chosen during the season, but the confirmation comes after its end and must lead
  // to the notice instead of a new level.
  Tap("WildcardsHome/Confirm");
  ExpectTheEndToBeTold();
}

}  // namespace
}  // namespace qs::sandbox
