/*
 * Checks what the tracking service sends to analytics and when it asks the player. The real
 * service is bound from its composition step, while the Java bridge, the analytics, the lifecycle
 * and, in two tests, the prompt are fakes. A test sets the answers of the fakes, calls the service
 * or raises an event, and then looks at the recorded payloads, events and statuses.
 */
#include <gmock/gmock.h>

#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/device/engine_lifecycle.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/marketing/app_tracking_service.h"
#include "client/features/marketing/tracking/impl/app_tracking_prompt.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::marketing {
namespace {

using Status = device::AppTrackingStatus;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

constexpr const char* kGoogleAds = "com.google.android.gms.ads.identifier.AdvertisingIdClient";
constexpr const char* kSecureSettings = "android.provider.Settings$Secure";

// A prompt that stays open until the test calls Answer. It counts its openings, so that a test can
// tell a shared prompt from a second one.
struct ScriptedPrompt final : Object, IAppTrackingPrompt {
  bool IsRequired() const override { return true; }
  device::AppTrackingStatus Status() const override { return Current; }
  void Open() override {
    ++TimesOpened;
    Opening();
  }
  // Sets Current before it raises Answered, so a listener that reads Status() already gets the new
  // value.
  void Answer(device::AppTrackingStatus status) { Answered(Current = status); }

  device::AppTrackingStatus Current = device::AppTrackingStatus::NotDetermined;
  int TimesOpened = 0;
};

struct Lifecycle final : Object, device::IEngineLifecycle {};

class AppTrackingTest : public testing::Test {
 protected:
  AppTrackingTest() {
    auto& container = _stage.Container();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService>();
    container.Instance(_lifecycle).As<device::IEngineLifecycle>();
    app::BindSlot(container, "AppTrackingServiceInstaller");
  }
  // Fetches the service when a test first needs it, which leaves time to override the prompt.
  IAppTrackingService& Service() { return _stage.Container().Get<IAppTrackingService>(); }

  // Makes Google's client answer with this id. The flag is the opposite of what is sent: isLimited
  // false gives advertising_tracking_enabled=True.
  void AddGoogle(const char* id, bool isLimited) {
    auto& java = *_stage.Platform().Java;
    java.Answer(kGoogleAds, "getAdvertisingIdInfo", java.Object(kGoogleAds));
    java.Answer(kGoogleAds, "getId", id);
    java.Answer(kGoogleAds, "isLimitAdTrackingEnabled", isLimited);
  }

  Stage _stage;
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<Lifecycle> _lifecycle = Make<Lifecycle>();
};

// Goes through the sources of the id in turn: none, the system's settings, then Google.
TEST_F(AppTrackingTest, SendsTheAdvertisingIdOfAnAndroidPhone) {
  const auto sent = [&] {
    Service().Initialise();
    std::string text;
    // The exchange empties the record, so each call of sent() returns just the payloads of its own
    // Initialise.
    for (const auto& payload : std::exchange(_analytics->Payloads, {})) {
      for (const auto& [key, value] : payload) text += key + "=" + value + ";";
    }
    return text;
  };
  auto& java = *_stage.Platform().Java;
  EXPECT_EQ(sent(), "") << "neither Google's services nor the settings";
  java.Answer("android.app.Activity", "getContentResolver", java.Object("android.content.ContentResolver"));
  java.Answer(kSecureSettings, "getString", "from settings");
  // A 1 here means that tracking is limited, hence the False in the payload below.
  java.Answer(kSecureSettings, "getInt", 1);
  EXPECT_EQ(sent(), "advertising_id=from settings;advertising_tracking_enabled=False;");
  // The settings still answer, so the next expectation shows that Google's id comes before theirs.
  AddGoogle("from google", false);
  EXPECT_EQ(sent(), "advertising_id=from google;advertising_tracking_enabled=True;");

  // The prompt bound by default asks nothing, so the request is done at once with Unknown. It
  // still sends the info once more, but records no popup events.
  const auto answer = Service().RequestAppTrackingPermission();
  ASSERT_TRUE(answer.IsDone());
  EXPECT_EQ(answer.Result(), Status::Unknown);
  EXPECT_EQ(_analytics->Payloads.size(), 1u);
  EXPECT_THAT(_analytics->Events, IsEmpty());
}

TEST_F(AppTrackingTest, AsksThePlayerOnceWhereTheSystemWantsIt) {
  const auto prompt = Make<ScriptedPrompt>();
  // Must come before the first call of Service(), as the service takes its prompt when it is
  // created.
  _stage.Container().Instance(prompt).As<IAppTrackingPrompt>().Override();
  AddGoogle("id", false);
  std::vector<Status> heard;
  Service().AppTrackingStatusUpdated += [&](Status status) { heard.push_back(status); };
  int hooks = 0;
  Service().AppTrackingRequestPreHook += [&] { ++hooks; };

  // The second request comes while the prompt is open and must join the first, not open another
  // prompt.
  const auto first = Service().RequestAppTrackingPermission();
  const auto second = Service().RequestAppTrackingPermission();
  EXPECT_FALSE(first.IsDone());
  // While the player has not answered, no advertising info goes out.
  EXPECT_THAT(_analytics->Payloads, IsEmpty());
  prompt->Answer(Status::Authorized);
  EXPECT_EQ(first.Result(), Status::Authorized);
  EXPECT_EQ(second.Result(), Status::Authorized);
  // After the answer a third request completes at once. The counts below show that it opens no
  // prompt and runs no hook.
  EXPECT_EQ(Service().RequestAppTrackingPermission().Result(), Status::Authorized);
  EXPECT_EQ(prompt->TimesOpened, 1);
  EXPECT_EQ(hooks, 1);
  EXPECT_THAT(heard, ElementsAre(Status::Authorized));
  // The authorization status joins the payload here, whereas the test without a required prompt
  // gets two parameters.
  EXPECT_THAT(_analytics->Payloads.back(),
              ElementsAre(Pair("advertising_id", "id"), Pair("advertising_tracking_enabled", "True"),
                          Pair("advertising_authorization_status", "authorized")));
  // Two waiting callers with two events each make 4, so the third request, which did not wait,
  // adds none.
  ASSERT_EQ(_analytics->Events.size(), 4u);  // two for each caller that waited
  EXPECT_EQ(_analytics->Events.front().ActionType, "idfa_popup_shown");
  EXPECT_EQ(_analytics->Events.back().ActionType, "idfa_permission_set");
  EXPECT_EQ(_analytics->Events.back().ItemType, "idfa_permission_status");
  EXPECT_EQ(_analytics->Events.back().ItemId, "authorized");
}

// The player can change the choice in the system's settings while the game is paused, so the
// service compares the status before the pause with the one after it.
TEST_F(AppTrackingTest, NoticesAChangeInTheSystemsSettings) {
  const auto prompt = Make<ScriptedPrompt>();
  _stage.Container().Instance(prompt).As<IAppTrackingPrompt>().Override();
  std::vector<Status> heard;
  Service().AppTrackingStatusUpdated += [&](Status status) { heard.push_back(status); };
  // NotDetermined equals the initial status and the second Denied repeats the first, so four
  // rounds give two notifications.
  for (const Status each : {Status::NotDetermined, Status::Denied, Status::Denied, Status::Authorized}) {
    _lifecycle->ApplicationPaused(true);
    prompt->Current = each;
    _lifecycle->ApplicationPaused(false);
  }
  EXPECT_THAT(heard, ElementsAre(Status::Denied, Status::Authorized));
}

}  // namespace
}  // namespace qs::marketing
