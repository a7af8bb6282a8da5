/*
 * Leads a new player through his first session: the welcome with its coins, the choice of a game,
 * the first spin, the first missions and the explanations after them. The fixture offers the
 * tutorial before the client starts, and its helpers bring a test to the step where its own story
 * begins. Several tests then disturb the path with restarts, links, lost answers or an empty
 * purse, and check that the tutorial goes on, ends or gives way. Progress is read from the
 * backend's count of completed steps, coins from its balance.
 */
#include "api/init/records.h"
#include "base/format.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/json_tools.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/notices.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

// What a new player meets.
class FirstTimeJourney : public Journey {
 protected:
  static constexpr const char* kChooseAGame = "Choose a game and start to play.";
  static constexpr const char* kSpin = "Tap Spin! Your first spin brings extra coins.";
  static constexpr int kGame = 1;

  // The offer is made during construction, so the first start of each test already meets it.
  FirstTimeJourney() { GetFeature<Tutorials>().OfferFirstTimeExperience(); }

  void RequireConsent() {
    // The answer is scripted for one request, so it has to be in place before Start.
    _stage.Backend().AnswerOnce("POST /api/gdpr/status",
                                {.Body = R"({"consent_required": true, "consent_form_url": "https://forms.test"})"});
  }

  std::size_t CompletedSteps() { return GetFeature<Tutorials>().CompletedSteps("ftue_nextgen_journey"); }
  // Goes past the welcome, which pays 500,000 coins and completes the first step. A test that
  // wants a poor player must therefore spend after this call, or spend again.
  void ReachSelection() {
    Start();
    Tap("FirstTimeWelcome/Next");
    WaitForWords(kChooseAGame);
  }
  void SkipTheFirstSteps() {
    ReachSelection();
    Tap("FirstTimeSelectGame/Skip");
  }
  // Tells the backend of a deed without any spin on the screen. That makes 20 spins or a win of
  // 500,000 a matter of one call.
  void Play(const Missions::Deed& deed) {
    GetFeature<Missions>().Advance({deed}, kGame);
    _stage.Wait(1);
  }
};

TEST_F(FirstTimeJourney, LeadsIntoTheFirstGameAndThroughTheFirstMission) {
  // Read before the start, since the welcome changes it. Later sums build on this value.
  const std::int64_t coins = GetPlayer().Balance("coins");
  Start();
  WaitForWords("500,000");
  Tap("FirstTimeWelcome/Next");
  WaitForWords(kChooseAGame);
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 500'000);
  EXPECT_EQ(WrongBalances(), "");
  _stage.Get<slots::IGamesStorage>().SetRedirectGameId(20);  // by a link
  _stage.Restart();
  // The old lobby has to be gone first. Otherwise the next wait could be content with it, and the
  // checks would look at what was there before the restart.
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::Lobby); });
  _stage.WaitForLobby();
  _stage.Wait(1);
  EXPECT_TRUE(_stage.Shows(kChooseAGame));
  const auto group = _stage.Get<lobby::ILobbyTilesProvider>().GetGameTilesInSubCategory("great_to_start_group");
  ASSERT_EQ(group.size(), 3u);
  // The game that was set before the restart stands first among the suggested ones.
  EXPECT_EQ(group[0]->GameTileSettings()->GameId, 20);

  OpenGameByTaps(kGame);
  WaitForWords(kSpin);
  // The hint has to vanish while the shop or the inbox is open and come back afterwards, so both
  // are tried in turn.
  Tap("BuyButtonSale");
  _stage.Wait(3);
  EXPECT_FALSE(_stage.Shows(kSpin)) << "it would lie over the shop";
  Tap("CloseButton");
  WaitForWords(kSpin);
  Tap("InboxButton");
  _stage.Wait(3);
  EXPECT_FALSE(_stage.Shows(kSpin));
  TapAnExit();
  WaitForWords(kSpin);
  Tap("SpinButton");
  const auto& player = _stage.Get<slots::IUnifiedPlayer>();
  // The expected text holds the welcome's 500,000 and the first spin's extra 100,000, less the
  // bet. With a bet of 25,000, for example, the player would have 575,000 more than at the
  // beginning.
  const std::string extra = Format("{0:N0}", coins + 500'000 + 100'000 - player.BetConfiguration()->TotalBet());
  _stage.WaitUntil([&] { return _stage.TextOf("MoneyBalanceText") == extra; });
  // The new balance has to appear while the spin still runs, so this check must directly follow
  // the wait for the text.
  EXPECT_TRUE(player.IsPlaying()) << "they count when they land";
  WaitForWords("Your spins count for missions. Complete one!");
  _stage.Wait(10);
  // The first spin brings the count to 4. The milestone and the mission below add one step each,
  // up to 6.
  EXPECT_EQ(CompletedSteps(), 4u);
  ExpectBackendsBalance();

  Play({"total_spins", 20});
  WaitForWords("Your first milestone! Its reward waits for you.");
  _stage.Wait(5);
  EXPECT_EQ(CompletedSteps(), 5u);
  Play({"win_amount", 500'000});
  WaitForWords("You have completed a mission!");
  _stage.Wait(4);
  EXPECT_EQ(CompletedSteps(), 6u);
  ExpectBackendsBalance();
}

TEST_F(FirstTimeJourney, ExplainsTheRestOnce) {
  // The bonus has to wait before the start, since the way home from the game leads to it later.
  GetFeature<Bonuses>().Offer("zarnel_bonus", {{"stack_count", 1}});
  SkipTheFirstSteps();
  WaitForWords("You have an inbox");
  Tap("FTUE_NG_CRM_Popup/Panel/Hide");
  ReachLobby();
  EXPECT_TRUE(CanTap("MissionsHubButton"));

  Tap("RewardsButton");
  WaitForWords("Each milestone on this road has a reward.");
  Tap("FirstTimeSeasonRewards/Next");
  _stage.WaitUntil([&] { return CanTap("SeasonView_MissionHub/Close"); });
  EXPECT_EQ(WrongBalances(), "");
  Tap("SeasonView_MissionHub/Close");
  ReachLobby();

  OpenGameByTaps(kGame);
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(1);
  TapHomeInGame();
  WaitForWords("A bonus is ready for you.");
  Tap("FirstTimeBonusReady/Next");
  _stage.WaitForView(*ViewDefinitions::HoldAndSpinBonusView);
  // Restarts in the middle of the bonus. What has been explained before must not come again, so
  // the rewards button then leads straight to a season view that can be closed.
  SoftRestart();
  EXPECT_TRUE(IsInLobby());
  Tap("RewardsButton");
  _stage.WaitForView(*ViewDefinitions::SeasonViewMissionHub);
  _stage.Wait(1);
  EXPECT_TRUE(CanTap("SeasonView_MissionHub/Close"));
}

TEST_F(FirstTimeJourney, TellsWhereToFindCoins) {
  // Leaves exactly 500 coins, whatever the player began with. If the spending failed, the rest
  // would test nothing, hence the assertion.
  ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - 500));
  SkipTheFirstSteps();
  Tap("FTUE_NG_CRM_Popup/Panel/Hide");
  ReachLobby();
  // Skipping the first steps has paid the welcome, so the player has 500 + 500,000 coins again.
  // This takes the 500,000 away.
  ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - 500));
  SoftRestart();
  OpenGameByTaps(7);
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(1);
  // The answer is lost just when the hint about missing coins is to be completed. The second spin
  // must still lead to the ordinary popup and not to the hint again.
  LoseAnswers("POST /journeys/advance");
  Tap("SpinButton");
  WaitForWords("Your coins don't pay this bet.");
  _stage.Wait(10);  // the player reads, while the client learns that this tutorial has ended
  Tap("FirstTimeOutOfCoins/Next", 0);
  _stage.Wait(1);
  Tap("SpinButton");
  WaitForWords("Not enough coins");
}

