/*
 * Journeys through what happens around the cards: a timed event that raises their rewards, the
 * season ending beside it, a first wildcard, and complete sets up to Prestige. A test prepares the
 * backend's cards or tutorials before it starts the client, then follows the popups in the order
 * in which they must appear. Where a popup greets the player at once, it calls Start instead of
 * StartToLobby. The ends of the event and of the season come by time, so the taps before them must
 * be done by then.
 */
#include "base/format.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class CollectablesEventsJourney : public Journey {
 protected:
  // The length offered for the event, and also the limit of most waits for its end. Those waits
  // begin when part of it has already gone by.
  static constexpr int kSeconds = 120;

  // Without boxes, which would open at once, the home stays.
  CollectablesEventsJourney() { GetFeature<Collectables>().AddBoxes(1, -3); }

  // It leads to the missions of the event.
  void StartOverdrive() {
    Tap("CollectablesFrenzyStartPopup/Panel/Start");
    // The start leads away from the cards, so a test that needs them has to tap their button after
    // this.
    _stage.WaitForView(*ViewDefinitions::SeasonViewMissionHub);
    WaitForWords("Each of these missions");
    Tap("SeasonView_MissionHub/Close");
    _stage.WaitUntil([&] { return IsInLobby(); });
  }
};

TEST_F(CollectablesEventsJourney, RaisesTheRewardsOfTheCardsForAWhile) {
  GetFeature<Collectables>().OfferOverdrive(kSeconds);
  Start();
  WaitForWords("Lab Overdrive!");
  WaitForWords("50%");
  StartOverdrive();
  WaitForWords("Lab Overdrive");
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);

  Tap("CollectablesButton");
  WaitForWords("Rewards +50%");
  // The usual 5,000 raised by 50%.
  EXPECT_TRUE(_stage.Shows("7,500"));
  // Slows the answer with the cards. The wait of 5 after the popup is longer than this delay of 3,
  // so the home has its new numbers before the checks.
  DelayAnswers("GET /collectables/get_collectables", 3);
  WaitForWords("Lab Overdrive is over", kSeconds);
  Tap("CollectablesFrenzyEndedPopup/Panel/Continue");
  _stage.Wait(5);
  EXPECT_FALSE(_stage.Shows("Rewards +50%"));
  EXPECT_FALSE(_stage.Shows("7,500"));
  Tap("CollectablesHome/Close");
  _stage.WaitUntil([&] { return IsInLobby(); });
  EXPECT_FALSE(_stage.Shows("Lab Overdrive"));
}

TEST_F(CollectablesEventsJourney, PromisesTheUsualRewardsForAWildcardOnceTheEventIsOver) {
  GetFeature<Collectables>().AddWildcard(2);
  GetFeature<Collectables>().OfferOverdrive(kSeconds);
  Start();
  StartOverdrive();
  Tap("CollectablesButton");
  Tap("Wildcards/Open");
  Tap("Wildcard/Body");
  Tap("WildCardsRevealView/Confirm");
  WaitForWords("Rewards +50%");
  EXPECT_TRUE(_stage.Shows("7,500"));
  // The event ends while the player still has to choose a card. The promise must fall from 7,500
  // to 5,000 in the open view, and a card must still be selectable, or the wildcard could not be
  // used there.
  WaitForWords("Lab Overdrive is over", kSeconds);
  Tap("CollectablesFrenzyEndedPopup/Panel/Continue");
  WaitForWords("5,000");
  EXPECT_FALSE(_stage.Shows("7,500") || _stage.Shows("Rewards +50%"));
  Tap("WildcardTile[2]");
  EXPECT_TRUE(CanTap("WildcardsHome/Confirm"));
}

TEST_F(CollectablesEventsJourney, TellsInTheLobbyThatTheEventIsOver) {
  GetFeature<Collectables>().OfferOverdrive(kSeconds);
  Start();
  WaitForWords("Lab Overdrive!");
  // Restarts with the invitation open and unanswered. The event must be offered again, and can be
  // started only then.
  SoftRestart();
  StartOverdrive();
  WaitForWords("Lab Overdrive is over", kSeconds + 10);
  Tap("CollectablesFrenzyEndedPopup/Panel/Close");
  _stage.WaitUntil([&] { return IsInLobby(); });
  SoftRestart();
  EXPECT_TRUE(IsInLobby()) << "it cannot be started twice";
}

TEST_F(CollectablesEventsJourney, TellsThatTheSeasonHasEndedTogetherWithTheEvent) {
  GetFeature<Collectables>().OfferOverdrive(kSeconds);
  Start();
  StartOverdrive();
  Tap("CollectablesButton");
  WaitForWords("Rewards +50%");
  // Ends the season while the event is still running, so both have something to tell. The event's
  // popup comes first, and the season's follows once that is closed.
  GetFeature<Collectables>().EndSeasonIn(0);
  WaitForWords("Lab Overdrive is over", kSeconds);
  Tap("CollectablesFrenzyEndedPopup/Panel/Continue");
  WaitForWords("Harbour Days is over");
  Tap("CollectablesSeasonEndedPopup/Panel/Close");
  _stage.WaitUntil([&] { return IsInLobby(); });
}

TEST_F(CollectablesEventsJourney, LeadsANewPlayerToHisFirstWildcard) {
  GetFeature<Tutorials>().Offer("wild_card_ftue_journey");
  Start();
  WaitForWords("Your first wildcard! Use it now.");
  Tap("WildcardCongratsView/Panel/Claim");
  WaitForWords("Here you find your wildcards. Tap to use one.");
  Tap("Wildcards/Open");
  Tap("Wildcard/Body");
  Tap("WildCardsRevealView/Confirm");
  WaitForWords("Choose any card of your set. The wildcard raises its level.");
  Tap("WildcardInfoPanel/Next");
  Tap("WildcardTile[2]");
  // Restarts with a card chosen but not confirmed. The tutorial must count as done by then, or it
  // would cover the lobby again.
  SoftRestart();
  EXPECT_TRUE(IsInLobby()) << "the tutorial is over";
}

