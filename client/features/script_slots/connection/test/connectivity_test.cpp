/*
 * Runs the real connectivity handler, retry policy and analytics service against a fake game, with
 * a clock and a network that the tests control. Events sent by the fake game go in; the reports,
 * the statuses and the calls back to the game come out and are compared. The service is resolved
 * from the container, so the bindings are tested too.
 */
#include <gmock/gmock.h>

#include "client/core/network/network_reachability.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/script_slots/connection/bindings.h"
#include "client/features/script_slots/connection/pellacor_analytics_service.h"
#include "client/features/script_slots/connection/pellacor_connectivity_handler.h"
#include "client/features/script_slots/pellacor_connection_retry_policy.h"
#include "client/features/script_slots/testing/fake_pellacor_platform.h"
#include "client/features/slots/player/slot_game_logger.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::script_slots {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum PellacorConnectionStatus;

// Keeps each event as its action type followed directly by its arguments in JSON, and checks on
// the way that it belongs to game 42.
struct RecordingSender final : Object, slots::ISlotEventSender {
  std::vector<std::string> Sent;

  void Send(const slots::SlotEvent& event) override {
    EXPECT_EQ(event.ItemType, "game");
    EXPECT_EQ(event.ItemId, "42");
    Sent.push_back(event.ActionType + Json(event.CustomArguments).ToString());
  }
};

// Keeps the statuses in the order in which they arrive, including the one told at binding.
struct RecordingListener final : Object, IPellacorConnectionStatusListener {
  std::vector<PellacorConnectionStatus> Seen;

  void OnConnectionStatusChanged(PellacorConnectionStatus status) override { Seen.push_back(status); }
};

class ConnectivityTest : public testing::Test {
 protected:
  // Stands in for the network check that the retry policy asks. It starts unreachable, so no
  // reconnect happens until a test changes the state.
  struct Pings final : network::IPingConnectivity {
    network::ReachabilityState State = network::ReachabilityState::NotReachable;

    void NetworkIsDown() override { ADD_FAILURE() << "only the application's own policy does this"; }
    network::ReachabilityState NetworkReachableStatus() const override { return State; }
  };

  ConnectivityTest() {
    auto& container = _stage.Container();
    // The sender must be in the container before the service is resolved, because the service
    // injects it on construction.
    container.Instance(_sender).As<slots::ISlotEventSender>();
    BindPellacorConnection(container);
    _analytics = container.Resolve<IPellacorAnalyticsService>();
    _analytics->GameAnalyticsData = {42, "session"};
    const auto logger = Make<slots::SlotGameLogger>();
    // Events and methods share one fake game, so a test can both send to the handler and see its
    // answers.
    _handler = Make<PellacorConnectivityHandler>(MakePellacorEvents(*_game, logger), MakePellacorMethods(_game, logger),
                                                 _policy, _analytics, _listener);
  }

  void Pass(double seconds) { _stage.Clock().Advance(TimeSpan::FromSeconds(seconds)); }
  // Empties the list as well, so each expectation covers the reports since the last one.
  std::vector<std::string> Reported() { return std::exchange(_sender->Sent, {}); }

  Stage _stage;
  Pings _pings;
  const std::shared_ptr<RecordingSender> _sender = Make<RecordingSender>();
  const std::shared_ptr<RecordingListener> _listener = Make<RecordingListener>();
  const std::shared_ptr<FakePellacorPlatform> _game = std::make_shared<FakePellacorPlatform>();
  // Declared after the stage and the pings, which it uses. It waits one second before a reconnect
  // and allows two attempts.
  const std::shared_ptr<PellacorConnectionRetryPolicy> _policy =
      Make<PellacorConnectionRetryPolicy>(_pings, _stage.Canvas().Add<utils::VirtualEngine>(), 1.0f, 2);
  std::shared_ptr<IPellacorAnalyticsService> _analytics;
  std::shared_ptr<PellacorConnectivityHandler> _handler;
};

