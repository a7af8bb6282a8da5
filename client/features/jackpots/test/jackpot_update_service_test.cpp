/*
 * Tests the loop that polls jackpot values at an interval, and the initial poll that the start
 * waits for. The fixture stops the loop that the lobby started, so that a test begins with none
 * and counts polls by the requests sent in a span of time. The loop polls at once when started and
 * then about every 10 seconds, and stop, failure and soft restart must leave at most one loop.
 */
#include "client/features/jackpots/jackpot_update_service.h"

#include "client/features/jackpots/jackpot_service.h"
#include "client/features/jackpots/test/jackpots_stage.h"
#include "client/features/jackpots/ticker_update_configuration.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::jackpots {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class JackpotPollingTest : public testing::Test {
 protected:
  JackpotPollingTest() {
    stage.StartToLobby();
    Updates().StopJackpotUpdates();
    // Throws away the requests of the start, which would otherwise appear in the first count of a
    // test.
    PollsIn(1);
  }

  IJackpotUpdateService& Updates() { return stage.Get<IJackpotUpdateService>(); }
  // Waits, then returns the template of each poll since the last call: "" for all games.
  std::vector<std::string> PollsIn(float seconds) {
    stage.Wait(seconds);
    std::vector<std::string> polls;
    for (const SentRequest& each : stage.Backend().Sent(kValuesRoute))
      polls.push_back(each.Parameter("template_ids[]"));
    stage.Backend().TakeSent();
    return polls;
  }

  JackpotsStage stage;
};

TEST_F(JackpotPollingTest, RunsOneLoopThatFollowsTheSelection) {
  // Stopping without a running loop must do no harm.
  Updates().StopJackpotUpdates();
  Updates().StartJackpotUpdatesForAllGames();
  // Polls at 0 and 10 seconds.
  EXPECT_THAT(PollsIn(11), ElementsAre("", ""));
  // A new selection neither polls at once nor starts a second loop. Nothing is sent up to second
  // 19, and the poll due at second 20 is for template 2.
  Updates().StartJackpotUpdatesForGame(20);
  EXPECT_THAT(PollsIn(8), IsEmpty());
  EXPECT_THAT(PollsIn(2), ElementsAre("2"));

  Updates().StopJackpotUpdates();
  Updates().StartJackpotUpdatesForAllGames();
  // A stop ends the old schedule, so the new loop polls immediately and then at 10 and 20 seconds.
  EXPECT_THAT(PollsIn(1), ElementsAre(""));
  EXPECT_THAT(PollsIn(20), ElementsAre("", ""));
  Updates().StopJackpotUpdates();
  EXPECT_THAT(PollsIn(20), IsEmpty());
}

TEST_F(JackpotPollingTest, GoesOnAfterAFailureAndDropsAResponseAfterAStop) {
  Updates().StartJackpotUpdatesForGame(99);
  // The loop is already running, so this just changes the selection for its next poll.
  Updates().StartJackpotUpdatesForAllGames();
  stage.Backend().AnswerOnce(kValuesRoute, {.Status = 400});
  stage.Backend().AnswerOnce(kValuesRoute, {.Body = '{' + stage.V2Values(5) + '}', .Seconds = 3});
  // The poll for game 99 fails at second 0 without a request. The one at 10 gets the failure and
  // the one at 20 the slow answer.
  EXPECT_THAT(PollsIn(21), ElementsAre("", ""));
  EXPECT_EQ(stage.Logged(LogKind::Log, "Game with id 99 not found"), 1);
  EXPECT_EQ(stage.Logged(LogKind::Log, "Jackpot Update already in progress"), 1);
  // The answer is due at second 23, two seconds after this stop, and must not change the value.
  Updates().StopJackpotUpdates();
  stage.Wait(5);
  EXPECT_EQ(stage.ValueOf(20), 2000);
}

