/*
 * Tests the main push channel's model and its debug commands against fake channels, with time
 * advanced by the stage. The fixture puts the fakes into the container, composes the model, and
 * records what the model announces in _heard. Configure plays the part of the backend by
 * publishing init data through the data router. The tests then compare the calls the channel
 * received, the warnings logged and the errors reported.
 */
#include "client/core/network/push/messaging_model.h"

#include <gmock/gmock.h>

#include "api/init/records.h"
#include "base/log/logger.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/device/kit/time.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/network/push/vantor_websocket_service.h"
#include "client/core/utils/log/console_log_target.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/inbox/crm_inbox_push_service.h"
#include "client/features/liveops/live_ops_service.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/stage.h"

namespace qs::network::push {
namespace {

using api::init::IInitData;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

using Levels = std::vector<LogLevel>;

std::shared_ptr<api::init::IWebSocketConfiguration> MockWebsocketConfiguration() {
  return std::make_shared<api::init::WebSocketConfiguration>(api::init::WebSocketConfiguration{
      .Url = "wss://push.qa.test", .Channel = "/test", .ClientChannel = "/client/test"});
}

// Opens and closes when the test says so.
class Channel final : public Object, public IVantorWebsocketService {
 public:
  // Writes the channel's name into the record of calls, or an empty name for a null configuration.
  void Initialize(std::shared_ptr<api::init::IWebSocketConfiguration> configuration) override {
    Made += "initialize(" + (configuration ? configuration->Channel : "") + ") ";
  }
  push::LogLevel LogLevel() const override { return Level; }
  void SetLogLevel(push::LogLevel level) override { Level = level; }
  void Connect() override { Made += "connect "; }
  void Disconnect() override { Made += "disconnect "; }
  bool IsConnected() const override { return IsOpen; }
  Task<> SubscribeToChannel(std::string, CancellationToken) override { return Task<>::FromResult(); }
  void Dispose() override {}

  // Empties the record, so that each expectation covers only the calls since the last Take. Tests
  // also use it to discard the calls made during setup.
  std::string Take() { return std::exchange(Made, {}); }

  std::string Made;
  push::LogLevel Level = push::LogLevel::Info;
  bool IsOpen = false;
};

// Starts at Error, a level that no command under test sets, so a change to Debug or Info is
// visible. It always claims to be subscribed, which the status command reports as True.
class InboxChannel final : public Object, public inbox::ICrmInboxPushService {
 public:
  push::LogLevel LogLevel() const override { return Level; }
  void SetLogLevel(push::LogLevel level) override { Level = level; }
  bool IsSubscribed() const override { return true; }
  push::LogLevel Level = push::LogLevel::Error;
};

// Does nothing. The command tests only read its LogLevel, which it inherits from the interface.
class LiveOpsChannel final : public Object, public liveops::ILiveOpsService {
 public:
  std::shared_ptr<api::liveops::IEvent> ActiveEvents() const override { return nullptr; }
  Task<> RefreshEventsProgress(std::vector<std::string>) override { return Task<>::FromResult(); }
  void Initialise(std::string, std::string) override {}
  void Stop() override {}
};

class MessagingModelTest : public testing::Test {
 protected:
  MessagingModelTest() {
    Logger::Instance().AddLogTarget(_target);
    auto& container = _stage.Container();
    container.Instance(_channel).As<IVantorWebsocketService>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_errors).As<errors::IErrorReporter>();
    container.Instance(kit::TimeFactory::Create());
    for (const char* slot : {"DataRouterService", "AlarmScheduler", "MessagingModel"}) app::BindSlot(container, slot);
    Composition::Initialize(container);
    Model().OnConnectedAndSubscribed += [this](bool isConnected) { _heard.push_back(isConnected); };
  }
  // The logger is a singleton that outlives the fixture, so without this the target would stay
  // registered for later tests.
  ~MessagingModelTest() override { Logger::Instance().RemoveLogTarget(_target); }

  IMessagingModel& Model() { return _stage.Container().Get<IMessagingModel>(); }

