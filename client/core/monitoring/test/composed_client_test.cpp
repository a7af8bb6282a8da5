/*
 * Runs the composed client against a scripted backend and reads back what left it. Each test first
 * prepares the stage with settings, initial data or failing answers, then starts the client, and
 * finally inspects the requests to the event log or the reports to the vendor. Preparation has to
 * come first, because loading already produces events. Queued events need a ping before they show
 * up, while errors are expected at once.
 */
#include "client/boot/testing/client_stage.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/test/monitoring_test.h"
#include "engine/net/url.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::monitoring {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

constexpr const char* kEventLog = "POST /api/events/log";

// Checks what the fully composed client sends to the backend's event log and to the monitoring vendor.
class ComposedClientTest : public testing::Test {
 protected:
  ComposedClientTest() { _stage.Settings["ping_rate"] = 2; }

  // Events are sent only after a ping has succeeded.
  std::vector<std::string> ReportsAfterNextPing() {
    // With a ping_rate of 2, a wait of 3 spans at least one ping.
    _stage.Wait(3);
    return _vendor.TakeReports();
  }

  app::ClientStage _stage;
  // Declared after _stage, because its initialiser already uses the stage's Java platform.
  Vendor _vendor{*_stage.Platform().Java};
};

TEST_F(ComposedClientTest, TellsTheVendorOfItsLoadingAndItsErrors) {
  _stage.InitData["vip_group"] = "Gold";
  _stage.StartToLobby();
  EXPECT_THAT(ReportsAfterNextPing(),
              Contains(StartsWith(R"(OV_Mobile/LoadingFunnel {lf_source: "StartApplication", lf_status: "Beginning", )"
                                  R"(session_count: 1, session_type: "New", device_total_ram: )")));

  _stage.Get<errors::IErrorReporter>().Report(errors::PaymentError::PaymentFailed());
  // No ping is awaited, since errors do not pass through the event queue. "Gold" is the vip_group
  // set above, now under the name loyaltyProgram.
  EXPECT_THAT(_vendor.TakeReports(),
              Contains(AllOf(StartsWith("ERROR_PAYMENT_FAILED {exception_source: "),
                             HasSubstr(R"(source: "ERROR_PAYMENT_FAILED", severity: "Minor", context_log: )"),
                             HasSubstr(R"(loyaltyProgram: "Gold")"), HasSubstr("battery_level: "))));
}

TEST_F(ComposedClientTest, TellsTheEventLogWhatHappenedBeforeItWasKnown) {
  _stage.Start();
  // Logged before the lobby is reached: nothing may be sent yet, but the event must be kept and
  // arrive later.
  _stage.Get<analytics::IQsAnalyticsModel>().LogFeedbackFormOpened("early");
  EXPECT_THAT(_stage.Backend().Sent(kEventLog), IsEmpty());
  _stage.WaitForLobby();

  std::vector<std::string> events;
  for (const SentRequest& each : _stage.Backend().Sent(kEventLog)) {
    EXPECT_EQ(each.Parameter("api_token"), "token");
    events.push_back(UnescapeUrl(each.Body));
  }
  EXPECT_THAT(events,
              Contains(HasSubstr(R"("action_type":"feedback_form_open","item_id":"early","item_type":"source")")));
}

TEST_F(ComposedClientTest, GoesOnWhileNobodyListens) {
  // Both receivers fail: answers from the event log stall, and three of the vendor's Java methods
  // throw. This is set before the start, so that loading runs into it as well.
  _stage.Backend().Answer(kEventLog, {.Fault = Mishap::Stall});
  for (const char* each : {"recordCustomEvent", "recordHandledException", "setAttribute"}) {
    _stage.Platform().Java->On(kNewRelic, each, [](const JavaArguments&) -> JavaValue {
      throw JavaException("java.lang.Error", "out of order");
    });
  }
  _stage.StartToLobby();
  // The request still goes out although its answer stalls. The vendor gets no loading events,
  // because recordCustomEvent throws.
  EXPECT_THAT(_stage.Backend().Sent(kEventLog), testing::Not(IsEmpty()));
  EXPECT_THAT(ReportsAfterNextPing(), IsEmpty());

  _stage.Get<errors::IErrorReporter>().Report(errors::PaymentError::PaymentFailed());
  // The error state must become active even though reporting the error to the vendor fails.
  EXPECT_TRUE(_stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::Error));
}

}  // namespace
}  // namespace qs::monitoring
