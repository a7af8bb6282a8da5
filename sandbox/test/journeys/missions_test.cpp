/*
 * Plays missions with the client against the sandbox's backend and checks progress, rewards,
 * widgets and purchases. A test tells the backend of deeds through Advance, or really spins. The
 * client learns of them by a push or by fetching the missions, and some tests cut the push
 * connection or fail a fetch to see that it still ends up right. ExpectBackendsBalanceSoon then
 * compares the client's balances with the backend's. The stage's clock is moved ahead where a test
 * has to cross midnight or the end of a chase.
 */
#include "sandbox/backend/missions.h"

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/screen/missions_view.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/trade/diamond_trade_buttons_view_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/presenter.h"
#include "client/gui/views/view_definitions.h"
#include "engine/motion/animator.h"
#include "engine/motion/animator_script.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/testing/test_clock.h"
#include "engine/ui/text.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class MissionsJourney : public Journey {
 protected:
  missions::IMissionsModel& ClientMissions() { return _stage.Get<missions::IMissionsModel>(); }

  // Reads the client's missions, not the backend's, so a new value proves that the news has
  // arrived. An unknown id gives -1, which can't be confused with an objective that stands at 0.
  std::int64_t ProgressOf(const std::string& objectiveId) {
    for (const auto& each : missions::MissionExtensions::GetAllObjectives(ClientMissions().AllMissions())) {
      if (each->InstanceId == objectiveId) return each->Targets.at(0)->Value;
    }
    return -1;
  }
  // Waits a second after the deeds so that the push can arrive. Tests that care for the time
  // before the push call Advance themselves.
  void Play(const std::vector<Missions::Deed>& deeds, int gameId, std::int64_t wager = 0) {
    GetFeature<Missions>().Advance(deeds, gameId, wager);
    _stage.Wait(1);
  }
  void OpenGame(int gameId) {
    OpenGameByTaps(gameId);
    _stage.WaitForView(*views::ViewDefinitions::Game);
  }
  // Waits for the start before the end: right after the tap the player may not be playing yet, and
  // the second wait alone would then return at once.
  void Spin() {
    const auto& player = _stage.Get<slots::IUnifiedPlayer>();
    Tap("SpinButton");
    _stage.WaitUntil([&] { return player.IsPlaying(); });
    _stage.WaitUntil([&] { return !player.IsPlaying(); });
  }
  // Once all coins have flown.
  void ExpectBackendsBalanceSoon() {
    _stage.Wait(8);
    ExpectBackendsBalance();
  }
};

