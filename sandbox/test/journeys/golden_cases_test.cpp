/*
 * Plays a board of prize cases through the client's own screens, with a scripted store, backend
 * and push channel behind them. A push announces the board, a purchase opens a stage, a pick shows
 * its prize, and a claim brings the next stage. The base fixture holds these steps, and the
 * derived ones add a route that stays refused or answers that come late. The steps build on each
 * other: the lobby must be reached before a push is announced, and a stage must be paid for before
 * a case can be picked. The results are read from the backend's balances, from the counters on
 * screen and from the number of requests sent.
 */
#include "sandbox/backend/golden_cases.h"

#include <array>
#include <string>
#include <vector>

#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class GoldenCasesJourney : public Journey {
 protected:
  // The preset answers the store's question in advance, so a test can tap a pay button and go on
  // without deciding each purchase.
  GoldenCasesJourney() { GetStore().Preset = PlayStore::Outcome::Buy; }

  void OpenBoard() {
    AnnounceFile("pushes/crm_golden_cases.json");
    Tap("Popup_MultiTargetCrm/_imageButton");
    _stage.WaitForView(*ViewDefinitions::GoldenCasesMainView);
  }
  // Needs a stage that is already paid for. It returns right after the tap on the claim, so the
  // caller has to wait for whatever follows.
  void PickAndClaim() {
    Tap("Board/Case3/Lid");
    Tap("Cover/Claim");
  }
  // WrongBalances gives an empty text if the counters agree with the backend. They are compared
  // two seconds after the lobby has appeared, so that they can settle first.
  void LeaveBoard() {
    Tap("GoldenCaseView/Close");
    _stage.WaitUntil([this] { return IsInLobby(); }, 20);
    _stage.Wait(2);
    EXPECT_EQ(WrongBalances(), "");
  }
};

TEST_F(GoldenCasesJourney, LeadsFromTheFirstStageToTheJackpot) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  OpenBoard();
  EXPECT_EQ(_stage.TextOf("Buy/Pay/Label"), "$1.99");
  // These are the words that appear after a round's claim, not before its purchase. The first
  // round pays for the opening stage and ends at "Stage 2"; the third pays for the last one.
  for (const char* next : {"Stage 2", "Stage 3", "One of these prizes"}) {
    Tap("Stage/Buy/Pay");
    PickAndClaim();
    WaitForWords(next);
  }
  LeaveBoard();
  // The three prizes add up to 5,550,000 coins. With exactly one payment and one collect for each
  // round, a repeated request is noticed as well.
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 400'000 + 150'000 + 5'000'000);
  EXPECT_EQ(CountRequests("POST /payments"), 3u);
  EXPECT_EQ(CountRequests("POST /reward_chase/collect"), 3u);
}

TEST_F(GoldenCasesJourney, AreOpenWheneverTheyAreOffered) {
  StartToLobby();
  // The clock isn't set back between the rounds, so the second offer comes at least 10.9 hours
  // after the start.
  for (const double hours : {4.9, 6.0}) {
    _stage.Clock().Advance(TimeSpan::FromHours(hours));
    AnnounceFile("pushes/crm_golden_cases.json");
    _stage.Wait(90);  // the player doesn't tap at once
    Tap("Popup_MultiTargetCrm/_imageButton");
    WaitForWords("One of these prizes");
    FindBackToTheLobby();
  }
}