TEST_F(ConnectivityTest, ReportsEachStepAndGivesUpWithoutAttempts) {
  // The game has not been connected yet, so the time since the recovery is reported as 0.
  _stage.Platform().Device->Network = NetworkReachability::NotReachable;
  _game->Send("connectionDropped");
  EXPECT_THAT(Reported(),
              ElementsAre(R"(pellacor_connection_dropped{"consecutive_event_count":1,)"
                          R"("time_since_pellacor_connection_recovered":0.0,"is_network_reachable":false})"));
  Pass(3);
  _game->Send("connectionRecovered");
  EXPECT_THAT(Reported(),
              ElementsAre(R"(pellacor_connection_recovered{"time_since_last_pellacor_connection_dropped":3.0})"));
  // Loading sets the time of the last recovery whatever its payload says, and the drops below are
  // measured from it, 10 seconds later.
  _game->Send("loaded", R"({"success":false})");
  Pass(10);
  _stage.Platform().Device->Network = NetworkReachability::CarrierNetwork;
  // The first two drops use up both attempts, and the third is refused and times out.
  for (int i = 0; i < 3; ++i) _game->Send("connectionDropped");
  EXPECT_THAT(
      Reported(),
      ElementsAre(testing::HasSubstr(R"("time_since_pellacor_connection_recovered":10.0,"is_network_reachable":true)"),
                  testing::HasSubstr(R"("consecutive_event_count":2)"),
                  testing::HasSubstr(R"("consecutive_event_count":3)"), "pellacor_socket_timeout{}"));
  EXPECT_EQ(_handler->ConnectionStatus().Value(), TimeOut);
  // The recovery restores the attempts, so the next drop is Disconnected again and not TimeOut.
  _game->Send("connectionRecovered");
  _game->Send("connectionDropped");
  _handler->Dispose();
  // After Dispose this must not reach the listener, whose last status stays Unknown.
  _game->Send("connectionRecovered");
  EXPECT_THAT(_listener->Seen,
              ElementsAre(Connected, Disconnected, Connected, Disconnected, TimeOut, Connected, Disconnected, Unknown));
}

TEST_F(ConnectivityTest, ReconnectsOnceAfterTheDelayWhenTheNetworkIsBack) {
  _game->Send("connectionDropped");
  _stage.Wait(0.5f);
  _game->Send("connectionDropped");
  _pings.State = network::ReachabilityState::Reachable;
  // This is 1.4 seconds after the first drop, but only 0.9 after the second drop and the network's
  // return, so the delay of one second isn't over.
  _stage.Wait(0.9f);
  EXPECT_THAT(_game->TakeCalls(), IsEmpty());
  _stage.Wait(2);
  // Two drops lead to a single reconnect.
  EXPECT_THAT(_game->TakeCalls(), ElementsAre("reconnectSocket"));

  _game->Send("connectionRecovered");
  _game->Send("connectionDropped");
  // The network is reachable by now, so only Dispose keeps the pending reconnect from being sent.
  _handler->Dispose();
  _stage.Wait(5);
  EXPECT_THAT(_game->TakeCalls(), IsEmpty());
}

// The handler takes no part here: the reports are called directly, and the session's id comes from
// the data set in the fixture.
TEST_F(ConnectivityTest, ReportsTheStepsOfTheLoader) {
  _analytics->LogGameLoaded();
  _analytics->LogRecoveryStarted();
  _analytics->LogRecoveryEnded(true);
  _analytics->LogError(4002);
  EXPECT_THAT(Reported(),
              ElementsAre("wrapper_loading_completed{}", R"(pellacor_recovery_started{"session_id":"session"})",
                          R"(pellacor_recovery_ended{"session_id":"session","success":true})",
                          R"(pellacor_error{"error_code":4002})"));
}

}  // namespace
}  // namespace qs::script_slots
