/*
 * Checks the small services around a running slot game: the client data, the custom asset pack,
 * the loading analytics, and the reports and retries of the connection. Several tests start a
 * whole client stage and read the service through its interface, while the analytics test and the
 * retry fixture create the class under test directly from a container. Settings, configuration and
 * files are put in place before StartToLobby.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "client/boot/testing/client_stage.h"
#include "client/core/audio/audio_channel.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "client/core/network/network_reachability.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/slots/player/client_data_provider.h"
#include "client/features/slots/services/impl/pellacor_services.h"
#include "client/features/slots/services/impl/tolvar_asset_loading_analytics.h"
#include "client/features/slots/tolvar/custom_tolvar_asset_pack_provider.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::slots {
namespace {

TEST(ClientData, FollowsTheSettingsAndTheMuteOfTheEffects) {
  app::ClientStage stage;
  stage.Settings["tolvar"] = JsonObject{{"tolvar_recovery_log_enabled", true}};
  stage.Settings["jackpots"] = JsonObject{{"update_interval", 45}};
  stage.StartToLobby();
  const auto& data = stage.Get<IClientDataProvider>();
  EXPECT_TRUE(data.RecoveryLogEnabled());
  EXPECT_EQ(data.JackpotsUpdateInterval().TotalSeconds(), 45);

  auto& sounds = stage.Get<audio::IAudioManager>();
  // The mute follows the Sfx channel. Music is muted first and must leave the value false, which
  // would fail if the channels were mixed up.
  sounds.GetChannel(audio::AudioChannelType::Music).SetMute(true, audio::MuteReason::PermanentMute);
  EXPECT_FALSE(data.IsMuted().Value());
  sounds.GetChannel(audio::AudioChannelType::Sfx).SetMute(true, audio::MuteReason::PermanentMute);
  EXPECT_TRUE(data.IsMuted().Value());
}

TEST(CustomAssetPack, IsReadOnlyWithTheDebugConsole) {
  // In order: without the debug console the file is ignored, with it the id is read, a missing
  // file leaves the override off, and a broken file still counts as an override but gives an empty
  // id.
  const struct {
    const char* DebugConsole;
    const char* File;
    bool IsOn;
    std::string Id;
  } cases[] = {
      {"false", R"({"gamepackVersion": "pack7"})", false, ""},
      {"true", R"({"gamepackVersion": "pack7"})", true, "pack7"},
      {"true", nullptr, false, ""},
      {"true", "{broken", true, ""},
  };
  for (const auto& each : cases) {
    // The distance from the first row is the index of the case, which names the failing row.
    SCOPED_TRACE(&each - cases);
    app::ClientStage stage;
    stage.Config["debugConsoleEnabled"] = each.DebugConsole;
    // The temporary stream closes at the end of the statement, so the file is complete before the
    // client starts.
    if (each.File) std::ofstream(stage.Platform().Folders->StreamingAssets + "/gamepack.json") << each.File;
    stage.StartToLobby();
    const auto& pack = stage.Get<tolvar::ICustomTolvarAssetPackProvider>();
    EXPECT_EQ(pack.IsOverrideMeridialConfigSupported(), each.IsOn);
    EXPECT_EQ(pack.AssetPackId(), each.Id);
    const SentRequest init = stage.Backend().Sent("POST /api/init").at(0);
    // The id may be in the address or the body, so both are searched. It must be there exactly
    // when the row expects an id.
    EXPECT_EQ((init.Url + init.Body).find("pack7") != std::string::npos, !each.Id.empty());
  }
}

TEST(AssetLoadingAnalytics, RecordsAnEventAndABreadcrumbForEachStep) {
  Container container;
  const auto monitoring = Make<monitoring::RecordingFunnelService>();
  container.Instance(monitoring).As<monitoring::INewRelicFunnelService>();
  const auto analytics = container.Create<TolvarAssetLoadingAnalytics>();
  analytics->ReportUnzipStarted("reels");
  analytics->ReportDownloadFailed("sounds", std::make_exception_ptr(IoException("disk full")));

  // Each report must reach both lists with the same name and payload, in the order of the calls.
  for (const auto& records : {monitoring->Events, monitoring->Breadcrumbs}) {
    ASSERT_EQ(records.size(), 2u);
    EXPECT_EQ(records[0].Name, "Unzip Started");
    EXPECT_EQ(Json(records[0].Payload).ToString(), R"({"Asset Name":"reels"})");
    EXPECT_EQ(records[1].Name, "Download Failed");
    // Only a part is compared, so the recorded text may hold more than the exception's message.
    EXPECT_THAT(records[1].Payload.at("Exception").Or(""), testing::HasSubstr("disk full"));
  }
}

TEST(ScriptGameServices, ReportTheConnectionAndPlaceTheInputOnTheRootLayer) {
  using enum script_slots::PellacorConnectionStatus;
  using Status = NetworkReachabilityStatus;
  app::ClientStage stage;
  stage.StartToLobby();
  const auto& network = stage.Get<INetworkStatusProvider>();
  EXPECT_EQ(network.ReachabilityStatus(), Status::Reachable);
  // A time-out counts as Unknown and not as Unreachable. Connected stands between the two Unknown
  // results, so the last one is a real change of status.
  for (const auto& [connection, status] : {std::pair{Disconnected, Status::Unreachable},
                                           {TimeOut, Status::Unknown},
                                           {Connected, Status::Reachable},
                                           {Unknown, Status::Unknown}}) {
    stage.Get<script_slots::IPellacorConnectionStatusListener>().OnConnectionStatusChanged(connection);
    EXPECT_EQ(network.ReachabilityStatus(), status);
  }
  EXPECT_EQ(stage.Get<script_slots::IPellacorInputTransformProvider>().GetInputTransformRoot()->Name(), "Root");
}

// Runs the retry policy against a network whose state the test sets by hand.
class ConnectionRetryTest : public testing::Test {
 protected:
  struct Pings final : Object, network::IPingConnectivity {
    network::ReachabilityState State = network::ReachabilityState::Unknown;
    int Alerts = 0;

    void NetworkIsDown() override { ++Alerts; }
    network::ReachabilityState NetworkReachableStatus() const override { return State; }
  };

  ConnectionRetryTest() {
    _stage.Container().Instance(_pings).As<network::IPingConnectivity>();
    // The policy's routines run on an engine of the stage's canvas, so Step and Wait drive its
    // wait for the network.
    _stage.Container().Instance(Self(&_stage.Canvas().Add<utils::VirtualEngine>())).As<utils::IRoutineRunner>();
    _policy = _stage.Container().Create<PellacorConnectionRetryPolicy>();
  }

  // Reports a lost connection and returns whether an attempt was granted. The name is added when
  // the policy reconnects, so _reconnects shows which attempts ran and in what order.
  bool Drop(char name) {
    return _policy->StartConnectionRetry([this, name] { _reconnects += name; });
  }
  // The steps let the waiting routine notice the new state. The state stays Reachable for the rest
  // of the test.
  void RestoreNetwork() {
    _pings->State = network::ReachabilityState::Reachable;
    _stage.Step(2);
  }

  Stage _stage;
  const std::shared_ptr<Pings> _pings = Make<Pings>();
  std::shared_ptr<PellacorConnectionRetryPolicy> _policy;
  std::string _reconnects;
};

TEST_F(ConnectionRetryTest, AllowsThreeAttemptsOfWhichTheLatestWaitsForTheNetwork) {
  EXPECT_TRUE(Drop('a') && Drop('b') && Drop('c'));
  EXPECT_FALSE(Drop('d'));
  // The refused fourth drop raises no alert.
  EXPECT_EQ(_pings->Alerts, 3);
  _stage.Wait(60);
  EXPECT_EQ(_reconnects, "");
  RestoreNetwork();
  // Each new attempt replaced the one that was waiting, so a and b never reconnect.
  EXPECT_EQ(_reconnects, "c");

  // Stopping gives the three attempts back. As the network is reachable by now, e, f and g
  // reconnect within the call, without a step.
  _policy->StopConnectionRetry();
  EXPECT_TRUE(Drop('e') && Drop('f') && Drop('g'));
  EXPECT_FALSE(Drop('h'));
  EXPECT_EQ(_reconnects, "cefg");
}

TEST_F(ConnectionRetryTest, StopsWaitingOnRecovery) {
  Drop('a');
  // Cancels the waiting attempt, so the network's return no longer calls its callback.
  _policy->StopConnectionRetry();
  RestoreNetwork();
  EXPECT_EQ(_reconnects, "");
}

TEST_F(ConnectionRetryTest, StopsWaitingOnDisposalWithoutRestoringAttempts) {
  Drop('a');
  // Disposal cancels a but does not give its attempt back: b and c are the second and third, and d
  // is refused.
  _policy->Dispose();
  RestoreNetwork();
  EXPECT_TRUE(Drop('b') && Drop('c'));
  EXPECT_FALSE(Drop('d'));
  EXPECT_EQ(_reconnects, "bc");
}

}  // namespace
}  // namespace qs::slots