// The orbs' screen remembers what its counters showed, because the player usually returns to it from the orb.
TEST_F(GoldenCasesJourney, BeginsAtThePlayersBalanceAfterAnOrbWithoutAWayBack) {
  const JsonArray content{JsonObject{{"id", 1}, {"type", "coins"}, {"value", 500'000}},
                          JsonObject{{"id", 3}, {"type", "collectables_box"}, {"value", JsonObject{{"tier_id", 1}}}}};
  const JsonObject orb{{"asset_id", "reward_pack_silver"}, {"name", "Orb"}, {"amount", 1}, {"rewards", content}};
  // Both ways leave the orb's screen without the usual return: one goes on from the opened orb to
  // another screen, the other restarts the client while the orb is still closed.
  const std::function<void()> waysOut[] = {
      [this] {
        Tap("Choice/Open");
        Tap("Showcase/Buttons/Lab");
        _stage.Wait(5);
        FindBackToTheLobby();
      },
      [this] { SoftRestart(); },
  };
  StartToLobby();
  for (const auto& leave : waysOut) {
    // Without this, other rewards could take the place of the granted orb, in the second round
    // too.
    GetFeature<Rewards>().RemoveAll();
    GetFeature<Rewards>().Grant("starscapes", "", JsonObject{{"id", 2}, {"type", "reward_pack"}, {"value", orb}});
    Tap("OrbsButton");
    Tap("Choice/Collect");
    _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
    leave();
    OpenBoard();
    Tap("Stage/Buy/Pay");
    Tap("Board/Case3/Lid");
    _stage.WaitUntil([this] { return CanTap("Cover/Claim"); });
    // The claim can be tapped but hasn't been, so the board's counter still stands where it began.
    // A value kept from the orb's screen would differ from the other counter here.
    EXPECT_EQ(_stage.TextOf("GoldenCaseView/Front/Top/Coins/Bar/Amount"), _stage.TextOf("MoneyBalanceText"));
    Tap("Cover/Claim");
    _stage.Wait(5);
    LeaveBoard();
  }
}

TEST_F(GoldenCasesJourney, LeadsBackToABoughtStageAndToItsPrize) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  AnnounceFile("pushes/golden_case_bought.json");
  // A negative time puts the end into the past. The stage was bought before, so it must stay
  // playable.
  GetFeature<GoldenCases>().EndIn(-60);
  Tap("GoldenCases_ResumptionView/Panel/Ok");
  Tap("Board/Case3/Lid");
  _stage.WaitUntil([this] { return CanTap("Cover/Claim"); });
  // The restart falls between the pick and the claim. Afterwards the way leads straight to the
  // claim, without a second pick.
  SoftRestart();
  Tap("GoldenCases_ResumptionView/Panel/Ok");
  Tap("Cover/Claim");
  // Nothing is tapped to close the board, because it has to lead to the lobby by itself after this
  // claim.
  _stage.WaitUntil([this] { return IsInLobby(); }, 20);
  _stage.Wait(2);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 400'000);
}

TEST_F(GoldenCasesJourney, LeadsBackToAPrizeThatCouldNotBeClaimed) {
  StartToLobby();
  AnnounceFile("pushes/golden_case_bought.json");
  Tap("GoldenCases_ResumptionView/Panel/Ok");
  // Just one collect fails. The pick itself has been accepted by then, so the second resumption
  // goes directly to the claim.
  FailOnce("POST /rewards/collect");
  PickAndClaim();
  Tap("Popup_Error/_button");  // a second popup about it would block the way
  Tap("GoldenCases_ResumptionView/Panel/Ok");
  Tap("Cover/Claim");
  WaitForWords("Stage 2");
  LeaveBoard();
}

// The parameter is the route that the backend refuses during the whole test.
class GoldenCasesRefusal : public GoldenCasesJourney, public testing::WithParamInterface<const char*> {
 protected:
  // As far as the backend lets him.
  void PlayUntilTheError() {
    // The error comes at a different point for each route: before a case can be picked, after the
    // pick or after the claim. So each round taps whatever is there, for up to 60 rounds of a
    // second.
    for (int second = 0; second < 60 && !CanTap("Popup_Error/_button"); ++second) {
      for (const char* each : {"Board/Case3/Lid", "Cover/Claim"}) {
        if (CanTap(each)) Tap(each);
      }
      _stage.Wait(1);
    }
    Tap("Popup_Error/_button");
  }
};

TEST_P(GoldenCasesRefusal, LeavesAWayToTheOtherGamesAndBack) {
  StartToLobby();
  AnnounceFile("pushes/golden_case_bought.json");
  // GetParam is static, which is why the lambda can use it without a capture.
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    return RoutePattern(GetParam()).Match(request) ? ScriptedAnswer{.Status = 400} : serve();
  });
  // The second attempt shows that an error doesn't use up the offer to resume, and that the same
  // refusal ends in the same popup again.
  for (int attempt = 0; attempt < 2; ++attempt) {
    Tap("GoldenCases_ResumptionView/Panel/Ok");
    PlayUntilTheError();
  }
  ReachLobby();
  _stage.Wait(5);
  OpenGameByTaps(1);
  _stage.WaitForView(*ViewDefinitions::Game);
  TapHomeInGame();
  Tap("GoldenCases_ResumptionView/Panel/Ok");
}

