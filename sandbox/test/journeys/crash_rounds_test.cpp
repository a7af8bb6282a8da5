/*
 * Plays rounds of the crash game against the sandbox backend and checks that a bet is settled once
 * and with the right amount, also when requests fail or the game closes early. OpenCrashGame fixes
 * where the coming rounds crash, which decides how much time a test has to act. The tests then
 * read the bets from the backend through Wins and compare the client's balances with the
 * backend's. Several intercept requests to lose or replace answers at a chosen point.
 */
#include <deque>

#include "base/promise_bridge.h"
#include "client/features/crash/game/crash_game_debug_manager.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/crash_game.h"
#include "sandbox/backend/missions.h"
#include "sandbox/test/journeys/counter_watch.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using testing::Gt;
using testing::IsEmpty;

// The player bets in the crash game, whose backend checks every signature.
class CrashRoundsJourney : public Journey {
 protected:
  // The rounds crash at these multipliers.
  void OpenCrashGame(const std::deque<float>& multipliers) {
    // The multipliers can be set once the game is open, and must be set before the bet that relies
    // on them.
    StartToLobby();
    Tap("ExpandButton");
    Tap("CrashGameButton");
    _stage.WaitForView(*views::ViewDefinitions::Game);
    _stage.Get<crash::CrashGameDebugManager>().SetTestMultipliersForNextRounds(multipliers);
  }
  void WaitForNextRound() { WaitForWords("Next flight in"); }

  // What the player has won with each settled bet.
  std::vector<std::int64_t> Wins() {
    // A lost bet counts as 0 and an open one is left out. An empty list therefore means that
    // nothing is settled yet, not that nothing was won.
    std::vector<std::int64_t> wins;
    for (const auto& each : GetFeature<CrashRounds>().Bets()) {
      if (each.IsSettled) wins.push_back(each.Win);
    }
    return wins;
  }
  // Waits for the end of the round behind the shop, as a win could be added a second time there.
  // The shop must still be open, or the balances would not be those that it shows.
  void ExpectOneWinAtTheRoundsEnd() {
    const auto& player = _stage.Get<slots::IUnifiedPlayer>();
    _stage.WaitUntil([&] { return !player.IsPlaying(); }, 60);
    _stage.Wait(2);
    EXPECT_TRUE(_stage.IsOpen(*views::ViewDefinitions::ShopView));
    EXPECT_EQ(WrongBalances(), "");
  }
  // Compares the balances on both sides of the way home, so that a win that is lost or added again
  // on leaving is noticed.
  void LeaveGame() {
    ExpectBackendsBalance();
    Tap("Footer/Home");
    ReachLobby();
    ExpectBackendsBalance();
  }
};

TEST_F(CrashRoundsJourney, PaysWhatIsCashedOut) {
  OpenCrashGame({2, 1.2f});
  Tap("PlaceBet");
  Tap("CashOut");
  // The win must be in the backend before the synchronization, which then comes in the middle of
  // the round.
  _stage.WaitUntil([this] { return !Wins().empty(); });
  _stage.Wait(1);
  _stage.Get<wallet::ICoinWalletModel>().SynchronizeDisplayBalance();  // as a purchase does
  WaitForWords("You cashed out at");
  WaitForNextRound();
  EXPECT_THAT(Wins(), ElementsAre(Gt(0)));
  LeaveGame();
}

// The shop shows the coins while the round goes on without the player.
TEST_F(CrashRoundsJourney, CountsACashOutOnceThoughThePlayerCancelsAPurchaseMeanwhile) {
  // Chosen before the purchase, so that the tap on "Buy" below ends in a cancellation.
  GetStore().Preset = PlayStore::Outcome::Cancel;
  OpenCrashGame({5});
  Tap("PlaceBet");
  Tap("CashOut");
  Tap("BuyButtonSale");
  Tap("Coins/ShopListItem[0]/Buy");
  ExpectOneWinAtTheRoundsEnd();
}

