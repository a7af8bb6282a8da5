/*
 * Runs AndroidNotifications against a fake Java bridge and checks both directions: the exact calls
 * it makes to Java, and what it does with callbacks. Callbacks come from another thread, so a test
 * calls Step on the stage before it expects their effect. The fixture's listeners record the
 * clicked ids and the last registration.
 */
#include "client/features/marketing/notifications/impl/android_notifications.h"

#include <gmock/gmock.h>

#include "base/log/logger.h"
#include "client/features/marketing/notifications/testing/notifications_api.h"
#include "engine/native/scene_message.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::marketing {
namespace {

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// The Java interface through which the fake bridge calls back. Its name is also the last argument
// of the expected "initialize" calls.
constexpr const char* kCallback = "com.orvane.android.INativeCallback";

class AndroidNotificationsTest : public testing::Test {
 protected:
  // The Java classes and the settings must be in place before a test calls Start. A test that
  // needs other settings ships them again first.
  AndroidNotificationsTest() {
    AddNotifications(Java());
    ShipNotificationSettings(R"({"RegisterForGoogleNotifications": true})");
  }
  // Makes a new object on the same stage. A second call in one test therefore acts as a restart of
  // the client, with the stored preferences still there.
  std::shared_ptr<AndroidNotifications> Start() {
    const auto notifications = Make<AndroidNotifications>();
    notifications->NotificationClicked += [this](const auto& clicked) { _clicked.push_back(clicked->Id); };
    notifications->Registered += [this](const auto& provider, const auto& id) { _registered = provider + ' ' + id; };
    return notifications;
  }
  FakeJavaBridge& Java() { return *_stage.Platform().Java; }
  // Takes the calls out of the record, so a check sees only those made since the last one.
  std::vector<std::string> Calls() { return Java().TakeCallsTo(kNotificationsApi); }

  Stage _stage;
  std::vector<int> _clicked;
  std::string _registered;
};

TEST_F(AndroidNotificationsTest, RegistersAtEachStartOnceItHasDoneSo) {
  // The first three arguments come from the settings: 10000 and true are their defaults, and 0 is
  // the first visibility level.
  const std::string initialize = std::string("initialize(10000, 0, true, ") + kCallback + ")";
  {
    const auto first = Start();
    EXPECT_THAT(Calls(), IsEmpty());
    // Nothing is tried while notifications are disabled, which the result false tells the service.
    EXPECT_FALSE(first->Initialize());
    first->SetEnabled(true);
    EXPECT_TRUE(first->Initialize());
    EXPECT_THAT(Calls(), ElementsAre(initialize, "registerForNotifications()"));
  }
  const LogLines log;
  // Nobody enables or initializes this second object. It finds the stored choice and registers by
  // itself.
  const auto next = Start();
  EXPECT_TRUE(next->Enabled());
  EXPECT_THAT(Calls(), ElementsAre(initialize, "registerForNotifications()"));
  Java().CallBackFromJavaThread(kCallback, "didRegisterForRemoteNotifications",
                                R"({"provider": 1, "registration_id": "TOP-SECRET"})");
  EXPECT_EQ(_registered, "") << "Java calls on another thread";
  _stage.Step();
  EXPECT_EQ(_registered, "FCM TOP-SECRET");
  EXPECT_EQ(next->RegistrationId(), "TOP-SECRET");
  // The token must reach the listener and RegistrationId, but not the log, which has been captured
  // since before the restart.
  EXPECT_THAT(log(), Not(Contains(HasSubstr("TOP-SECRET"))));
}

TEST_F(AndroidNotificationsTest, RegistersOnlyIfTheBuildWantsIt) {
  // RegisterForGoogleNotifications is left out, so it is off. The other values differ from their
  // defaults to show that they reach Java.
  ShipNotificationSettings(R"({"EnableOnStart": true, "InitialPushNotificationId": 7, "NotificationVisiblityLevel": 1,
                  "RestoreNotificationsOnRebootByDefault": false})");
  const auto notifications = Start();
  EXPECT_TRUE(notifications->Enabled());
  EXPECT_FALSE(notifications->Initialize());
  // Accepts any number of "initialize" calls, but a single "registerForNotifications" would fail
  // it.
  EXPECT_THAT(Calls(), Each(std::string("initialize(7, 1, false, ") + kCallback + ")"));
  // Enabling by the build's setting is not stored as if it had been chosen at run time.
  EXPECT_FALSE(_stage.Platform().Preferences->Has("NOTIFICATIONS_ENABLED"));
}

