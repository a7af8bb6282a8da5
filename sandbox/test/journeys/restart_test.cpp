#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "engine/testing/allocated_bytes.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class RestartJourney : public Journey {};

TEST_F(RestartJourney, GoesOnAfterAPauseAndStartsAnewAfterALongOne) {
  StartToLobby();
  const auto stayAway = [&](int seconds) {
    StayInBackground(seconds);
    ReachLobby();
    ExpectOneSession();
  };
  stayAway(60);
  EXPECT_EQ(CountRequests("POST /init"), 1u);
  stayAway(3600);
  EXPECT_EQ(CountRequests("POST /init"), 2u);
}

// The client repeats the request, so the backend pays only after the response to /init.
TEST_F(RestartJourney, KnowsTheCoinsOfARequestThatTheRestartHasOvertaken) {
  StartToLobby();
  for (int i = 0; i < 2; ++i) FailOnce("POST /rewards/collect", {.Status = 503});
  auto& rewards = _stage.Get<rewards::IUncollectedRewardsModel>();
  const std::size_t waiting = rewards.UncollectedRewards().size();
  rewards.CollectReward(rewards.UncollectedRewards().at(0));
  _stage.WaitUntil([&] { return CountRequests("POST /rewards/collect") == 1; });
  SoftRestart();
  _stage.Wait(10);
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 3u);
  EXPECT_EQ(rewards.UncollectedRewards().size(), waiting - 1);
  ExpectBackendsBalance();
}

TEST_F(RestartJourney, IsTheSameAfterTwentyRestartsAsAfterTwo) {
  _stage.Config["debugConsoleEnabled"] = "false";  // it keeps the last messages, which differ in length
  StartToLobby();
  std::vector<std::size_t> requests, bytes;
  requests.reserve(20);
  bytes.reserve(20);
  for (int restart = 1; restart <= 20; ++restart) {
    SoftRestart();
    if (restart == 1) ExpectOneSession();
    // Clear what the stage has recorded, so that only the client's memory is measured.
    requests.push_back(_stage.Backend().Sent("POST *").size());
    EXPECT_EQ(CountRequests("POST /init"), restart == 1 ? 2u : 1u);
    _stage.Backend().TakeSent();
    _stage.PushServer().ForgetTexts();
    _stage.Platform().Log->Clear();
    _stage.Platform().Files->ForgetChanges();
    bytes.push_back(AllocatedBytes());
  }
  EXPECT_EQ(requests[19], requests[1]);
  EXPECT_EQ(_stage.PushServer().Clients().size(), 3u);
  EXPECT_LE(bytes[19], bytes[1] + 4096);  // the log keeps its last lines, whose numbers grow longer
}

}  // namespace
}  // namespace qs::sandbox