  // The threshold is the number of seconds that connecting may take before it is reported. The
  // tests that don't concern this limit leave it at 0.
  void Configure(int threshold = 0, const char* manualHandling = "disabled") {
    auto log = std::make_shared<app::WebsocketLogSettings>();
    log->IsEnabled = true;
    log->ThresholdDuration = threshold;
    // Set before the init data is published, so that the new flags are in place when its
    // subscribers run.
    _flags->Settings = {log};

    auto settings = std::make_shared<api::init::Settings>();
    settings->Websocket = MockWebsocketConfiguration();
    auto data = std::make_shared<api::init::InitData>();
    data->Settings = settings;
    data->AbTesting = {std::make_shared<api::init::AbTest>(
        api::init::AbTest{.ExperimentName = "websocket_manual_handling", .Value = manualHandling})};
    _stage.Container().Get<IDataRouterService>().Publish<IInitData>(data);
  }

  // The warnings of the model and the command since the last call, without the log prefix.
  std::vector<std::string> TakeWarnings() {
    auto lines = _stage.Platform().Log->Texts(LogKind::Warning);
    _stage.Platform().Log->Clear();
    // Cuts through the last ']' and the space after it, so "[Tag] Text" becomes "Text". A message
    // must not contain a ']' itself, or its beginning would be cut off too.
    for (std::string& each : lines) each.erase(0, each.rfind(']') + 2);
    return lines;
  }

  Stage _stage;
  const std::shared_ptr<Channel> _channel = Make<Channel>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<errors::RecordingErrorReporter> _errors = Make<errors::RecordingErrorReporter>();
  std::vector<bool> _heard;

 private:
  const std::shared_ptr<ILogTarget> _target = std::make_shared<utils::SyncConsoleLogTarget>();
};

TEST_F(MessagingModelTest, ConnectsOnlyWithAConfiguration) {
  Model().Connect();
  EXPECT_EQ(_channel->Take(), "");
  EXPECT_THAT(TakeWarnings(), ElementsAre("Unable to start websocket because websocket configuration is missing."));
  Configure();
  Model().Connect();
  EXPECT_EQ(_channel->Take(), "initialize(/test) connect ");

  // Raises the channel's event while IsOpen stays false. The model's state is thus expected to
  // follow the events, not IsConnected.
  _channel->Connected();
  EXPECT_TRUE(Model().IsConnectedAndSubscribed());
  _channel->Disconnected();
  EXPECT_FALSE(Model().IsConnectedAndSubscribed());
  EXPECT_THAT(_heard, ElementsAre(true, false));
}

// With a limit of 10 seconds, the second Connect comes at 8. At 16 seconds the first attempt would
// be overdue, but the second has run for only 8, so nothing is reported. By 36 seconds it has run
// for 28, and exactly one report is expected although the limit has passed almost three times
// over.
TEST_F(MessagingModelTest, TellsTheMonitoringOnceWhenConnectingTakesTooLong) {
  Configure(10);
  Model().Connect();
  _stage.Wait(8);
  Model().Connect();
  _stage.Wait(8);
  EXPECT_THAT(_errors->Reports, IsEmpty()) << "the second attempt counts anew";
  _stage.Wait(20);
  // An assertion, not an expectation, because the lines below read the first report and must not
  // run without one.
  ASSERT_EQ(_errors->Reports.size(), 1u);
  EXPECT_EQ(_errors->Reports[0].Severity, errors::ErrorSeverity::Silent);
  EXPECT_EQ(_errors->Reports[0].Reported.Description, "VANTOR_WEBSOCKET_CONNECTION_FAILED");
  EXPECT_THAT(MessageOf(_errors->Reports[0].Reported.Exception()),
              AllOf(HasSubstr("VANTOR Websocket Connect Failed after waiting for 10 seconds. Tried to connect at "),
                    HasSubstr(" IsConnected was False")));
}

// Covers three ways in which a wait ends without a report: the caller disconnects, the channel is
// open when the limit is reached, or a new configuration replaces the old one. Each wait of 11
// seconds goes just past the limit of 10.
TEST_F(MessagingModelTest, IsSilentWhenNobodyWaitsForTheConnection) {
  Configure(10);
  Model().Connect();
  Model().Disconnect();
  _stage.Wait(11);
  Model().Connect();
  // Only IsOpen changes and no event is raised, so this checks that the model asks the channel
  // itself when the time is up.
  _channel->IsOpen = true;
  _stage.Wait(11);
  _channel->IsOpen = false;
  Model().Connect();
  Configure(0);  // a restart
  Model().Connect();
  _stage.Wait(11);
  EXPECT_THAT(_errors->Reports, IsEmpty());
}

// The "websocket_manual_handling" experiment decides what a reset does. When it is "disabled", the
// channel gets no call and the model still counts as connected. When it is "enabled", the channel
// is disconnected and the state is cleared.
TEST_F(MessagingModelTest, LetsTheConnectionOutliveARestartUnlessItIsHandledByHand) {
  Configure();
  _channel->Connected();
  _channel->Take();
  Composition::Reset(_stage.Container());
  EXPECT_EQ(_channel->Take(), "");
  EXPECT_TRUE(Model().IsConnectedAndSubscribed());

  Configure(0, "enabled");
  _channel->Take();
  Composition::Reset(_stage.Container());
  EXPECT_EQ(_channel->Take(), "disconnect ");
  EXPECT_FALSE(Model().IsConnectedAndSubscribed());
  // The reset clears the state without announcing it to this listener, so no false follows the
  // true.
  EXPECT_THAT(_heard, ElementsAre(true));
}

class WebsocketDebugCommandTest : public MessagingModelTest {
 protected:
  WebsocketDebugCommandTest() {
    // Registered after the base fixture has composed the model. That is early enough, because the
    // commands are created only in Run.
    _stage.Container().Instance(_inbox).As<inbox::ICrmInboxPushService>();
    _stage.Container().Instance(_liveOps).As<liveops::ILiveOpsService>();
  }

