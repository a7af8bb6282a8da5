/*
 * Takes the player over the end of a season in many ways: in the lobby, in a game, in the
 * background, before the start, and with late or failed answers. The tests set the end through the
 * backend's Seasons feature, then follow the client through the uncollected rewards, the look back
 * at the previous season and the introduction of the new one. Balances, texts and request counts
 * show that rewards are paid once and at the right moment. SeasonsJourney holds the shared path
 * through these views, and LateHeadStart repeats it with delayed answers.
 */
#include "sandbox/backend/seasons.h"

#include "client/core/utils/library_paths.h"
#include "client/features/rewards/card_collection.h"
#include "client/features/seasons/season_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/assets.h"
#include "engine/graphics/texture.h"
#include "engine/input/virtual_screen.h"
#include "engine/ui/image.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class SeasonsJourney : public Journey {
 protected:
  // Returns the texture itself, so two results are equal only if they are the same object, not if
  // they merely look alike or share a name.
  std::shared_ptr<Texture> PictureOn(const Part& part) { return _stage.Find(part).Get<Image>()->MainTexture(); }
  static std::shared_ptr<Texture> BuiltInSymbol() {
    return Assets::Current().BuiltIn().Load<Texture>(Format(utils::LibraryPaths::HoldAndSpinSymbolPath, 1));
  }
  // The player comes back when the next season has begun.
  void EnterTheNextSeason() {
    // The stay of 3600 is far longer than the 600 that the season has left, so its end falls into
    // the player's absence.
    GetFeature<Seasons>().EndIn(600, 30);
    StayInBackground(3600);
    ReadAboutBothSeasons();
  }
  // Follows the order in which the client shows its views. It needs a season with uncollected
  // rewards, since it begins by claiming them, and it ends in the lobby.
  void ReadAboutBothSeasons() {
    WaitForWords("has left you these rewards");
    Tap("SeasonChangeUncollectedRewardsPopup/Panel/Claim");
    Tap("NewSeasonView/Previous/Continue");
    WaitForWords("A new season begins!");
    Tap("NewSeasonView/New/Continue");
    FindBackToTheLobby();
  }
  seasons::ISeasonModel& ClientSeason() { return _stage.Get<seasons::ISeasonModel>(); }
};

TEST_F(SeasonsJourney, ShowsTheNameAndTheArtOfTheSeason) {
  StartToLobby();
  EXPECT_EQ(PictureOn("ProfileButton/Badge")->Name, "VoyagesBadge1");
  Tap("ProfileButton");
  WaitForWords("Season of Voyages");
  EXPECT_EQ(PictureOn("Tier/Badge")->Name, "VoyagesBadge1");
  Tap("_exitButton");
  Tap("BonusArea/Play");
  WaitForWords("spins left");
  const auto symbol = PictureOn("Left/Shutter/Cover/Symbol");
  EXPECT_EQ(symbol->Name, "HoldAndSpinSymbol_Tier1");
  // The name does not tell where a texture was loaded from, so this compares the objects: the
  // season's own art must have replaced the built-in one.
  EXPECT_NE(symbol, BuiltInSymbol());
}