TEST_F(CrashRoundsJourney, CountsACashOutOnceThoughAMissionsCoinsLandInTheSameRound) {
  OpenCrashGame({5});
  Tap("PlaceBet");
  _stage.WaitUntil([this] { return CanTap("CashOut"); });
  // The mission advances after the round has begun and before the cash-out, so both amounts of
  // coins fall into one round. A crash at 5 leaves time for the wait between them.
  GetFeature<Missions>().Advance({{"total_spins", 20}}, 7);
  _stage.Wait(4);
  Tap("CashOut");
  Tap("BuyButtonSale");
  ExpectOneWinAtTheRoundsEnd();
}

TEST_F(CrashRoundsJourney, LosesABetToTheCrashAndPaysTheOneForTheNextRound) {
  OpenCrashGame({1.2f, 1.2f, 2});
  Tap("PlaceBet");
  WaitForWords("Crashed at");
  WaitForNextRound();
  EXPECT_THAT(Wins(), ElementsAre(0));
  Tap("PlaceNextBet");
  // A bet for the next round reaches the backend when that round begins. Until then, the lost bet
  // is the only one there.
  EXPECT_EQ(GetFeature<CrashRounds>().Bets().size(), 1u) << "the round of the bet has not begun";
  Tap("CashOut");
  WaitForNextRound();
  EXPECT_THAT(Wins(), ElementsAre(0, Gt(0)));
  LeaveGame();
}

TEST_F(CrashRoundsJourney, PaysAFreeGameAtTheGrandMultiplier) {
  GetFeature<Bonuses>().StartWait("periodic_bonus", 0);  // the client collects it by itself
  OpenCrashGame({100});
  // A free bet takes nothing from the balance, so it must rise by the whole win of 100 times the
  // wager. Nobody cashes out here: the round pays by itself when it reaches 100, hence the long
  // wait.
  const std::int64_t before = GetPlayer().Balance("coins");
  Tap("FreeGame");
  _stage.WaitUntil([this] { return !Wins().empty(); }, 90);
  WaitForNextRound();
  const auto& bet = GetFeature<CrashRounds>().Bets().at(0);
  EXPECT_TRUE(bet.IsFree);
  EXPECT_EQ(bet.Win, 100 * bet.Wager);
  EXPECT_EQ(GetPlayer().Balance("coins"), before + bet.Win);
  LeaveGame();
}

// The player has the daily one and a gift.
TEST_F(CrashRoundsJourney, OffersTheSecondFreeGameAfterTheFirst) {
  GetFeature<Bonuses>().StartWait("periodic_bonus", 0);
  OpenCrashGame({1.2f});
  GetFeature<AllocatedItems>().Add(JsonObject{{"allocated_item_id", "78"},
                                              {"item_type", "free_spins"},
                                              {"internal_name", "crash_game_free_spin"},
                                              {"max_bet_index", 2},
                                              {"expiration_type", "never"}});
  // The client must know of the gift before the first free game is played, so that the button can
  // come back for it.
  Await(ToTask(_stage.Get<rewards::IAllocatedItemsModel>().UpdateAllocatedItems()));
  Tap("FreeGame");
  _stage.WaitUntil([this] { return !Wins().empty(); });
  _stage.WaitUntil([this] { return CanTap("FreeGame"); }, 20);
}

TEST_F(CrashRoundsJourney, RunsWithoutABetThatIsRefused) {
  OpenCrashGame({1.2f, 1.2f});
  // The coins go in the backend alone, so the client still offers the bet and the backend refuses
  // it.
  ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins")));  // on another device
  Tap("PlaceBet");
  WaitForWords("Crashed at");
  EXPECT_THAT(GetFeature<CrashRounds>().Bets(), IsEmpty());
  FindBackToTheLobby();
  ExpectBackendsBalance();
}