TEST_F(AndroidNotificationsTest, SurvivesWhatJavaThrows) {
  const auto notifications = Start();
  notifications->SetEnabled(true);
  // From here on the named Java method throws whenever it is called, and the failures add up
  // through the test.
  const auto failAt = [&](const char* method) {
    Java().On(kNotificationsApi, method, [method](const auto&) -> JavaValue { throw JavaException("Broken", method); });
  };
  const LogLines errors(LogLevel::Error);
  failAt("registerForNotifications");
  // A failed registration still counts as tried, whereas a failed "initialize" below does not.
  EXPECT_TRUE(notifications->Initialize());
  failAt("initialize");
  EXPECT_FALSE(notifications->Initialize());
  // With nothing stored, the next start does not try again by itself.
  EXPECT_FALSE(_stage.Platform().Preferences->Has("NOTIFICATIONS_ENABLED"));
  for (const char* each : {"createNotificationChannel", "setRemoteNotificationChannel", "cancelLocalNotification",
                           "cancelAllLocalNotifications", "scheduleLocalNotification", "hasPermission",
                           "isNotificationPermissionSupported"}) {
    failAt(each);
  }
  notifications->CreateNotificationChannel({});
  notifications->SetRemoteNotificationChannel("");
  notifications->CancelNotification(1);
  notifications->CancelAllNotifications();
  notifications->RequestAndroidNotificationPermission();
  // If Java cannot tell, the status is unknown, and the service then leaves it out of its payload.
  EXPECT_EQ(notifications->GetPermissionStatus({}), INotifications::kNoPermissionStatus);
  EXPECT_EQ(notifications->ScheduleNotification("", {}, 1), 0);
  EXPECT_EQ(notifications->ScheduleNotification("", {}, 1), 1) << "the failed one has used its id";

  for (const char* each : {"didReceiveRemoteNotification", "didRegisterForRemoteNotifications"}) {
    // The text is broken JSON, for which the readers throw JsonException. It must not escape from
    // the callback or count as an error.
    Java().CallBackFromJavaThread(kCallback, each, "{");
  }
  Java().CallBackFromJavaThread(kCallback, "didFailToRegisterForRemoteNotifications", "no service");
  _stage.Step();
  EXPECT_THAT(errors(), IsEmpty()) << "each would open a popup that restarts the client, at every start";
  EXPECT_EQ(_registered, "");
}

TEST_F(AndroidNotificationsTest, KeepsClicksUntilTheClientIsReady) {
  const auto notifications = Start();
  notifications->SetEnabled(true);
  notifications->Initialize();
  // Clicks come by two ways, the callback for push messages and the scene message for local ones.
  // Both must enter the same queue, in order.
  Java().CallBackFromJavaThread(kCallback, "didReceiveRemoteNotification", R"({"id": 1})");
  SendSceneMessage("NotificationsBridge", "didReceiveLocalNotification", R"({"id": 2})");
  // A callback without a text must add no click, so the queue holds just 1 and 2.
  Java().CallBackFromJavaThread(kCallback, "didReceiveRemoteNotification", nullptr);
  _stage.Step();
  EXPECT_THAT(_clicked, IsEmpty());
  notifications->StartHandlingNotifications();
  // The queue is emptied within StartHandlingNotifications itself, with no Step between.
  EXPECT_THAT(_clicked, ElementsAre(1, 2));
  SendSceneMessage("NotificationsBridge", "didReceiveLocalNotification", R"({"id": 3})");
  _stage.Step();
  EXPECT_THAT(_clicked, ElementsAre(1, 2, 3));
}