TEST_F(MissionsJourney, LoadsAtTheStartAndFollowsPushedProgress) {
  StartToLobby();
  ASSERT_EQ(ClientMissions().DailyMissions().size(), 5u);
  AnnounceFile("pushes/missions_progress.json");
  EXPECT_EQ(ProgressOf("warm-up-1"), 15);

  Play({{"win_amount", 1000}}, 1);  // counts only after the spins
  Play({{"total_spins", 6}}, 1);
  // 15 and 6 make 21, but the value stops at the 20 spins that the objective asks for.
  EXPECT_EQ(ProgressOf("warm-up-1"), 20);
  Play({{"win_amount", 300}}, 1);
  EXPECT_EQ(ProgressOf("warm-up-2"), 300);

  Play({{"bet_amount", 60'000}}, 3, 60'000);
  Play({{"bet_amount", 900}}, 3, 900);  // this bet is too low
  // This bet is high enough but belongs to game 4, and the objective to game 3, so only the first
  // 60,000 count.
  Play({{"bet_amount", 90'000}}, 4, 90'000);
  EXPECT_EQ(ProgressOf("high-roller-1"), 60'000);
  // The one fetch is that of the start; all progress since then has come by push.
  EXPECT_EQ(CountRequests("POST /missions"), 1u);
}

TEST_F(MissionsJourney, PaysTheRewardsOfCompletedObjectivesAndOfTheChaseOnce) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  std::vector<std::string> rewarded;
  ClientMissions().MissionRewarded += [&](const auto& rewards) {
    for (const auto& each : rewards) rewarded.push_back(each->LinkedId);
  };
  const auto coins = [&] { return _stage.Get<wallet::ICoinWalletModel>().ServerBalance().Value(); };

  const std::int64_t before = coins(), points = GetPlayer().Balance("zarnel");
  // 19 spins leave the objective one short, the next one completes it, and the last must not pay
  // again.
  for (const int spins : {19, 1, 1}) Play({{"total_spins", spins}}, 1);
  EXPECT_EQ(coins() - before, 50'000);
  EXPECT_EQ(GetPlayer().Balance("zarnel") - points, 20) << "10, doubled by the boost of new players";
  EXPECT_EQ(WrongBalances(), "");

  const std::int64_t beforeChase = coins();
  Play({{"total_spins", 10}}, 4);
  // The first progress in the chase has set its end time.
  EXPECT_GT(ClientMissions().AllMissions().at(5)->CompletionEndTime, DateTime::UtcNow());
  Play({{"total_big_wins", 2}}, 4);
  EXPECT_THAT(rewarded, testing::IsEmpty());
  // The first round completes the last objective and with it the chase. The second must add
  // nothing to the 670,000 coins expected below.
  for (int times = 0; times < 2; ++times) Play({{"bet_amount", 200'000}}, 4);
  EXPECT_EQ(coins() - beforeChase, 20'000 + 60'000 + 90'000 + 500'000);
  EXPECT_THAT(rewarded, testing::ElementsAre("chase"));
  EXPECT_EQ(_stage.TextOf("MissionWidget/Count"), "4/10");  // the chase has three of them
  for (const Json& each : GetFeature<Rewards>().Uncollected()) {
    EXPECT_THAT(each["source"].Or(""),
                testing::AnyOf("zarnel_strike_objective", "seasonal_challenge_mission_objective"))
        << "only the strikes and the challenges let their rewards wait";
  }
}

TEST_F(MissionsJourney, CelebratesTheMissionThatHasAdvancedWhileAnotherIsShown) {
  StartToLobby();
  OpenGame(1);
  WaitForWords("Buy coins to unlock");
  Play({{"total_spins", 20}}, 1);
  WaitForWords("Done! You win", 5);
}

TEST_F(MissionsJourney, CatchesUpAfterASoftRestartAndAfterTheBackground) {
  StartToLobby();
  _stage.PushServer().End(Parting::Drop);  // so that the client misses the progress
  Play({{"total_spins", 3}}, 1);
  ASSERT_EQ(ProgressOf("warm-up-1"), 0);
  SoftRestart();
  EXPECT_EQ(ProgressOf("warm-up-1"), 3);

  _stage.Wait(10);  // until the client has caught up with everything
  _stage.PushServer().End(Parting::Drop);
  Play({{"total_spins", 4}}, 1);
  ASSERT_EQ(ProgressOf("warm-up-1"), 3);
  StayInBackground(60);
  _stage.Wait(3);
  EXPECT_EQ(ProgressOf("warm-up-1"), 7);
  // One for the start and one for the soft restart. The return from the background has to catch up
  // without another.
  EXPECT_EQ(CountRequests("/init"), 2u);
}

TEST_F(MissionsJourney, ReplaysAMissionAndPaysForARetry) {
  StartToLobby();
  Play({{"total_spins", 20}}, 1);
  Await(ToTask(ClientMissions().ReplayMission("warm-up", 1)));
  // The replay changes the backend's mission, while the client shows the finished one until the
  // fetch below brings it back to 0.
  EXPECT_EQ(ProgressOf("warm-up-1"), 20);

  Play({{"total_spins", 1}}, 4);
  // The chase follows the five daily missions in the list. Its end time is unset until its first
  // progress, hence the spin in game 4 before this is read.
  const auto endOfChase = [&] { return ClientMissions().AllMissions().at(5)->CompletionEndTime.value(); };
  const DateTime firstEnd = endOfChase();
  Await(ClientMissions().RetryMission("chase"));
  EXPECT_EQ(_stage.Get<wallet::IDiamondWalletModel>().ServerBalance().Value(), 1000);
  EXPECT_ANY_THROW(Await(ClientMissions().RetryMission("warm-up")));

  Await(ClientMissions().GetMissions());
  EXPECT_EQ(ProgressOf("warm-up-1"), 0);
  EXPECT_GT(endOfChase(), firstEnd);
}

// The backend takes the diamonds, but the client hears neither of that nor of the missions.
TEST_F(MissionsJourney, SellsOnceAlthoughTheResponseIsLost) {
  StartToLobby();
  Play({{"total_spins", 1}}, 4);
  _stage.Clock().Advance(TimeSpan::FromHours(1));  // the time for the chase runs out
  _stage.Wait(1);
  Await(ClientMissions().GetMissions());
  auto& view = _stage.Open<missions::MissionsView>();
  view.Initialize();
  _stage.Get<views::PresenterBinder>().CreatePresenter(view);
  GetBackend().Intercept([](const SentRequest& request, const std::function<ScriptedAnswer()>& serve) {
    // The backend serves the trade first and only then is the answer dropped. The other way round
    // nothing would have been sold, and a second try would be right.
    ScriptedAnswer answer = serve();
    const bool isTrade = request.Path.ends_with("/missions/retry") || request.Path.ends_with("/trade/actions/perform");
    if (isTrade) answer.Fault = Mishap::Drop;
    return answer;
  });

  // The numbers are the diamonds left after each trade: 1000 after the retry of the chase, and 850
  // after the premium mission, which therefore costs 150.
  const std::pair<wallet::DiamondTradeActionType, int> trades[] = {
      {wallet::DiamondTradeActionType::MissionChase, 1000}, {wallet::DiamondTradeActionType::PremiumMission, 850}};
  for (const auto& [type, diamonds] : trades) {
    // Without this a fetch after the error could tell the client that the trade has gone through,
    // and the test would no longer show what it does in ignorance.
    FailOnce("POST /missions");
    view.ShowDiamondConfirmationPopup(type);
    Tap("DiamondsConfirmationPopup/_confirmButton");
    Tap("Popup_Error/Panel/Ok");
    // The player keeps trying, but the question must not open again, as a second confirmation
    // could take the diamonds twice.
    for (int times = 0; times < 5; ++times) {
      view.ShowDiamondConfirmationPopup(type);
      _stage.Wait(1);
      EXPECT_FALSE(_stage.IsOpen(*views::ViewDefinitions::DiamondTradeConfirmationPopup)) << diamonds;
    }
    EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds);
    EXPECT_EQ(_stage.Get<wallet::IDiamondWalletModel>().DisplayBalance().Value(), diamonds);
  }
}

// The question is still open when the next day brings another mission.
TEST_F(MissionsJourney, SellsOnlyThePremiumMissionThatThePlayerHasSeen) {
  // The client starts a minute before the day changes, so the wait of 60 seconds below crosses
  // midnight with the question open.
  _stage.Clock().Advance(TimeSpan::FromHours(23) - TimeSpan::FromMinutes(1));
  StartToLobby();
  Tap("MissionsButton");
  _stage.Wait(3);
  const std::int64_t diamonds = GetPlayer().Balance("diamonds");
  _stage.Find("SeasonView_MissionHub")
      .GetInChildren<missions::MissionsView>()
      ->ShowDiamondConfirmationPopup(wallet::DiamondTradeActionType::PremiumMission);
  _stage.Wait(60);
  Tap("DiamondsConfirmationPopup/_confirmButton");
  Tap("Popup_Error/Panel/Ok");
  EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds);
}

TEST_F(MissionsJourney, CountsARewardThatAFetchTellsOfBeforeThePush) {
  StartToLobby();
  for (const bool isPushLost : {false, true}) {
    SCOPED_TRACE(isPushLost);
    if (isPushLost) _stage.PushServer().End(Parting::Drop);
    // Play would wait a second here, and the push could then arrive before the fetch. The second
    // round completes the objective that follows the first, since a completed one pays no more.
    GetFeature<Missions>().Advance({{isPushLost ? "win_amount" : "total_spins", isPushLost ? 500'000 : 20}}, 7);
    Await(ClientMissions().GetMissions());
    ExpectBackendsBalanceSoon();
  }
}

TEST_F(MissionsJourney, ShowsTheProgressOfSpinsAndCelebratesAnObjective) {
  StartToLobby();
  EXPECT_EQ(_stage.TextOf("MissionWidget/Count"), "0/10");
  OpenGame(7);
  WaitForWords("Spin 20 times");
  AnimatorScript::Add(AnimatorStimulus::Trigger("FireNotification"), "Notified");
  int effects = 0;
  _stage.Find("MoneyBalanceText").GetInParents<Animator>()->AddListener("Notified", [&] { ++effects; });
  // 18 of 20 spins are 90%. The first real spin makes it 95%, and the second completes the
  // objective.
  Play({{"total_spins", 18}}, 7);
  EXPECT_TRUE(_stage.Shows("90%"));
  // Progress that comes without a spin moves the widget but must not set off the effect in the top
  // bar.
  EXPECT_EQ(effects, 0);
  Spin();
  EXPECT_TRUE(_stage.Shows("95%"));
  EXPECT_EQ(effects, 1) << "the top bar tells of progress once the spin has ended";
  Spin();
  WaitForWords("Done! You win");
  EXPECT_TRUE(_stage.Find("MissionWidget/Completed/Label").Get<Text>()->MainTexture())
      << "there is no coin in the text";
  WaitForWords("Win 500,000 coins");
  ExpectBackendsBalanceSoon();
  EXPECT_GT(GetPlayer().Balance("coins"), 2'500'000);
  TapHomeInGame();
  ReachLobby();
  EXPECT_EQ(_stage.TextOf("MissionWidget/Count"), "1/10");
}

TEST_F(MissionsJourney, CountsAnOrbUntilItIsOpened) {
  StartToLobby();
  auto& orbs = _stage.Get<wallet::IUncollectedOrbWalletModel>();
  const std::int64_t before = orbs.DisplayBalance().Value();
  GetFeature<Missions>().Advance({{"bonus_collection", 2}});
  _stage.WaitForView(*views::ViewDefinitions::UncollectedPersistenceRewards);
  orbs.IncrementDisplayBalance(1);  // as by a mission whose flight another screen has hidden
  for (const char* each : {"UncollectedPersistenceRewards/Panel/Claim", "Choice/Open", "Collecting/Collect"}) Tap(each);
  ReachLobby();
  // The orb added by hand has to be gone as well, so it isn't enough for the client to subtract
  // the one that was opened.
  EXPECT_EQ(orbs.DisplayBalance().Value(), before);
}

TEST_F(MissionsJourney, CountsARewardOnceWhenThePlayerSpinsOnOrLeavesDuringTheCelebration) {
  StartToLobby();
  OpenGame(7);
  WaitForWords("Spin 20 times");
  Play({{"total_spins", 19}}, 7);
  // This spin is the 20th and completes the objective, so the next one runs into its celebration.
  // The second half of the test leaves the game during a celebration instead.
  Spin();
  Spin();
  ExpectBackendsBalanceSoon();

  Play({{"win_amount", 500'000}}, 7);
  WaitForWords("Done! You win");
  TapHomeInGame();
  ReachLobby();
  ExpectBackendsBalanceSoon();
}

TEST_F(MissionsJourney, CountsARewardThatArrivesWhileTheGameCloses) {
  // The delays after the tap on Home grow from 0 to 2 seconds, to hit different stages of the
  // closing. Each row completes another objective, because one that has paid would give no coins.
  // The last row completes the chase too.
  const struct {
    float Seconds;
    Missions::Deed Deed;
    int GameId;
  } moments[] = {{0, {"total_spins", 20}, 7},          {0.3f, {"win_amount", 500'000}, 7},
                 {0.6f, {"bet_amount", 1'000'000}, 3}, {0.9f, {"total_spins", 10}, 5},
                 {1.2f, {"total_spins", 10}, 4},       {1.6f, {"total_big_wins", 2}, 4},
                 {2, {"bet_amount", 200'000}, 4}};
  StartToLobby();
  for (const auto& each : moments) {
    SCOPED_TRACE(each.Seconds);
    OpenGame(7);
    TapHomeInGame();
    _stage.Wait(each.Seconds);
    const std::int64_t before = GetPlayer().Balance("coins");
    // The wager of 50,000 is above the 25,000 that already count in game 3, so no deed is lost to
    // a low bet. Advance is called directly to keep the moment exact.
    GetFeature<Missions>().Advance({each.Deed}, each.GameId, 50'000);
    EXPECT_GT(GetPlayer().Balance("coins"), before);
    ReachLobby();
    ExpectBackendsBalanceSoon();
  }
}

TEST_F(MissionsJourney, LocksAnObjectiveWhileTheBetIsTooLow) {
  StartToLobby();
  OpenGame(3);
  WaitForWords("Bet 1,000,000 coins");
  EXPECT_EQ(_stage.TextOf("BetValue"), "25,000") << "a game opens with a bet that counts for its mission";
  Tap("DecreaseBetButton");
  WaitForWords("Bet at least");
  Spin();
  // One step below 25,000 the bet no longer counts, so the spin leaves no progress.
  EXPECT_EQ(ProgressOf("high-roller-1"), 0);
  Tap("IncreaseBetButton");
  WaitForWords("Bet 1,000,000 coins");
  Spin();
  // 25,000 of 1,000,000 are 2.5%, and the widget shows no fraction.
  WaitForWords("2%");
}

TEST_F(MissionsJourney, ShowsTheTimeLeftForAnObjectiveAndStartsItAnewAfterwards) {
  StartToLobby();
  OpenGame(5);
  WaitForWords("Spin 10 times");
  Play({{"total_spins", 3}}, 5);
  // The widget turns between the mission and its time. The side with the time is in view when its
  // vertical scale is 1, and the loop sees it come and go twice.
  const auto showsTime = [&] { return _stage.Find("MissionWidget/Timed/Mission").Rect().LocalScale().Y == 1; };
  for (int times = 0; times < 2; ++times) {
    _stage.WaitUntil(showsTime, 8);
    _stage.WaitUntil([&] { return !showsTime(); }, 8);
  }

  _stage.WaitUntil([&] { return ProgressOf("sprint-1") == 0; }, 125);
  Play({{"total_spins", 4}}, 5);
  // 4 and not 7: the three spins from before the time ran out are forgotten.
  EXPECT_EQ(ProgressOf("sprint-1"), 4);
}

// They are not fetched again for a while.
TEST_F(MissionsJourney, NoLongerOfferAChaseWhoseTimeIsUp) {
  Play({{"total_spins", 1}}, 4);
  // The chase lasts an hour from its first spin. After 59 minutes it is still on offer in the
  // tile, and the 60 seconds below use up the rest.
  _stage.Clock().Advance(TimeSpan::FromMinutes(59));
  StartToLobby();
  ExpandTile(4);
  WaitForWords("Spin 10 times");
  _stage.Wait(60);
  EXPECT_FALSE(_stage.Shows("Spin 10 times"));
}

TEST_F(MissionsJourney, ExplainsAPremiumMissionInItsTile) {
  StartToLobby();
  ExpandTile(9);
  Tap("PremiumMissionPanel/Info");
  WaitForWords("Premium missions");
  Tap("PremiumMissionsInfoPopUp/Panel/Ok");
  _stage.Wait(1);
  // Closing the explanation must leave the tile as it was, with its button in reach.
  EXPECT_TRUE(_stage.CanTap("PremiumMissionPanel/Info"));
}

// The client, which is open at midnight, asks for nothing.
TEST_F(MissionsJourney, BeginAnewWithTheDayWhileChallengesAndLongMissionsGoOn) {
  _stage.Clock().Advance(TimeSpan::FromHours(23) - TimeSpan::FromMinutes(1));
  GetFeature<Missions>().Advance({{"total_spins", 20}}, 7);
  GetFeature<Missions>().Advance({{"total_spins", 2}}, 14);
  StartToLobby();
  EXPECT_EQ(_stage.TextOf("MissionWidget/Count"), "1/10");
  Tap("MissionsButton");
  WaitForWords("Win 500,000 coins");
  // Counted before midnight and compared afterwards, to prove that the new missions came without a
  // fetch.
  const std::size_t fetches = CountRequests("POST /missions");
  _stage.Wait(60);
  WaitForWords("Spin 20 times", 3);
  EXPECT_FALSE(_stage.Shows("Win 500,000 coins"));
  EXPECT_EQ(ClientMissions().DailyMissions().size(), 5u);
  Tap("SeasonView_MissionHub/Close");
  ReachLobby();
  EXPECT_EQ(_stage.TextOf("MissionWidget/Count"), "0/10");
  EXPECT_EQ(CountRequests("POST /missions"), fetches);

  Play({{"total_spins", 1}}, 7);
  Play({{"total_spins", 1}}, 14);
  // The first round checks what the client has made of the pushes, the second what the backend
  // says. Both must agree, or a fetch would make the progress jump.
  for (const bool isFetched : {false, true}) {
    SCOPED_TRACE(isFetched);
    if (isFetched) Await(ClientMissions().GetMissions());
    EXPECT_EQ(ProgressOf("warm-up-1-day2"), 1);
    // The season counts spins in both games and across the days: 20 and 2 before midnight, then 1
    // and 1, which makes 24. The trail counts only those in game 14, 2 and 1.
    EXPECT_EQ(ProgressOf("season-spins-2"), 24);
    EXPECT_EQ(ProgressOf("trail-1"), 3);
  }
  EXPECT_EQ(ProgressOf("warm-up-1"), -1) << "the backend has forgotten yesterday's";
}

TEST_F(MissionsJourney, ReachesTheLobbyWithoutAPopupAndFetchesAgainWhenTheFetchFails) {
  FailOnce("POST /missions");
  StartToLobby();
  EXPECT_FALSE(_stage.Shows("could not be loaded"));
  // FailOnce spoils only the first fetch, so the missions can arrive here only if the client asks
  // again by itself.
  _stage.WaitUntil([&] { return ClientMissions().MissionsReceived().Value(); }, 5);
}

}  // namespace
}  // namespace qs::sandbox