// The names are picked by index, so they must stay in the order of the routes, and a new route
// needs a name too. Index 1, for example, gives "AStage" for the stage's collect.
INSTANTIATE_TEST_SUITE_P(Of, GoldenCasesRefusal,
                         testing::Values("POST /payments/catalogs", "POST /reward_chase/collect",
                                         "POST /rewards/collect"),
                         [](const auto& each) { return (std::array{"TheBoard", "AStage", "APrize"}[each.index]); });

TEST_F(GoldenCasesJourney, LeadsBackToAStageWhosePurchaseWasUnfinished) {
  StartToLobby();
  OpenBoard();
  // The store has sold the stage, but the backend hasn't recorded it. So the payment is resumed
  // first, and the stage after it.
  FailOnce("POST /payments");
  Tap("Stage/Buy/Pay");
  Tap("Popup_Error/_button");
  Tap("GoldenCaseView/Close");
  Tap("PaymentResumptionRequired/Panel/Continue");
  Tap("GoldenCases_ResumptionView/Panel/Ok");
  PickAndClaim();
  WaitForWords("Stage 2");
  LeaveBoard();
  EXPECT_EQ(CountRequests("POST /reward_chase/collect"), 1u);
}

// The push channel breaks off while the player picks a case, so the client fetches everything again. What the backend
// told before the pick then arrives after the pick's own response.
class GoldenCasesWithLateLists : public GoldenCasesJourney {
 protected:
  // Adds Seconds to the answers of the first Times requests that match Route.
  struct Delay {
    const char* Route;
    double Seconds;
    int Times;
  };

  void PlayAStageDuring(const std::string& fetch, std::vector<Delay> delays) {
    StartToLobby();
    OpenBoard();
    Tap("Stage/Buy/Pay");
    _stage.WaitUntil([this] { return CanTap("Board/Case3/Lid"); });
    _stage.Wait(5);

    // The lambda owns a copy of the delays and is mutable, so the counts go down from request to
    // request. With Times at 1, the first match is delayed (1 > 0) and the second isn't (0 > 0).
    GetBackend().Intercept([delays](const SentRequest& request, const auto& serve) mutable {
      // Served before the delay is added, so the answer tells the state at the request, however
      // late it arrives.
      ScriptedAnswer answer = serve();
      for (auto& [route, seconds, times] : delays) {
        if (RoutePattern(route).Match(request) && times-- > 0) answer.Seconds += seconds;
      }
      return answer;
    });
    const std::size_t before = CountRequests(fetch);
    _stage.PushServer().End(Parting::Drop);
    _stage.WaitUntil([&] { return CountRequests(fetch) > before; }, 60);
    // Much shorter than the delays of two seconds and more, so the pick falls between the request
    // and its answer.
    _stage.Wait(0.2f);
    PickAndClaim();
  }
  // The client sells the next stage, instead of the played one or none, and the player wins there.
  void PlayTheNextStage() {
    _stage.WaitUntil([this] { return CanTap("Stage/Buy/Pay"); }, 60);
    // Gives a late answer time to arrive and to replace the stage, before the stage is read.
    _stage.Wait(10);
    EXPECT_TRUE(_stage.Shows("Stage 2"));
    Tap("Stage/Buy/Pay");
    Tap("Board/Case3/Lid");
    _stage.Wait(10);
    EXPECT_TRUE(CanTap("Cover/Claim"));
    EXPECT_EQ(CountRequests("POST /payments"), 2u);
  }
};

TEST_F(GoldenCasesWithLateLists, KeepTheNextStage) {
  // The list comes 2 seconds late once, while each of the next 100 updates comes 2.5 seconds late.
  PlayAStageDuring("GET /reward_chase", {{"GET /reward_chase", 2, 1}, {"POST /game_updates", 2.5, 100}});
  PlayTheNextStage();
}

TEST_F(GoldenCasesWithLateLists, DontUseAnItemTwice) {
  PlayAStageDuring("POST /game_updates", {{"POST /game_updates", 12, 1}});
  PlayTheNextStage();
}

}  // namespace
}  // namespace qs::sandbox
