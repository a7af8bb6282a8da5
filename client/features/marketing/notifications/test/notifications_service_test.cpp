/*
 * Runs QsNotificationsService against a single fake that stands in for the device, the application
 * and the backend's payload endpoint. The fixture puts this fake and a real data router into a
 * container, and the tests create the service from it. Input reaches the service through published
 * data, events raised on the fake and the fake's settable fields. Output is read back from Calls,
 * Payloads, Scheduled and Delay, and the tests clear the first two between steps that count
 * entries.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "client/core/device/engine_application.h"
#include "client/core/device/kit/time.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/engine_lifecycle.h"
#include "client/features/crm/mobile_payload_service.h"
#include "client/features/marketing/notifications/impl/qs_notifications_service.h"

namespace qs::marketing {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Phone final : public Object,
                    public INotifications,
                    public crm::IMobilePayloadService,
                    public device::IEngineApplication,
                    public kit::ITime,
                    public utils::IEngineLifecycle {
 public:
  bool Enabled() const override { return _isEnabled; }
  void SetEnabled(bool isEnabled) override { _isEnabled = isEnabled; }
  bool UseBigAsk() const override { return false; }
  void SetUseBigAsk(bool) override {}
  // The attempt is recorded whatever CanRegister answers, so refused registrations count too.
  bool Initialize() override {
    Calls.push_back("register");
    return CanRegister;
  }
  std::string RegistrationId() const override { return "token"; }
  int Badge() const override { return 0; }
  void SetBadge(int) override {}
  bool ActivateNotificationBadgeCounter() const override { return false; }
  void SetActivateNotificationBadgeCounter(bool) override {}
  void StartHandlingNotifications() override { Calls.push_back("start"); }
  int GetPermissionStatus(const std::string&) const override { return PermissionStatus; }
  void CreateNotificationChannel(const NotificationChannel& channel) override { Calls.push_back(channel.Id); }
  void SetRemoteNotificationChannel(const std::string& id) override { Calls.push_back("remote " + id); }
  // Keeps just the latest reminder. The fixed id 12 lets a test see that the service returns the
  // device's id and not one of its own.
  int ScheduleNotification(const std::string&, const NotificationData& notification, int secondsDelay) override {
    Scheduled = notification;
    Delay = secondsDelay;
    return 12;
  }
  void CancelNotification(int) override {}
  void CancelAllNotifications() override { Calls.push_back("cancel all"); }
  void HideAllNotifications() override {}
  std::string RawDeviceToken() const override { return RegistrationId(); }
  void RequestAndroidNotificationPermission() override { Calls.push_back("permission"); }

  // Flattens the payload in its own order. An empty payload still adds an empty string, so sending
  // an empty one and sending none can be told apart.
  Task<> SendMobilePayload(OrderedMap<std::string, std::string> payload, CancellationToken) override {
    std::string text;
    for (const auto& [key, value] : payload) text += key + "=" + value + ";";
    Payloads.push_back(text);
    co_return;
  }

  void OpenUrl(const std::string&) override {}
  std::string ExtractStackTrace() const override { return {}; }
  bool IsAndroid() const override { return IsOnAndroid; }
  DateTime LocalTime() const override { return Now; }
  DateTime LocalToday() const override { return Now.Date(); }

  bool IsOnAndroid = true;
  bool CanRegister = true;
  int PermissionStatus = 2;
  DateTime Now{2026, 1, 5, 21, 0, 0};
  std::vector<std::string> Calls;
  std::vector<std::string> Payloads;
  NotificationData Scheduled;
  int Delay = 0;

 private:
  bool _isEnabled = false;
};

class NotificationsServiceTest : public testing::Test {
 protected:
  NotificationsServiceTest() {
    container->Instance(phone)
        .As<INotifications, crm::IMobilePayloadService, device::IEngineApplication, kit::ITime,
            utils::IEngineLifecycle>();
    container->Bind<network::DataRouterService>().As<network::IDataRouterService>();
  }
  // The player goes out first, so that its account id is in place when the init data arrives. A
  // different id stands for a change of account.
  void PublishInitData(const char* gameAccountId = "1") {
    container->Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(
        std::make_shared<api::shared::Player>(api::shared::Player{.GameAccountId = gameAccountId}));
    container->Get<network::IDataRouterService>().Publish<api::init::IInitData>(
        std::make_shared<api::init::InitData>());
  }
  void Click(const char* type) {
    phone->INotifications::NotificationClicked(
        std::make_shared<NotificationData>(NotificationData{.PushData = {{"type", type}}}));
  }

  const std::shared_ptr<Container> container = Make<Container>();
  const std::shared_ptr<Phone> phone = Make<Phone>();
};

TEST_F(NotificationsServiceTest, PreparesThePlatform) {
  const auto service = container->Create<QsNotificationsService>();
  // Creating the service is enough for all this, as the test makes no Initialize call. Both
  // channels are created before the push one is named as the remote channel.
  EXPECT_THAT(phone->Calls, ElementsAre("permission", "DefaultLocalChannel", "DefaultPushChannel",
                                        "remote DefaultPushChannel", "cancel all"));
  phone->Calls.clear();
  // The install data sets off an attempt that the phone refuses. The first SetEnabled therefore
  // tries again and succeeds, and the second has nothing left to do, which makes two attempts in
  // all.
  phone->CanRegister = false;
  auto& dataRouter = container->Get<network::IDataRouterService>();
  dataRouter.Publish<api::init::IInstallData>(std::make_shared<api::init::InstallData>());
  phone->CanRegister = true;
  service->SetEnabled(true);
  service->SetEnabled(true);
  EXPECT_THAT(phone->Calls, ElementsAre("register", "register"));

  phone->Calls.clear();
  // Away from Android, neither the permission nor the channels are touched, but old reminders are
  // still cancelled.
  phone->IsOnAndroid = false;
  container->Create<QsNotificationsService>();
  EXPECT_THAT(phone->Calls, ElementsAre("cancel all"));
}

TEST_F(NotificationsServiceTest, TellsTheBackendFromTheFirstInitDataOn) {
  const auto service = container->Create<QsNotificationsService>();
  std::vector<std::string> heard;
  service->Registered += [&](const std::string& provider, const std::string& id) { heard.push_back(provider + id); };
  service->NotificationClicked += [&](const auto& clicked) { heard.push_back(clicked->PushData.at("type")); };
  service->Initialize();

  // All three come before any init data, so their payloads are held back. The first init data
  // releases two: the token, then the click together with the permission status. The second, for
  // the same account, sends nothing more.
  phone->INotifications::Registered("FCM", "token");
  Click("early");
  phone->OnFocus(true);
  EXPECT_THAT(phone->Payloads, IsEmpty());
  PublishInitData();
  PublishInitData();
  EXPECT_THAT(phone->Payloads, ElementsAre("push_token=token;push_native_popup_seen=false;",
                                           "type=early;notification_authorization_status=2;"));
  phone->Payloads.clear();

  // A negative status is left out of the payload, so losing and regaining the focus sends a single
  // empty one.
  phone->PermissionStatus = -1;
  phone->OnFocus(false);
  phone->OnFocus(true);
  Click("late");
  EXPECT_THAT(phone->Payloads, ElementsAre("", "type=late;"));
  EXPECT_THAT(heard, ElementsAre("FCMtoken", "early", "late"));

  phone->Payloads.clear();
  phone->PermissionStatus = 1;
  // A new account gets the token and the current status again, but not the clicks that were
  // already sent.
  PublishInitData("2");
  EXPECT_THAT(phone->Payloads,
              ElementsAre("push_token=token;push_native_popup_seen=false;", "notification_authorization_status=1;"));
}

TEST_F(NotificationsServiceTest, MovesRemindersOutOfTheNight) {
  const auto service = container->Create<QsNotificationsService>();
  const auto delayOf = [&](int hour, int seconds) {
    phone->Now = DateTime(2026, 1, 5, hour, 0, 0);
    EXPECT_EQ(service->TryScheduleNotification({.Title = "Bonus", .Text = "Come back", .SecondsDelay = seconds}), 12);
    return phone->Delay;
  };
  constexpr int kHour = 3600;
  EXPECT_EQ(delayOf(21, 2 * kHour), 2 * kHour);
  service->SetBlackoutTime(TimeSpan::FromHours(22), TimeSpan::FromHours(7));
  // From 21:00, two hours end at 23:00, inside the blackout, so the reminder waits until 07:00,
  // ten hours away. In the next two checks, one hour ends at exactly 22:00 and ten at exactly
  // 07:00, and reminders on either limit are not moved.
  EXPECT_EQ(delayOf(21, 2 * kHour), 10 * kHour);
  EXPECT_EQ(delayOf(21, 1 * kHour), 1 * kHour);
  EXPECT_EQ(delayOf(21, 10 * kHour), 10 * kHour);
  EXPECT_EQ(delayOf(1, 1 * kHour), 1 * kHour);
}

TEST_F(NotificationsServiceTest, ShowsTranslationsWhereThereAreAny) {
  const auto service = container->Create<QsNotificationsService>();
  // Without a translator the key supplies no title, and Title is empty too, so nothing is
  // scheduled.
  EXPECT_EQ(service->TryScheduleNotification({.Text = "Come back", .LocalisedTitleKey = "TITLE"}), std::nullopt);
  service->NotificationTranslator = [](const std::string& key) { return key == "TITLE" ? "Bonus!" : ""; };
  EXPECT_EQ(service->TryScheduleNotification({.Text = "Come back", .LocalisedTitleKey = "TITLE"}), 12);
  EXPECT_EQ(phone->Scheduled.Title, "Bonus!");
  EXPECT_EQ(phone->Scheduled.Text, "Come back");
}

}  // namespace
}  // namespace qs::marketing