TEST_F(CrashRoundsJourney, PaysACashOutAfterTheConnectionWasLost) {
  OpenCrashGame({1.5f, 1.2f});
  bool isLost = false, isBack = false;
  GetBackend().Intercept([&](const SentRequest& request, const auto& serve) {
    // The loss begins with the first request to settle and then holds for every later one,
    // whatever its path, until isBack is set. A dropped request is not served, so the backend does
    // not settle the bet meanwhile.
    isLost = !isBack && (isLost || request.Path.ends_with("/settle_bet"));
    return isLost ? ScriptedAnswer{.Fault = Mishap::Drop} : serve();
  });
  Tap("PlaceBet");
  Tap("CashOut");
  WaitForWords("Connection lost");
  _stage.Wait(20);
  EXPECT_THAT(Wins(), IsEmpty());
  isBack = true;
  WaitForNextRound();
  EXPECT_THAT(Wins(), ElementsAre(Gt(0)));
  LeaveGame();
}

TEST_F(CrashRoundsJourney, PaysACashOutThatCouldNotBeSettledInTheGame) {
  OpenCrashGame({1.5f});
  bool isBusy = true;
  GetBackend().Intercept([&](const SentRequest& request, const auto& serve) {
    // Other requests are still served, so this is a backend that refuses to settle and not a lost
    // connection. The player reaches the lobby with the bet open, and the client has to try again
    // from there.
    return isBusy && request.Path.ends_with("/settle_bet") ? ScriptedAnswer{.Status = 503} : serve();
  });
  Tap("PlaceBet");
  Tap("CashOut");
  Tap("Popup_Error/_button");
  ReachLobby();
  EXPECT_THAT(Wins(), IsEmpty());
  isBusy = false;
  _stage.WaitUntil([this] { return !Wins().empty(); }, 90);
  EXPECT_THAT(Wins(), ElementsAre(Gt(0)));
  _stage.Wait(2);
  ExpectBackendsBalance();
}

TEST_F(CrashRoundsJourney, HidesTheListOfPlayers) {
  OpenCrashGame({1.2f});
  // The reference follows the panel as it moves, so the same object serves for both checks.
  const RectTransform& list = _stage.Find("Players/List/Panel").Rect();
  Tap("Players/List/Panel/Hide");
  _stage.Wait(1);
  EXPECT_LT(list.WorldCorners()[2].X, 0);
  Tap("Players/List/Show");
  _stage.Wait(1);
  EXPECT_GT(list.WorldCorners()[0].X, 0);
}

// Where "Cash out" was, the player can then bet on the next round. On a slow network, he may still tap the former.
TEST_F(CrashRoundsJourney, CashesOutWithSeveralTapsWithoutAnotherBet) {
  OpenCrashGame({5});
  Tap("PlaceBet");
  // Remembers the place while "Cash out" is still there, as the later taps must hit it after the
  // button has gone.
  const Vector2 place = FindPlace("CashOut");
  DoubleTap("CashOut");
  // Waits for the button to be active and not for it to take a tap, because it must be blocked at
  // first.
  _stage.WaitUntil([this] { return _stage.Find("PlaceNextBet").IsActive(); });
  for (int taps = 0; taps < 3; ++taps) {
    _stage.TapAt(place);
    _stage.Wait(0.2f);
  }
  // The three taps take about 0.6 seconds, after which the button is still blocked. About 0.3
  // seconds later it must be free, so the taps in between must not prolong the block.
  EXPECT_FALSE(CanTap("PlaceNextBet"));
  _stage.Wait(0.3f);
  EXPECT_TRUE(CanTap("PlaceNextBet")) << "although he has tapped on";
  WaitForNextRound();
  _stage.Wait(1);
  EXPECT_EQ(GetFeature<CrashRounds>().Bets().size(), 1u);
}