TEST_F(FirstTimeJourney, IsNotSkippedByATapBelowAnOpenTile) {
  ReachSelection();
  // The point is taken while the button can still be reached. The expanded tile would lie over it.
  const Vector2 skip = Reach::ForTap(_stage.Find("FirstTimeSelectGame/Skip")).Point;
  ExpandTile(kGame);
  _stage.TapAt(skip);
  _stage.Wait(3);
  EXPECT_EQ(CompletedSteps(), 1u) << "the player has only collected the welcome";
}

TEST_F(FirstTimeJourney, HelpsAPlayerWhoCannotPayHisFirstSpin) {
  ReachSelection();
  // Spent after the welcome has been paid, so that its coins don't help with the first spin.
  ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - 500));
  _stage.Restart();
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::Lobby); });
  _stage.WaitForLobby();
  WaitForWords(kChooseAGame);
  OpenGameByTaps(kGame);
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(1);
  Tap("SpinButton");
  WaitForWords("Your coins don't pay this bet.");
}

TEST_F(FirstTimeJourney, LeavesTheCrashGameToItsOwnIntroduction) {
  GetFeature<Tutorials>().Offer("crash_game_tutorial");
  ReachSelection();
  OpenGameByTaps(kGame);
  WaitForWords(kSpin);
  TapHomeInGame();
  Tap("FirstTimeBonusReady/Next");
  _stage.WaitForView(*ViewDefinitions::HoldAndSpinBonusView);
  // Several views may lie between the bonus and the lobby, so exits are tapped until the
  // introduction can be used. After 40 tries the loop gives up, and the tap below fails the test.
  for (int i = 0; i < 40 && !CanTap("CrashGameLobbyTutorialPopup/Panel/Go"); ++i) {
    TapAnExit();
    _stage.Wait(1);
  }
  Tap("CrashGameLobbyTutorialPopup/Panel/Go");
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(5);
  // The crash game is also a first game here, but the hint about the first spin must stay away
  // from its own introduction.
  EXPECT_FALSE(_stage.Shows(kSpin));
  EXPECT_TRUE(CanTap("CrashGameIntroTutorialPopup/Panel/Buttons/Continue"));
}