TEST_F(AndroidNotificationsTest, SchedulesRemindersWithTheirData) {
  const auto notifications = Start();
  const NotificationData reminder{
      .Title = "Bonus", .Text = "Come back", .PushData = {{"ref", "7"}, {"ca", "8"}}, .Profile = "loud"};
  // While disabled the result is -1 and Java is not touched, not even to build the data. No id is
  // used up either, as the first real one below is 0.
  EXPECT_EQ(notifications->ScheduleNotification("local", reminder, 60), -1);
  EXPECT_THAT(Java().TakeCalls(), IsEmpty());
  notifications->SetEnabled(true);
  EXPECT_EQ(notifications->ScheduleNotification("local", reminder, 60), 0);
  // The map is filled before the notification that holds it is built. The entries keep the order
  // of PushData, "ref" before "ca", not that of the alphabet.
  EXPECT_THAT(
      Java().TakeCalls(),
      ElementsAre("new java.util.HashMap()", R"(java.util.HashMap.put("ref", "7"))",
                  R"(java.util.HashMap.put("ca", "8"))",
                  R"(new com.orvane.android.NotificationData(0, "Bonus", "Come back", java.util.HashMap, "loud"))",
                  R"(com.orvane.android.NotificationsApi.scheduleLocalNotification(60, "local", )"
                  "com.orvane.android.NotificationData, true)"));
  EXPECT_EQ(notifications->ScheduleNotification("local", reminder, 60), 1);
  // References to the Java map and notification must be released after the call, or they would
  // pile up with each reminder.
  EXPECT_EQ(Java().LiveHandles(), 0);
}

TEST_F(AndroidNotificationsTest, KnowsWhatThePlayerAllows) {
  const auto notifications = Start();
  // With the permission, the application's switch decides first: off gives 1 for both, and only if
  // it is on does a closed channel give 6 instead of 2. Without the permission the switches do not
  // matter: 1 if a rationale may be shown, otherwise 5.
  const struct {
    bool HasPermission, MayExplain, IsOn, IsChannelOn;
    int Status, StatusOfChannel;
  } kCases[] = {
      {true, false, true, true, 2, 2}, {true, false, true, false, 2, 6}, {true, false, false, true, 1, 1},
      {false, true, true, true, 1, 1}, {false, false, true, true, 5, 5},
  };
  for (const auto& each : kCases) {
    Java().Answer(kNotificationsApi, "hasPermission", each.HasPermission);
    Java().Answer(kNotificationsApi, "shouldShowRationale", each.MayExplain);
    Java().On(kNotificationsApi, "isNotificationEnabled", [each](const JavaArguments& arguments) {
      // Java gets null in place of the channel id when the question is about the whole
      // application.
      return JavaValue(arguments.at(1).IsNull() ? each.IsOn : each.IsChannelOn);
    });
    EXPECT_EQ(notifications->GetPermissionStatus({}), each.Status);
    EXPECT_EQ(notifications->GetPermissionStatus("local"), each.StatusOfChannel);
  }

  // Drops the calls made by the loop. The first request below finds the permission unsupported and
  // asks nothing, so exactly one dialog request may remain, that of the second.
  Java().TakeCalls();
  notifications->RequestAndroidNotificationPermission();
  Java().Answer(kNotificationsApi, "isNotificationPermissionSupported", true);
  notifications->RequestAndroidNotificationPermission();
  EXPECT_THAT(Java().TakeCallsTo("android.app.Activity"),
              ElementsAre(R"(requestPermissions(["android.permission.POST_NOTIFICATIONS"], 1))"));
}

}  // namespace
}  // namespace qs::marketing