// The next season has no art of its own.
TEST_F(SeasonsJourney, LeadsFromOneSeasonToTheNext) {
  // Adds the difference to make exactly 1000, whatever the player starts with. The \"1,000\" of
  // the look back and the all-time sum of 1000 + points rest on it.
  GetPlayer().Add("zarnel", 1000 - GetPlayer().Balance("zarnel"));
  // This one round supplies the biggest win of 700 and the single spin that the all-time
  // statistics show at the end.
  GetFeature<Missions>().CountRound(1, 100, 700);
  GetFeature<Seasons>().EndIn(60);
  StartToLobby();
  const std::string coins = _stage.TextOf("MoneyBalanceText");
  WaitForWords("You have reached the", 120);
  Tap("SeasonEndPopup/Panel/Continue", 90);
  WaitForWords("Season of Voyages has left you these rewards");
  // Gives coins that are counted too early the time to show up in the text.
  _stage.Wait(3);
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), coins) << "the rewards are counted before the player claims them";
  Tap("SeasonChangeUncollectedRewardsPopup/Panel/Claim");
  WaitForWords("1,000");
  EXPECT_EQ(_stage.TextOf("Previous/BiggestWin/Value"), "<sprite=0>700");
  EXPECT_EQ(_stage.TextOf("Previous/Rewards/Value"), "4");
  Tap("NewSeasonView/Previous/Continue");
  WaitForWords("A new season begins!");
  Tap("NewSeasonView/New/Continue");
  FindBackToTheLobby();
  EXPECT_GT(GetPlayer().Balance("zarnel"), 0);
  EXPECT_EQ(WrongBalances(), "");

  SoftRestart();
  EXPECT_TRUE(IsInLobby());
  // Counted over both runs of the client: the restart must not ask for the season change again.
  EXPECT_EQ(CountRequests("POST /season"), 1u);
  // Falls back to the built-in symbol. The check holds only if loading the same path twice gives
  // the same texture object.
  EXPECT_EQ(PictureOn("ProfileButton/Badge"), BuiltInSymbol());
  Tap("ProfileButton");
  WaitForWords("Season of Orchards");
  // The new season starts with the points that the claimed rewards brought, not with zero. With 50
  // points, for example, the profile has to show 50 for this season and 1050 for all time.
  const std::int64_t points = GetPlayer().Balance("zarnel");
  EXPECT_EQ(_stage.TextOf("_currentSeasonStats", "ZarnelsText"), std::to_string(points));
  EXPECT_EQ(_stage.TextOf("_allTimeStats", "ZarnelsText"), std::to_string(1000 + points));
  EXPECT_EQ(_stage.TextOf("_currentSeasonStats", "SpinsText"), "0");
  EXPECT_EQ(_stage.TextOf("_allTimeStats", "SpinsText"), "1");
}

// The introduction turns the screen as soon as the game has opened.
TEST_F(SeasonsJourney, LeavesAPortraitGameInItsPlaceWhenTheNextOneBegins) {
  StartToLobby();
  OpenGameByTaps(8);
  GetFeature<Seasons>().Introduce();
  // Has the client fetch the season at once, while the portrait game is open, instead of waiting
  // until it does so by itself.
  Await(ClientSeason().UpdateSeason());
  Tap("SeasonChangeUncollectedRewardsPopup/Panel/Claim");
  Tap("NewSeasonView/Previous/Continue");
  Tap("NewSeasonView/New/Continue");
  _stage.WaitForView(*views::ViewDefinitions::SeasonViewMissionHub);
  _stage.PressBack();
  _stage.Wait(3);
  // After the screen has turned to the hub and back, the widget's corner must still lie below the
  // upper edge of the screen.
  EXPECT_LT(_stage.Find("CharmsInGameWidget/Empty").Rect().WorldCorners()[2].Y, _stage.Screen().Height());
}