TEST_F(JackpotPollingTest, PollsOnceAFrameIfTheIntervalIsNotPositive) {
  long polls = 0;
  for (const int seconds : {0, -10}) {
    stage.Jackpots().UpdateConfiguration().SetUpdateInterval(TimeSpan::FromSeconds(seconds));
    Updates().StartJackpotUpdatesForGame(99);  // fails without a request, so only the delay makes the loop wait
    stage.Step(3);
    Updates().StopJackpotUpdates();
    // One poll at the start and one in each of the three frames make 4, so the total is 4 and then
    // 8.
    EXPECT_EQ(stage.Logged(LogKind::Log, "Game with id 99 not found"), polls += 4) << seconds;
  }
}

TEST_F(JackpotPollingTest, SharesTheInitialPollAmongItsCallers) {
  // The start has already made the initial poll, so the task is complete.
  EXPECT_TRUE(Updates().Initialise().IsDone());
  // Loading the catalogue again makes a new initial poll necessary.
  stage.Await(stage.Get<IJackpotService>().Initialise());

  stage.Backend().AnswerOnce(kValuesRoute, {.Status = 400});
  // Both callers wait for one request and receive the same failure, which is not remembered: a
  // later call polls again.
  const Task<> first = Updates().Initialise(), second = Updates().Initialise();
  EXPECT_THAT(PollsIn(1), ElementsAre(""));
  EXPECT_THROW(first.Result(), Exception);
  EXPECT_THROW(second.Result(), Exception);
  EXPECT_EQ(second.Failure(), first.Failure());

  CancellationSource impatience;
  const Task<> retry = Updates().Initialise(), impatient = Updates().Initialise(impatience.Token());
  // Cancelling ends the wait of this caller alone; the shared poll goes on for the other.
  impatience.Cancel();
  EXPECT_TRUE(impatient.IsCancelled());
  stage.Await(retry);
  EXPECT_EQ(stage.ValueOf(20), 2000);
  EXPECT_THAT(PollsIn(1), ElementsAre(""));
}

TEST_F(JackpotPollingTest, RunsOneLoopAfterASoftRestartWhateverWasInFlight) {
  const ScriptedAnswer lateCatalogue{.Body = JackpotsStage::kCatalogue, .Seconds = 8};
  const ScriptedAnswer lateFailure{.Status = 400, .Seconds = 8};
  for (const auto& [route, late] :
       {std::pair{kCatalogueRoute, lateCatalogue}, {kCatalogueRoute, lateFailure}, {kValuesRoute, lateFailure}}) {
    stage.Restart();
    // Empties the request log, so that the wait below sees a request made after this restart.
    PollsIn(0);
    stage.Backend().AnswerOnce(route, late);
    stage.WaitUntil([&] { return !stage.Backend().Sent(route).empty(); });
    // The request is still in flight here, and its answer arrives during the next start.
    stage.Restart();
    stage.WaitForLobby();
    PollsIn(1);
    // A loop left over from the abandoned start would add to these two polls.
    EXPECT_THAT(PollsIn(20), ElementsAre("", "")) << route;
    EXPECT_EQ(stage.ValueOf(20), 2000);
    EXPECT_FALSE(stage.Get<views::IQuellstarViewManager>().HasViewOnLayer(views::ViewLayerNames::Error));
  }
}

TEST_F(JackpotPollingTest, PausesFromASoftRestartUntilTheNewCatalogueIsLoaded) {
  Updates().StartJackpotUpdatesForAllGames();
  PollsIn(1);
  // Slower than the 10 second interval, so a loop that was still running would send a poll in the
  // meantime.
  stage.Backend().AnswerOnce(kCatalogueRoute, {.Body = JackpotsStage::kCatalogue, .Seconds = 12});
  stage.Restart();
  EXPECT_THAT(PollsIn(12), IsEmpty());
  EXPECT_FALSE(stage.Jackpots().JackpotsReady());
  stage.WaitForLobby();
  EXPECT_EQ(stage.ValueOf(20), 2000);
}

}  // namespace
}  // namespace qs::jackpots
