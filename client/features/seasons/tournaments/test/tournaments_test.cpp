/*
 * Runs the whole client against a scripted backend and checks its tournaments across fetches,
 * pushes, restarts and a change of account. The fixture holds the start data, the settings and the
 * backend's answers. A test changes these and calls Restart to play a later session. The outcome
 * is read from the requests that the backend has received and from the leaderboard and prize
 * models.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "api/tournaments/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/network/data_router.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/seasons/tournaments/leaderboard_prize_collection_handler_model.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::seasons {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* kUpdates = "POST /api/tournaments/updates";
constexpr const char* kInstances = "GET /api/tournaments/instances";
// Does not fit into 32 bits, so an id that is cut short on its way would show in the request.
constexpr std::int64_t kLargeId = 5'000'000'000;

// The whole client, for account 1, with the tournament template 7.
class TournamentsTest : public testing::Test {
 protected:
  TournamentsTest() {
    PlayAs("1");
    SetTournaments(R"({"enabled": true, "update_interval_lobby": 30})", {7});
    _stage.InitData["tournaments_wins"] = JsonArray{Win(1)};
    // The final rows of a former group. They lack the player's own row and name 50 rewarded
    // places, from which a test below derives his place.
    _stage.Backend().Answer(kInstances, {.Body = R"({"top_leaderboard": [{"rank": 1, "name": "Ada"}],
                                                     "payout_tiers": [{"users_count": 50}]})"});
    SetRun(7, 1);
  }

  void PlayAs(const std::string& account) {
    // The two ids differ on purpose: account 1 has the platform id 100. Pushes are addressed to
    // the platform id, while the rows of a prize carry the id of the game account.
    _stage.InitData["user"] =
        JsonObject{{"game_account_id", account}, {"platform_account_id", account + "00"}, {"profile_language", "en"}};
  }
  void SetTournaments(const char* settings, const std::vector<int>& templates) {
    _stage.Settings["tournaments"] = Json::Parse(settings);
    _stage.Settings["server_time"] = DateTime::UtcNow().ToIso();
    JsonArray all;
    for (const int each : templates) all.push_back(JsonObject{{"template_id", each}});
    _stage.InitData["tournaments_templates"] = all;
  }
  static Json Win(int id, const std::string& account = "1") {
    // The fraction shows how the prize is rounded. The id in the row tells whose prize it is.
    return JsonObject{{"tournament_win_id", id},
                      {"value", 1234.9},
                      {"user_win_leaderboard", JsonArray{JsonObject{{"id", account}, {"rank", 2}}}}};
  }
  // The backend's answer to each later request. The run lasts for the given time from now.
  void SetRun(int templateId, std::int64_t group, double seconds = 10'000, int place = 3, float delay = 0) {
    const auto in = [](double later) { return (DateTime::UtcNow() + TimeSpan::FromSeconds(later)).ToIso(); };
    const JsonObject instance{{"instance_id", group},
                              {"user_rank", place},
                              {"top_leaderboard", JsonArray{JsonObject{{"rank", 1}}}},
                              {"payout_tiers", JsonArray{JsonObject{{"users_count", 5}}}}};
    // The run began 10 seconds ago, so it is running as soon as it arrives. The grace period and
    // the wait for the next start have no length, so the next run is due at the moment this one
    // ends.
    const JsonObject run{{"template_id", templateId},      {"start_time", in(-10)},
                         {"end_time", in(seconds)},        {"grace_period_end", in(seconds)},
                         {"next_start_time", in(seconds)}, {"instances", JsonArray{instance}}};
    _stage.Backend().Answer(kUpdates,
                            {.Body = Json(JsonObject{{"tournaments", JsonArray{run}}}).ToString(), .Seconds = delay});
  }

  void Restart() {
    // The settings still hold the time at which they were last written, so it is renewed for the
    // new session.
    _stage.Settings["server_time"] = DateTime::UtcNow().ToIso();
    _stage.Restart();
    _stage.WaitForLobby();
    // Gives the requests of the new session time to be answered before a test looks at the models.
    _stage.Wait(2);
  }
  // The bodies of the requests for updates in this time.
  std::vector<std::string> UpdatesIn(float seconds) {
    // Drops the requests sent so far, so only those within the given time are returned.
    _stage.Backend().TakeSent();
    _stage.Wait(seconds);
    std::vector<std::string> bodies;
    for (const SentRequest& each : _stage.Backend().Sent(kUpdates)) bodies.push_back(each.Body);
    return bodies;
  }
  // The groups whose final rows the client has asked for.
  std::vector<std::string> FetchedGroups() {
    std::vector<std::string> ids;
    for (const SentRequest& each : _stage.Backend().Sent(kInstances)) ids.push_back(each.Parameter("instance_id"));
    return ids;
  }
  void PushGroups(std::vector<int> templateIds, const std::string& platformAccount, int place) {
    const auto group = std::make_shared<api::tournaments::Group>(api::tournaments::Group{.UserRank = place});
    // Goes straight to the client's router, so a push needs no request and takes effect within
    // this call.
    _stage.Get<network::IDataRouterService>().Publish<api::tournaments::ITournamentContributionResultPush>(
        std::make_shared<api::tournaments::TournamentContributionResultPush>(
            api::tournaments::TournamentContributionResultPush{
                .PlatformAccountId = platformAccount, .TemplateIds = templateIds, .Tournaments = {{group}}}));
  }

  ILeaderboardModel& Leaderboard() { return _stage.Get<ILeaderboardModel>(); }
  std::shared_ptr<LeaderboardResult> Result() {
    return _stage.Get<ILeaderboardPrizeCollectionHandlerModel>().GetLatestPendingTournamentResult();
  }
  // 0 stands for a missing row, so a test can compare places without checking for one first.
  int Place() { return Leaderboard().User() ? Leaderboard().User()->Place : 0; }

  app::ClientStage _stage;
};

// The body of a regular request. The one for a run that is due differs from it: it names the
// template and asks for the prizes.
constexpr const char* kOrdinary = R"({"client":null,"version":null,"template_ids":null,"tournament_wins":false})";

TEST_F(TournamentsTest, AreFetchedRegularlyWhateverTheIntervalIs) {
  // A missing interval and a negative one both lead to 60 seconds, and the requests go on even
  // when the tournaments are disabled. The last case would fail if -5 were used as it stands.
  const struct {
    const char* Settings;
    float Seconds;
  } cases[] = {{R"({"enabled": true, "update_interval_lobby": 30})", 30},
               {R"({"enabled": true})", 60},
               {R"({"enabled": false, "update_interval_lobby": -5})", 60}};
  _stage.StartToLobby();
  for (const auto& [settings, seconds] : cases) {
    SetTournaments(settings, {7});
    Restart();
    EXPECT_THAT(UpdatesIn(seconds), ElementsAre(kOrdinary)) << settings;
  }
}

TEST_F(TournamentsTest, AreFetchedOnceMoreWhenTheNextRunIsDue) {
  // The regular interval is far longer than the test, so the request seen below can only come from
  // the end of the run.
  SetTournaments(R"({"enabled": true, "update_interval_lobby": 300})", {7});
  SetRun(7, 1, 20);
  _stage.StartToLobby();
  _stage.Wait(1);
  EXPECT_TRUE(Leaderboard().IsAnyTournamentRunning().Value());
  // Set while the first run still lasts, so the request at its end already finds the next group.
  SetRun(7, 2, 1000);
  EXPECT_THAT(UpdatesIn(23),
              ElementsAre(R"({"client":null,"version":null,"template_ids":[7],"tournament_wins":true})"));
  EXPECT_TRUE(Leaderboard().IsAnyTournamentRunning().Value());
}

// The new run would count as one that has ended, and the player would read its result.
TEST_F(TournamentsTest, AreNotSetBackByAnAnswerThatWasOvertaken) {
  SetRun(7, 1, 10);
  _stage.StartToLobby();
  // This answer still names group 1 and takes 8 seconds, so that the request at the end of the
  // first run can be answered before it.
  SetRun(7, 1, 20, 3, 8);
  Leaderboard().Refresh();
  _stage.Wait(1);
  // Requests from here on get group 2 without delay, while the answer with group 1 is still under
  // way.
  SetRun(7, 2, 1000);
  _stage.Wait(10);
  // Group 1 is fetched when group 2 replaces it. If the late answer had brought group 1 back,
  // group 2 would have been fetched as well.
  EXPECT_THAT(FetchedGroups(), ElementsAre("1"));
}

TEST_F(TournamentsTest, TakeEachPushOnceAfterRestarts) {
  _stage.StartToLobby();
  Restart();
  Restart();
  int updates = 0;
  Leaderboard().LeaderboardUpdated += [&] { ++updates; };
  PushGroups({7}, "100", 9);
  // A subscription left over from one of the former sessions would handle the push again and raise
  // the count.
  EXPECT_EQ(updates, 1);
  // None of these three may change the place: the first is for another platform account, the
  // second names no template, and the third names one that the client does not have.
  PushGroups({7}, "200", 8);
  PushGroups({}, "100", 8);
  PushGroups({6}, "100", 8);
  EXPECT_EQ(Place(), 9);
}

TEST_F(TournamentsTest, ShowTheTemplateThatReplacesAnother) {
  _stage.StartToLobby();
  // Template 8 takes the place of 7, although its group has the same id 1. Place 4 instead of 3
  // shows that the row comes from the new one.
  SetTournaments(R"({"enabled": true})", {8});
  SetRun(8, 1, 1000, 4);
  Restart();
  EXPECT_EQ(Place(), 4);
  EXPECT_TRUE(Leaderboard().IsAnyTournamentRunning().Value());
}

TEST_F(TournamentsTest, FetchTheFinalRowsOfTheFormerGroup) {
  SetRun(7, kLargeId);
  _stage.StartToLobby();
  _stage.Wait(1);
  // The same group arrives a second time. As it has not been replaced, its final rows must not be
  // asked for yet.
  Leaderboard().Refresh();
  _stage.Wait(1);
  EXPECT_THAT(FetchedGroups(), IsEmpty());
  SetRun(7, kLargeId + 1);
  // An open prize would take precedence over the result of the last group, so there must be none.
  _stage.InitData["tournaments_wins"] = JsonArray();
  Restart();
  EXPECT_THAT(FetchedGroups(), ElementsAre(std::to_string(kLargeId)));

  const auto result = Result();
  ASSERT_TRUE(result);
  // The final rows do not contain the player. He is put right behind the 50 rewarded places, and
  // the points of -1 mark him as known only to be behind the last prize.
  EXPECT_EQ(result->User, (LeaderboardUser{.Place = 51, .Points = -1}));
  EXPECT_EQ(result->Position, UserLeaderboardPosition::NotInTier5);
  // The backend sends only Ada, and the list is filled up to three with rows that have nothing but
  // a place.
  EXPECT_THAT(result->TopLeaderboardUsers, ElementsAre(LeaderboardUser{.Name = "Ada", .Place = 1},
                                                       LeaderboardUser{.Place = 2}, LeaderboardUser{.Place = 3}));
}

TEST_F(TournamentsTest, TellNoWinnerThatHeWonNothing) {
  // The player is fifth and five places are rewarded, so he has won in this group.
  _stage.Backend().Answer(kInstances, {.Body = R"({"payout_tiers": [{"users_count": 5}],
                                                   "user_win_leaderboard": [{"id": "1", "rank": 5}]})"});
  _stage.StartToLobby();
  _stage.Wait(1);
  SetRun(7, 2);
  _stage.InitData["tournaments_wins"] = JsonArray();  // the prize is collected
  Restart();
  EXPECT_THAT(FetchedGroups(), ElementsAre("1"));
  // With the prize gone, only the result of the last group could be shown, and it would come
  // without a win. So there is nothing to show, although the final rows were fetched.
  EXPECT_EQ(Result(), nullptr);
}

TEST_F(TournamentsTest, DropThePrizesThatAreNoLongerOpen) {
  // The first prize holds only a row of account 2, so the oldest one that can be shown to account
  // 1 is the second.
  _stage.InitData["tournaments_wins"] = JsonArray{Win(1, "2"), Win(2), Win(3)};
  _stage.StartToLobby();
  ASSERT_TRUE(Result());
  EXPECT_EQ(Result()->TournamentWin->TournamentWinId, 2) << "the first one has no row of the player";
  // The fraction of 1234.9 is dropped, not rounded up.
  EXPECT_EQ(Result()->Prize, 1234);
  EXPECT_TRUE(Result()->HasWinToCollect()) << "although the backend names no tiers";
  // Prize 2 is missing from the new start data, so the restarted client must not offer it from the
  // former session.
  _stage.InitData["tournaments_wins"] = JsonArray{Win(3)};
  Restart();
  EXPECT_EQ(Result()->TournamentWin->TournamentWinId, 3);
  // Here the whole key is missing, which has to clear the prizes just as an empty list would.
  _stage.InitData.erase("tournaments_wins");
  Restart();
  EXPECT_EQ(Result(), nullptr);
}

TEST_F(TournamentsTest, LeaveNothingOfAFormerAccount) {
  _stage.StartToLobby();
  _stage.Wait(1);
  // A second group makes the first one the former group, so there are final rows to lose.
  SetRun(7, 2);
  Restart();
  Leaderboard().NotifyNewLeaderboardAvailable();
  const std::pair<const char*, std::function<bool()>> belongings[] = {
      {"prize", [this] { return Result() && Result()->TournamentWin; }},
      {"final rows", [this] { return Leaderboard().PreviousTournamentResults() != nullptr; }},
      {"row", [this] { return Leaderboard().User().has_value(); }},
      {"top rows", [this] { return !Leaderboard().TopLeaderboardUsers().empty(); }},
      {"rewards", [this] { return !Leaderboard().PossibleRewards().empty(); }},
      {"running tournament", [this] { return Leaderboard().IsAnyTournamentRunning().Value(); }},
      {"new leaderboard", [this] { return Leaderboard().HasNewLeaderboardStarted(); }},
  };
  // Each thing has to be there first, or its absence after the change of account would prove
  // nothing.
  for (const auto& [name, isThere] : belongings) EXPECT_TRUE(isThere()) << name;

  // The start data still holds the prize with the row of account 1, which must not be shown to
  // account 2.
  PlayAs("2");
  _stage.Settings.erase("tournaments");
  Restart();
  for (const auto& [name, isThere] : belongings) EXPECT_FALSE(isThere()) << name;

  SetTournaments(R"({"enabled": true})", {7});
  SetRun(7, 3);
  // Forgets the request for group 1 that the former account caused, so the last check sees only
  // the new session.
  _stage.Backend().TakeSent();
  Restart();
  EXPECT_EQ(Place(), 3);
  EXPECT_FALSE(Leaderboard().HasNewLeaderboardStarted());
  // Group 3 follows group 2, but that one belonged to account 1. It must not count as the former
  // group of account 2.
  EXPECT_THAT(FetchedGroups(), IsEmpty()) << "of the former account";
}

}  // namespace
}  // namespace qs::seasons