// Before the client can show the rewards, it rotates the screen.
TEST_F(SeasonsJourney, CountsTheRewardsWhenTheyAreClaimedAlsoInAPortraitGame) {
  GetPlayer().Add("zarnel", 1000);
  GetFeature<Seasons>().EndIn(60);
  StartToLobby();
  const std::string coins = _stage.TextOf("MoneyBalanceText");
  OpenGameByTaps(8);
  // The season ends while the game is open, so the popup comes late and this tap gets a longer
  // limit than the 60 that remain.
  Tap("SeasonEndPopup/Panel/Continue", 180);
  WaitForWords("has left you these rewards");
  // The text was read in the lobby, before the game opened. It must be the same while the rewards
  // are shown but not yet claimed.
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), coins);
  Tap("SeasonChangeUncollectedRewardsPopup/Panel/Claim");
  _stage.Wait(3);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(SeasonsJourney, ShowsWhatTheLastSeasonHasPaid) {
  GetFeature<Seasons>().Introduce();
  Start();
  WaitForWords("They are already yours");
  Tap("SeasonChangeUncollectedRewardsPopup/Panel/Claim");
  WaitForWords("2,480");
  FindBackToTheLobby();
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(SeasonsJourney, ShowsTheNewSeasonAlsoAfterADoubleTap) {
  GetFeature<Seasons>().Introduce();
  Start();
  Tap("SeasonChangeUncollectedRewardsPopup/Panel/Claim");
  // The second tap must not reach the Continue button of the page that follows, or the player
  // would skip the new season unseen.
  DoubleTap("NewSeasonView/Previous/Continue");
  _stage.Wait(1);
  EXPECT_TRUE(CanTap("NewSeasonView/New/Continue"));
}

TEST_F(SeasonsJourney, HandsOutWhatThePlayerHasNotCollectedInTheLastSeason) {
  // Adds the flag to the answer for /init. This has to come before Start, because the client asks
  // for its settings while it starts.
  GetBackend().AddTo("/init", [](const Request&) {
    const JsonObject flag{{"name", "uncollected_season_reward"}, {"value", "enabled"}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  const JsonObject gems{{"type", "gems"}, {"value", 40}};
  const JsonObject orb{
      {"asset_id", "reward_pack_gold"}, {"name", "Rare Orb"}, {"amount", 1}, {"rewards", JsonArray{gems}}};
  // Two kinds of leftovers: plain coins, and an orb that holds 40 gems and has to be opened in a
  // view of its own.
  for (const JsonObject& left : {JsonObject{{"type", "coins"}, {"value", 250'000}},
                                 JsonObject{{"id", 1}, {"type", "reward_pack"}, {"value", orb}}}) {
    GetFeature<Rewards>().Grant("zarnel_milestone_prev_season", "", left);
  }
  Start();
  WaitForWords("The last season has left you these rewards");
  Tap("AsyncSeasonChangeUncollectedRewardsPopup/Panel/Claim");
  _stage.WaitForView(*views::ViewDefinitions::RewardPacksReveal);
  FindBackToTheLobby();
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 2u) << "one for the coins, one for the orb";
  _stage.Wait(10);  // until the gems have flown
  EXPECT_EQ(WrongBalances(), "");
  SoftRestart();  // into a lobby that no popup covers
}

TEST_F(SeasonsJourney, OffersWhatTheLastSeasonHasLeftAlsoIfItArrivesDuringAClaim) {
  GetBackend().AddTo("/init", [](const Request&) {
    const JsonObject flag{{"name", "uncollected_season_reward"}, {"value", "enabled"}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  const auto leave = [&](int coins) {
    GetFeature<Rewards>().Grant("zarnel_milestone_prev_season", "", JsonObject{{"type", "coins"}, {"value", coins}});
  };
  leave(1000);
  Start();
  WaitForWords("The last season has left you these rewards");
  // Arrives while the popup for the first 1000 coins is still open and unclaimed.
  leave(2000);
  StayInBackground(60);  // the client then fetches the rewards
  // Each grant gets its own popup, in the order of the grants. The second must neither be lost nor
  // merged into the first.
  for (const char* each : {"1,000", "2,000"}) {
    WaitForWords(each);
    Tap("AsyncSeasonChangeUncollectedRewardsPopup/Panel/Claim");
  }
  FindBackToTheLobby();
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(SeasonsJourney, LeadsIntoTheNextSeasonIfOneEndsInTheBackground) {
  StartToLobby();
  GetFeature<Seasons>().EndIn(600, 30);
  StayInBackground(3600);
  WaitForWords("Your last season");
  FindBackToTheLobby();
  Tap("ProfileButton");
  WaitForWords("Season of Orchards");
}

TEST_F(SeasonsJourney, BeginsWithTheNextSeasonIfOneHasJustEnded) {
  GetFeature<Seasons>().EndIn(0);
  Start();
  WaitForWords("Your last season");
}

TEST_F(SeasonsJourney, BeginsWithTheNextSeasonAlsoIfTheClientRestartsByItself) {
  StartToLobby();
  GetFeature<Seasons>().EndIn(0);
  _stage.Restart();
  WaitForWords("Your last season");
}

TEST_F(SeasonsJourney, LastsUntilThePlayerHasClosedItsScreen) {
  GetFeature<Seasons>().EndIn(60);
  StartToLobby();
  Tap("MissionsButton");
  // Far longer than the 60 that the season has left, so it ends while its screen is open.
  _stage.Wait(200);
  GetPlayer().Add("zarnel", 5000);
  // The player began with 340 points. That they are still here shows that the season has not
  // changed yet.
  EXPECT_EQ(GetPlayer().Balance("zarnel"), 5340);
  GetFeature<Missions>().Advance({{"total_spins", 1}}, 1);  // tells the client of the points
  _stage.Wait(1);
  Tap("SeasonView_MissionHub/Close");
  WaitForWords("You have reached the Gold tier");
}

TEST_F(SeasonsJourney, CountsABoxOfTheLastSeasonOnce) {
  StartToLobby();
  // The reference is used again after the season has changed. That works because the client is not
  // restarted in between.
  auto& cards = _stage.Get<rewards::ICardCollection>();
  const int before = cards.CountUnopenedBoxes();
  const JsonObject box{{"album_id", 1}, {"tier_id", 1}};
  GetFeature<Rewards>().Grant("zarnel_milestone", "250",
                              JsonObject{{"id", 900}, {"type", "collectables_box"}, {"value", box}});
  EnterTheNextSeason();
  EXPECT_EQ(cards.CountUnopenedBoxes(), before + 1);
}

TEST_F(SeasonsJourney, BeginsAfterAFailedRequestWithTheNextSeason) {
  GetFeature<Seasons>().EndIn(30);
  StartToLobby();
  // Only the first request fails, so the one that follows the tap on the error's button can
  // succeed.
  FailOnce("POST /season");
  Tap("SeasonEndPopup/Panel/Continue", 120);
  WaitForWords("The season could not be loaded. Please try again.");
  Tap("ErrorView/_button");
  _stage.WaitForView(*views::ViewDefinitions::NewSeasonView);
}

// The client loads these beside the lobby, but the screen of the new season needs them.
class LateHeadStart : public SeasonsJourney, public testing::WithParamInterface<const char*> {
 protected:
  // Finishes the challenges without claiming them, then delays the answers to the request that the
  // parameter names. The delay is set after the lobby has opened, so it does not slow the start
  // but hits the change of season.
  void EnterWithADelayOf(double seconds) {
    StartToLobby();
    GetFeature<Missions>().Advance({{"total_spins", 50}, {"win_amount", 20'000'000}}, 1);
    _stage.Wait(1);
    DelayAnswers(GetParam(), seconds);
    EnterTheNextSeason();
  }
};

INSTANTIATE_TEST_SUITE_P(Of, LateHeadStart, testing::Values("POST /missions", "POST /rewards/uncollected"));

TEST_P(LateHeadStart, IsPaid) {
  EnterWithADelayOf(4);
  // A delay of 4 is short enough for the client to wait, so the whole head start is there at the
  // first try.
  EXPECT_EQ(GetPlayer().Balance("zarnel"), 350) << "50 for the tier, and 300 for the challenges";
}

TEST_P(LateHeadStart, IsOfferedAgainIfThePlayerCannotWaitForIt) {
  EnterWithADelayOf(40);
  // After a delay of 40 the client has gone on without the challenges, and only the 50 for the
  // tier are paid.
  EXPECT_EQ(GetPlayer().Balance("zarnel"), 50);
  // Lifts the delay, so that the restarted client gets its answers in time and can offer the
  // missing 300.
  GetBackend().Intercept(nullptr);
  _stage.Restart();
  ReadAboutBothSeasons();
  EXPECT_EQ(GetPlayer().Balance("zarnel"), 350);
  _stage.Wait(10);  // until the coins have flown
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(SeasonsJourney, LearnsFromASpinThatTheSeasonsEndIsLocked) {
  StartToLobby();
  // Set after the start, so the client does not know of it yet. The check before the spin proves
  // that opening the game has not told it either, which leaves the spin as the source.
  GetFeature<Seasons>().EndIn(600, 30);
  OpenGameByTaps(6);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  EXPECT_FALSE(ClientSeason().CurrentSeason().Value()->IsSpinLocked);
  Tap("TolvarNativeView/Spin");
  _stage.WaitUntil([&] { return ClientSeason().CurrentSeason().Value()->IsSpinLocked; });
}

}  // namespace
}  // namespace qs::sandbox
