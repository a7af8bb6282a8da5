/*
 * Runs tournaments on the sandbox backend and checks the client's leaderboard and the collecting
 * of prizes. A run is followed by a grace period and then a pause, and EndIn() moves its end so
 * that the tests can wait through these phases. A result becomes pending after the grace period or
 * through a push, and stays so until CollectWin() succeeds or the backend turns out to have paid
 * it. Points added to the player count only after a step of the stage and a refresh.
 */
#include "sandbox/backend/tournaments.h"

#include "api/shared/records.h"
#include "base/format.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/seasons/tournaments/leaderboard_prize_collection_handler_model.h"
#include "sandbox/test/descriptions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;

class TournamentsJourney : public Journey {
 protected:
  seasons::ILeaderboardModel& Leaderboard() { return _stage.Get<seasons::ILeaderboardModel>(); }
  seasons::ILeaderboardPrizeCollectionHandlerModel& Prizes() {
    return _stage.Get<seasons::ILeaderboardPrizeCollectionHandlerModel>();
  }
  std::string State() {
    // Grace is asked first, so it is reported whatever the other flag says.
    if (Leaderboard().IsGracePeriod().Value()) return "grace";
    return Leaderboard().IsAnyTournamentRunning().Value() ? "running" : "over";
  }
  static std::vector<std::string> Rows(const seasons::LeaderboardUsers& users) {
    std::vector<std::string> rows;
    for (const auto& each : users) rows.push_back(Format("{0} {1} {2}", each.Place, each.Name, each.Points));
    return rows;
  }
  // The wait leaves time for the answer, since the rows are read right after this.
  void Refresh() {
    Leaderboard().Refresh();
    _stage.Wait(1);
  }
};

TEST_F(TournamentsJourney, LeavesOutAPlayerBelowTheFifthTier) {
  StartToLobby();
  GetPlayer().Add("zarnel", 1300);
  GetFeature<Tournaments>().EndIn(5);
  _stage.Step();
  Refresh();
  // With 1,300 points the player would stand third, between 1,450 and 1,200, but his tier keeps
  // him out. For the same reason no result waits for him when the run is over.
  EXPECT_THAT(Rows(Leaderboard().TopLeaderboardUsers()),
              ElementsAre("1 Mira 1900", "2 Otto 1450", "3 Ines 1200", "4 Paul 950", "5 Lena 700"));
  _stage.Wait(5 + Tournaments::kGraceSeconds);
  EXPECT_EQ(State(), "over");
  EXPECT_EQ(Prizes().GetLatestPendingTournamentResult(), nullptr);
}