TEST_F(CrashRoundsJourney, LetsThePlayerBetAtOnceIfHeChangesTheBetAfterCashingOut) {
  OpenCrashGame({5});
  Tap("PlaceBet");
  Tap("CashOut");
  _stage.WaitUntil([this] { return _stage.Find("PlaceNextBet").IsActive(); });
  // Changing the bet shows that the player means to go on, so the block ends at once and the check
  // needs no wait.
  Tap("Plus");
  EXPECT_TRUE(CanTap("PlaceNextBet"));
}

// "Cash out" appears a second later, in the same place.
TEST_F(CrashRoundsJourney, LetsThePlayerCashOutAtOnceIfHeHasBetInTheLastMoment) {
  OpenCrashGame({1.2f, 1.1f});
  WaitForWords("Crashed at");
  WaitForNextRound();
  // Uses up most of the countdown, so that the bet comes just before the start. "Cash out" must
  // then take a tap as soon as it is active, unlike "PlaceNextBet" after a cash-out.
  _stage.Wait(4.9f);
  Tap("PlaceBet");
  _stage.WaitUntil([this] { return _stage.Find("CashOut").IsActive(); });
  EXPECT_TRUE(CanTap("CashOut"));
}

// In other games, the back key is a way out of a round that takes longer than a minute.
TEST_F(CrashRoundsJourney, IsNotLeftByTheBackKeyDuringAHighRound) {
  OpenCrashGame({100});
  Tap("PlaceBet");
  _stage.WaitUntil([this] { return CanTap("CashOut"); }, 20);
  _stage.Wait(57);
  // If the round were over, the back key would be pressed without a running bet and the test would
  // prove nothing. The full 100 times the wager below shows that the bet ran to its end.
  ASSERT_TRUE(CanTap("CashOut"));
  _stage.PressBack();
  WaitForNextRound();
  const auto& bet = GetFeature<CrashRounds>().Bets().at(0);
  EXPECT_EQ(bet.Win, 100 * bet.Wager);
}

// Once the network is back, the next round takes some seconds to begin.
TEST_F(CrashRoundsJourney, IsNotLeftBetweenABetAndItsRound) {
  OpenCrashGame({1.2f, 1.2f});
  bool isLost = false, isBack = false;
  GetBackend().Intercept([&](const SentRequest& request, const auto& serve) {
    // The connection fails from the first request for the history on, and stays lost until isBack
    // is set. The bet for the next round is thus held up before it reaches the backend.
    isLost = !isBack && (isLost || request.Path.ends_with("/crash_history"));
    return isLost ? ScriptedAnswer{.Fault = Mishap::Drop} : serve();
  });
  Tap("PlaceNextBet");
  WaitForWords("Connection lost");
  _stage.Wait(10);
  isBack = true;
  const auto& bets = GetFeature<CrashRounds>().Bets();
  _stage.WaitUntil([&] { return !bets.empty(); }, 60);
  // The backend has the bet but its round has not begun, and already the way home must be closed.
  _stage.Wait(0.5f);
  EXPECT_FALSE(CanTap("Footer/Home"));
  _stage.WaitUntil([this] { return !Wins().empty(); }, 60);
}

TEST_F(CrashRoundsJourney, PaysAnOpenBetAtASoftRestart) {
  OpenCrashGame({50});
  Tap("PlaceBet");
  // The backend goes on through the restarts, so this reference also sees the bets that are added
  // later.
  const auto& bets = GetFeature<CrashRounds>().Bets();
  _stage.WaitUntil([&] { return !bets.empty(); });
  _stage.Wait(0.5f);
  SoftRestart();
  // Before the round, the bet is paid back as it was, so Win equals Wager. The second restart
  // comes two seconds into a round, and there the win must exceed the wager. The third bet shows
  // that the game can still be played normally.
  EXPECT_THAT(Wins(), ElementsAre(bets[0].Wager)) << "the round had not begun";
  ExpectBackendsBalance();

  Tap("ExpandButton");
  Tap("CrashGameButton");
  Tap("PlaceBet");
  _stage.WaitUntil([this] { return CanTap("CashOut"); });
  _stage.Wait(2);
  SoftRestart();
  EXPECT_THAT(Wins(), ElementsAre(bets[0].Wager, Gt(bets[1].Wager)));
  ExpectBackendsBalance();

  Tap("ExpandButton");
  Tap("CrashGameButton");
  Tap("PlaceBet");
  Tap("CashOut");
  WaitForNextRound();
  EXPECT_EQ(Wins().size(), 3u);
  LeaveGame();
}

