/*
 * Finishes card sets on the sandbox backend and checks how the client hands out what they bring:
 * coins, a trophy or the jackpot. The backend's state is set up before the client starts, so that
 * the client finds it there, and taps and awaited words do the rest. The last test changes the
 * state while the client runs. Coins are read from the sandbox player, apart from what the views
 * show.
 */
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class CollectablesSetsJourney : public Journey {
 protected:
  // Without boxes, which would open at once, the home stays.
  CollectablesSetsJourney() { GetFeature<Collectables>().AddBoxes(1, -3); }

  std::int64_t Coins() { return GetPlayer().Balance("coins"); }
};

TEST_F(CollectablesSetsJourney, ClaimsWhatASetBringsAndLooksAtTheTrophy) {
  GetFeature<Collectables>().CompleteSet(1);
  StartToLobby();
  // Read before the claim, so that the 100'000 of the set are the only difference allowed.
  const std::int64_t coins = Coins();
  Tap("CollectablesButton");
  WaitForWords("Bronze set complete!");
  WaitForWords("Next, collect the Silver set");
  Tap("CollectablesSetCompletePopup/Panel/Claim");
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  EXPECT_EQ(Coins(), coins + 100'000);
  EXPECT_EQ(CountRequests("POST /collectables/upgrade_set"), 1u);

  Tap("CollectablesHome/SmallTrophies");
  Tap("CollectablesAchievementsInfoPopup/Close");
  WaitForWords("Garden Days");
  Tap("CollectablesTrophiesPopupView/summer-a_panel/bronze/Trophy/Button");
  WaitForWords("You have won the Bronze trophy");
  Tap("CollectablesTrophyShowcasePopupView/Next");
  WaitForWords("Complete the Silver set to win this trophy");
  Tap("CollectablesTrophyShowcasePopupView/Close");
  Tap("CollectablesTrophiesPopupView/Close");
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
}

TEST_F(CollectablesSetsJourney, HasTheTrophyAlsoAfterALostAnswer) {
  GetFeature<Collectables>().SkipToSet(3);
  GetFeature<Collectables>().CompleteSet(3);
  StartToLobby();
  // One answer to the update gets lost. The trophy must still turn up as unseen, which may take a
  // while, so the test waits for the model instead of checking at once.
  LoseAnswers("POST /collectables/update_items", 1);
  Tap("CollectablesButton");
  Tap("CollectablesSetCompletePopup/Panel/Claim");
  const auto& trophies = _stage.Get<collectables::ICollectablesTrophiesModel>();
  _stage.WaitUntil([&] { return trophies.HasUnseenTrophies(); });
}

TEST_F(CollectablesSetsJourney, WinsTheJackpotWithEveryLetter) {
  GetFeature<Collectables>().CompleteSet(5);
  // Not StartToLobby, because the jackpot view comes up on the way and is claimed before the lobby
  // is awaited.
  Start();
  const std::int64_t coins = Coins();
  WaitForWords("You have every letter!");
  Tap("CollectablesJackpotCardsCompleteView/Panel/Claim");
  _stage.WaitUntil([&] { return IsInLobby(); }, 30);
  EXPECT_EQ(Coins(), coins + 2'000'000);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_EQ(CountRequests("POST /collectables/update_items"), 1u);

  Tap("CollectablesButton");
  Tap("Home/Jackpot/Reward");
  WaitForWords("Jackpots left: 96");
  WaitForWords("4. Guest 2001");
}

TEST_F(CollectablesSetsJourney, NamesThePlayerAmongTheWinnersIfTheSeasonEndsBeforeHeClaims) {
  GetFeature<Collectables>().CompleteSet(5);
  GetFeature<Collectables>().EndSeasonIn(60);
  Start();
  WaitForWords("You have every letter!");
  WaitForWords("These players won the jackpot", 60);
  WaitForWords("4. Guest 2001", 3);
}

TEST_F(CollectablesSetsJourney, BringsToTheLobbyWhatTheSeasonsEndHasInterrupted) {
  // Makes up for the three boxes that the fixture has taken away, so that there are cards to
  // reveal.
  GetFeature<Collectables>().AddBoxes(1, 3);
  StartToLobby();
  Tap("CollectablesButton");
  Tap("RevealAll");
  _stage.WaitForView(*ViewDefinitions::CollectablesCardsRevealView);
  // The set is completed and the season ended while the client still shows the cards, so its claim
  // comes after the end.
  GetFeature<Collectables>().CompleteSet(5);
  GetFeature<Collectables>().EndSeasonIn(0);
  Tap("CollectablesCardsRevealView/Claim");
  Tap("CollectablesSeasonEndedPopup/Panel/Close");
  StayInBackground(60);
  Tap("UncollectedPersistenceRewards/Panel/Claim");
  WaitForWords("4,515,000");  // with the jackpot and three levels
  // 2'500'000 at the start + 2'000'000 for the jackpot + 3 * 5'000 for the levels.
  EXPECT_EQ(Coins(), 4'515'000);
}

}  // namespace
}  // namespace qs::sandbox