  // Runs a command as QA would: the console creates the command objects when it opens.
  void Run(std::string_view name, const std::vector<debug::DebugArgument>& arguments = {}) {
    debug::ConsoleCommands(_stage.Container(), "WebsocketDebugCommand").Run(name, arguments);
  }

  const std::shared_ptr<InboxChannel> _inbox = Make<InboxChannel>();
  const std::shared_ptr<LiveOpsChannel> _liveOps = Make<LiveOpsChannel>();
};

TEST_F(WebsocketDebugCommandTest, OpensAndClosesTheChannel) {
  Configure();
  _channel->Take();
  Run("ConnectToWebSocket");
  Run("DisconnectWebSocket");
  Run("ReConnectWebSocketAndDrop");
  // The first two calls come from the first two commands. The last two belong to the reconnect
  // command, which must disconnect before it connects.
  EXPECT_EQ(_channel->Take(), "connect disconnect disconnect connect ");
}

TEST_F(WebsocketDebugCommandTest, ChangesWhatTheChannelsTell) {
  Run("LogAllWebsocketStatus");
  // The main channel is False because IsOpen starts as false.
  EXPECT_THAT(TakeWarnings(), ElementsAre("Websocket Log Levels = VANTOR = False ||CRMInbox = True ||"));

  Run("LogWebsocketMessages");
  EXPECT_EQ((Levels{_channel->Level, _inbox->Level}), (Levels{LogLevel::Debug, LogLevel::Debug}));
  // Live ops has a log level type of its own, and the command sets it to Trace where the other two
  // channels get Debug.
  EXPECT_EQ(_liveOps->LogLevel, liveops::LogLevel::Trace);
  Run("ResetWebsocketLoggingToInfo");
  EXPECT_EQ((Levels{_channel->Level, _inbox->Level}), (Levels{LogLevel::Info, LogLevel::Info}));
  EXPECT_EQ(_liveOps->LogLevel, liveops::LogLevel::Info);
  EXPECT_THAT(TakeWarnings(), ElementsAre("VANTOR WebsocketLogLevel = Debug", "VANTOR WebsocketLogLevel = Info"));

  // Names are case-sensitive, so "warning" is refused and the level stays at Warning. Numbers are
  // accepted if they match a level: "3" is Error, counting from Debug as 0, while "4" is past the
  // end and changes nothing.
  for (const char* each : {"Warning", "warning", "3", "4"}) Run("ChangeVantorWebsocketLogLevel", {each});
  EXPECT_THAT(TakeWarnings(),
              ElementsAre("VANTOR Websocket Log Level set to : Warning",
                          "VANTOR Websocket Log Level could not be parsed and remains unchanged at Warning",
                          "VANTOR Websocket Log Level set to : Error",
                          "VANTOR Websocket Log Level could not be parsed and remains unchanged at Error"));
}

}  // namespace
}  // namespace qs::network::push