TEST_F(TournamentsJourney, FollowsTheBackendsRuns) {
  GetPlayer().Add("zarnel", 30'000);  // to the fifth tier, before the next run begins
  // A negative time puts the end into the past, by just the grace period and the pause, so the
  // next run is due when the client starts.
  GetFeature<Tournaments>().EndIn(-Tournaments::kGraceSeconds - Tournaments::kPauseSeconds);
  StartToLobby();
  EXPECT_EQ(State(), "running");
  // The player enters the new run with 0 points and so takes place 12. He appears as Guest 2001 in
  // this list and as You in the one below.
  EXPECT_THAT(Rows(Leaderboard().TopLeaderboardUsers()),
              ElementsAre("1 Mira 1900", "2 Otto 1450", "3 Ines 1200", "4 Paul 950", "5 Lena 700", "10 Karl 60",
                          "11 Rosa 20", "12 Guest 2001 0"));
  EXPECT_THAT(Rows(Leaderboard().ClosestTierLeaderboardUsers()),
              ElementsAre("6 Hugo 520", "7 Vera 360", "8 Emil 240", "12 You 0"));

  GetPlayer().Add("zarnel", 1300);
  GetFeature<Tournaments>().EndIn(5);
  _stage.Step();
  Refresh();
  // His 1,300 points put him third, which moves Ines and Paul down by one and Lena out of the
  // first five.
  EXPECT_THAT(Rows(Leaderboard().TopLeaderboardUsers()),
              ElementsAre("1 Mira 1900", "2 Otto 1450", "3 Guest 2001 1300", "4 Ines 1200", "5 Paul 950"));
  EXPECT_EQ(Rows({*Leaderboard().User()}), Rows({{.Name = "You", .Place = 3, .Points = 1300}}));
  EXPECT_EQ(State(), "running");
  _stage.Wait(5);
  EXPECT_EQ(State(), "grace");
  // The prize must not be offered during the grace period, only after it.
  EXPECT_EQ(Prizes().GetLatestPendingTournamentResult(), nullptr);
  _stage.Wait(Tournaments::kGraceSeconds);
  EXPECT_EQ(State(), "over");

  const auto result = Prizes().GetLatestPendingTournamentResult();
  ASSERT_TRUE(result && result->TournamentWin);
  EXPECT_EQ(result->Prize, 600'000);
  EXPECT_EQ(result->User.Place, 3);
  // Stops 3 seconds before the pause ends; the next wait of 7 goes 4 seconds past it, into a new
  // run where the player is last again.
  _stage.Wait(Tournaments::kPauseSeconds - 3);
  EXPECT_EQ(State(), "over");
  _stage.Wait(7);
  EXPECT_EQ(State(), "running");
  EXPECT_EQ(Leaderboard().User()->Place, 12);

  // Collects while the next run is already going, so the old result must survive its start and
  // vanish only now.
  Await(Prizes().CollectWin(result->TournamentWin));
  EXPECT_EQ(Prizes().GetLatestPendingTournamentResult(), nullptr) << "the winner is told that he won nothing";
}

TEST_F(TournamentsJourney, CollectsAPushedPrizeOnce) {
  StartToLobby();
  const std::int64_t before = ClientCoins();
  AnnounceFile("pushes/tournament_win.json");
  // The same push twice must leave one result: after a single collection nothing is pending, a
  // second attempt throws, and the coins rise by the prize once. The third push, after the
  // collection, must not bring it back.
  AnnounceFile("pushes/tournament_win.json");
  const auto result = Prizes().GetLatestPendingTournamentResult();
  ASSERT_TRUE(result);
  EXPECT_THAT(Rows(result->TopLeaderboardUsers), ElementsAre("1 Mira 1900", "2 Guest 2001 1480", "3 Otto 1450"));
  Await(Prizes().CollectWin(result->TournamentWin));
  EXPECT_EQ(Prizes().GetLatestPendingTournamentResult(), nullptr);
  EXPECT_THROW(Await(Prizes().CollectWin(result->TournamentWin)), Exception);
  EXPECT_EQ(ClientCoins(), before + result->Prize);
  EXPECT_EQ(ClientCoins(), GetPlayer().Balance("coins"));
  AnnounceFile("pushes/tournament_win.json");
  EXPECT_EQ(Prizes().GetLatestPendingTournamentResult(), nullptr) << "the push came late, or twice";
}

TEST_F(TournamentsJourney, OffersAPrizeAgainUnlessTheBackendHasPaidIt) {
  StartToLobby();
  AnnounceFile("pushes/tournament_win.json");
  const auto prize = Prizes().GetLatestPendingTournamentResult();
  // This failure leaves the prize unpaid, so it must be offered again after the restart.
  FailOnce("POST /tournaments/collect");
  EXPECT_THROW(Await(Prizes().CollectWin(prize->TournamentWin)), Exception);
  SoftRestart();
  ASSERT_TRUE(Prizes().GetLatestPendingTournamentResult());

  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    // The backend serves the request first and pays; only then is its answer replaced by a 400.
    // The client sees a failure and keeps the prize until the restart tells it otherwise, and the
    // balances must agree in the end.
    ScriptedAnswer answer = serve();
    if (request.Path == "/api/tournaments/collect") answer = {.Status = 400};
    return answer;
  });
  EXPECT_THROW(Await(Prizes().CollectWin(Prizes().GetLatestPendingTournamentResult()->TournamentWin)), Exception);
  EXPECT_TRUE(Prizes().GetLatestPendingTournamentResult());
  SoftRestart();
  EXPECT_EQ(Prizes().GetLatestPendingTournamentResult(), nullptr);
  ExpectBackendsBalance();
}

TEST_F(TournamentsJourney, HasAPushFileThatFitsTheContract) {
  JsonObject win = GetBackend().File("pushes/tournament_win.json").Members();
  // The name of the event is not part of the schema, which describes only the win.
  win.erase("event");
  EXPECT_THAT(Descriptions().Check("shared.yaml#/components/schemas/TournamentWin", win), testing::IsEmpty());
}

}  // namespace
}  // namespace qs::sandbox