TEST_F(FirstTimeJourney, BeginsOnceItIsKnown) {
  // Four lost answers in a row delay the tutorial, which explains the long wait for the welcome.
  LoseAnswers("GET /journeys", 4);
  Start();
  _stage.WaitForLobby();
  WaitForWords("These coins are for your first games.", 90);
}

TEST_F(FirstTimeJourney, EndsAlthoughTheResponseToTheSkipIsLost) {
  ReachSelection();
  LoseAnswers("POST /journeys/advance");
  // Announced before the tap that causes it, so that the logged error doesn't count as a failure.
  _stage.ExpectError("The server closed the connection without an answer");
  Tap("FirstTimeSelectGame/Skip");
  _stage.WaitUntil([&] { return !_stage.Shows(kChooseAGame) && CanTap("MissionsHubButton"); }, 90);
}

// The link leads past the welcome, but not past its coins.
TEST_F(FirstTimeJourney, PaysTheWelcomeBonusToWhoFollowsALinkToAGame) {
  const std::int64_t coins = GetPlayer().Balance("coins");
  // The link is there before the client starts, so it is part of the first start and not a later
  // jump.
  _stage.Engine().OpenLink("quellstar://open?deep_link_value=game_1");
  Start();
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(5);
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 500'000);
  ExpectBackendsBalance();
  TapHomeInGame();
  WaitForWords(kChooseAGame);
}

TEST_F(FirstTimeJourney, AsksForConsentFirst) {
  RequireConsent();
  Start();
  WaitForWords("Your privacy comes first");
  Tap("ConfirmButton");
  // The client goes to the background and returns right after the consent. The welcome has to
  // appear nevertheless.
  _stage.Engine().Pause(true);
  _stage.Engine().Pause(false);
  WaitForWords("500,000");
}

TEST_F(FirstTimeJourney, AsksForConsentInTheWordsOfTheBackend) {
  const JsonObject type{{"type", "gdpr"}};
  // Takes the notice about the terms and gives it the type "gdpr", so the consent view has words
  // from the backend to show.
  GetFeature<Notices>().Add(Merged(GetBackend().File("notices/terms.json"), type));
  RequireConsent();
  Start();
  Tap("ConfirmButton");
  _stage.WaitForView(*ViewDefinitions::PlayerNoticeGdpr);
  Tap("Buttons/First");
  WaitForWords("500,000");
}

}  // namespace
}  // namespace qs::sandbox