TEST_F(CollectablesEventsJourney, LeadsFromBronzeToPrestigeAndItsReplay) {
  // All four sets are complete from the start, so each claim leads straight to the next popup,
  // without any cards being opened in between.
  for (const int set : {1, 2, 3, 4}) GetFeature<Collectables>().CompleteSet(set);
  StartToLobby();
  Tap("CollectablesButton");
  for (const char* set : {"Bronze", "Silver", "Gold"}) {
    WaitForWords(set + std::string(" set complete!"));
    Tap("CollectablesSetCompletePopup/Panel/Claim");
    const std::string coins = _stage.TextOf("CollectablesSetCompletePopup/TopBar/Coins");
    // Waits until the counter moves, whatever the amount is. Only then has the claim visibly paid,
    // and the next set's popup can be awaited.
    _stage.WaitUntil([&] { return _stage.TextOf("CollectablesSetCompletePopup/TopBar/Coins") != coins; });
  }
  WaitForWords("Move up to Prestige!");
  Tap("FTUE_CollectablesWelcomePrestigePopUp/Panel/Upgrade");
  WaitForWords("Prestige level 1 complete!");
  Tap("CollectablesSetCompletePopup/Panel/Claim");
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  _stage.Wait(5);
  // Bronze, Silver and Gold each lead up to the next set, hence three upgrades. Prestige is the
  // last one, so its completion asks for a replay instead.
  EXPECT_EQ(CountRequests("POST /collectables/replay_set"), 1u);
  EXPECT_EQ(CountRequests("POST /collectables/upgrade_set"), 3u);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(CollectablesEventsJourney, AsksForNoWildcardOnceTheAlbumIsComplete) {
  auto& cards = GetFeature<Collectables>();
  cards.AddWildcard(3);
  cards.SkipToSet(4);
  StartToLobby();
  const auto& wildcards = _stage.Get<collectables::IWildcardsModel>();
  // Completing set 4 four times takes the album through the levels of Prestige. The wildcard must
  // be there before each of them and be gone only after the last.
  for (int level = 1; level <= 4; ++level) {
    EXPECT_EQ(wildcards.Wildcards().size(), 1u);
    cards.CompleteSet(4);
    Tap("CollectablesButton");
    WaitForWords(Format("Prestige level {0} complete!", level));
    Tap("CollectablesSetCompletePopup/Panel/Claim");
    _stage.WaitForView(*ViewDefinitions::CollectablesHome);
    _stage.Wait(5);
    FindBackToTheLobby();
  }
  EXPECT_TRUE(wildcards.Wildcards().empty());

  auto& model = _stage.Get<collectables::ICollectablesModel>();
  // Refreshes first, because the points are read from the client's copy while the backend is
  // changed directly.
  const auto points = [&] {
    Await(model.Refresh());
    return collectables::CollectablesExtensions::GetCurrentAlbum(model.Data())->DuplicatesBalance();
  };
  const std::int64_t before = points();
  cards.AddWildcard(3);
  // A complete album takes no more wildcards: this one becomes points, so a balance of 10 would
  // grow to 13.
  EXPECT_EQ(points(), before + 3);
}

// The popup about the event's end takes the place of the invitation, which returns afterwards.
TEST_F(CollectablesEventsJourney, MovesUpToPrestigeAfterAnotherPopup) {
  GetFeature<Collectables>().SkipToSet(3);
  GetFeature<Collectables>().CompleteSet(3);
  GetFeature<Collectables>().OfferOverdrive(60);
  Start();
  StartOverdrive();
  Tap("CollectablesButton");
  Tap("CollectablesSetCompletePopup/Panel/Claim");
  WaitForWords("Move up to Prestige!");
  // Leaves the invitation open and untapped until the event, which lasts 60, is over. Its popup
  // then takes over, and the upgrade must still work after it.
  WaitForWords("Lab Overdrive is over", 90);
  Tap("CollectablesFrenzyEndedPopup/Panel/Continue");
  Tap("FTUE_CollectablesWelcomePrestigePopUp/Panel/Upgrade");
  // The tap only starts the upgrade. The count comes after the client itself has arrived at set 4.
  _stage.WaitUntil([this] { return _stage.Get<collectables::ICollectablesModel>().CurrentSetId() == 4; }, 20);
  EXPECT_EQ(CountRequests("POST /collectables/upgrade_set"), 1u);
}

// Three requests fail once each: the flags at the start, the collecting behind the start button,
// and the missions it leads to. Only the second brings an error popup here, and after its restart
// the event must be on offer again.
TEST_F(CollectablesEventsJourney, StartsTheEventAlsoIfARequestFails) {
  GetFeature<Collectables>().OfferOverdrive(kSeconds);
  FailOnce("GET /user_flags");
  Start();
  WaitForWords("Lab Overdrive!");
  FailOnce("POST /rewards/collect");
  Tap("CollectablesFrenzyStartPopup/Panel/Start");
  Tap("Popup_Error/Panel/Ok");  // restarts the client
  WaitForWords("Lab Overdrive!");
  FailOnce("POST /missions");
  StartOverdrive();
  WaitForWords("Lab Overdrive");
}

}  // namespace
}  // namespace qs::sandbox