TEST_F(CrashRoundsJourney, GivesBackABetThatIsAcceptedAfterTheGameHasClosed) {
  OpenCrashGame({50});
  // The backend accepts the bet at once and just its answer is held back for five seconds. The
  // restart falls into that time, so the client that placed the bet is gone when the answer is
  // due.
  DelayAnswers("POST /providers/crash_game/place_bet", 5);
  Tap("PlaceBet");
  const auto& bets = GetFeature<CrashRounds>().Bets();
  _stage.WaitUntil([&] { return bets.size() == 1; });
  SoftRestart();
  _stage.WaitUntil([this] { return !Wins().empty(); }, 30);
  EXPECT_THAT(Wins(), ElementsAre(bets[0].Wager));
  _stage.Wait(2);
  ExpectBackendsBalance();
}

TEST_F(CrashRoundsJourney, GivesBackABetWhoseAnswersAreLost) {
  // The answer is lost as a whole, breaks off halfway, or is replaced by the page of a network's
  // login. The client cannot tell from these whether its bet was accepted.
  const ScriptedAnswer answers[] = {{.Fault = Mishap::Drop},
                                    {.Body = "{\"user\": {}}", .Fault = Mishap::HalfBody},
                                    {.Body = "<html>Welcome to our network</html>"}};
  _counters->Stop();  // they give back the bet that seems to be refused, some seconds before the backend does
  StartToLobby();
  for (const ScriptedAnswer& each : answers) {
    SCOPED_TRACE(&each - answers);
    Tap("ExpandButton");
    Tap("CrashGameButton");
    GetBackend().Intercept([&](const SentRequest& request, const auto& serve) {
      // The request is served first, so the backend books the bet even though the client then
      // receives another answer.
      ScriptedAnswer answer = serve();
      return request.Path.ends_with("/place_bet") ? each : answer;
    });
    Tap("PlaceBet");
    Tap("Popup_Error/_button", 120);
    ReachLobby();
    // Refers to the latest bet, as those of the rounds before stay in the list. It must be open
    // here, so that the wait below sees the client settle it once the interception has ended.
    const auto& bet = GetFeature<CrashRounds>().Bets().back();
    EXPECT_FALSE(bet.IsSettled);
    GetBackend().Intercept({});
    _stage.WaitUntil([&] { return bet.IsSettled; }, 90);
    EXPECT_EQ(bet.Win, bet.Wager);
    _stage.Wait(2);
    ExpectBackendsBalance();
  }
}

TEST_F(CrashRoundsJourney, InventsOtherPlayersOrLeadsBackToTheLobby) {
  GetFeature<CrashRounds>().HasOtherPlayers = false;
  OpenCrashGame({1.2f});
  Tap("Popup_Error/_button");
  ReachLobby();

  // Without other players, the game first ends in an error. The flag comes with the answer to
  // "/init", so the client has to restart before it takes effect, and then the same backend allows
  // a normal round.
  GetBackend().AddTo("/init", [](const Request&) {
    const JsonObject flag{{"name", "feature_crash_game_players_failsafe"}, {"value", "enabled"}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  SoftRestart();
  Tap("ExpandButton");
  Tap("CrashGameButton");
  Tap("PlaceBet");
  Tap("CashOut");
  WaitForNextRound();
  EXPECT_THAT(Wins(), ElementsAre(Gt(0)));
}

}  // namespace
}  // namespace qs::sandbox
