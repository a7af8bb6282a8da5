/*
 * Checks the phone's notifications from both sides: what the player is asked or taps, and what the
 * client reports to the backend or opens. Taps go through the phone's TapPush, also before the
 * client has started, and questions are answered while the application is paused. When a test
 * ends, the fixture searches the whole log for the push token.
 */
#include "client/features/bonuses/bonus_service.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/test_clock.h"
#include "sandbox/phone/phone_notifications.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;

class NotificationsJourney : public Journey {
 protected:
  // Runs after every test, also a failed one, while the stage of the base class still exists. A
  // message that contains the push token fails the test.
  ~NotificationsJourney() override {
    for (const LogMessage& each : _stage.Platform().Log->Messages()) {
      EXPECT_EQ(each.Text.find(PhoneNotifications::kPushToken), std::string::npos) << each.Text;
    }
  }

  // The player sees the phone's question after so many seconds.
  void Answer(const std::string& words, std::size_t index, int seconds = 0) {
    _stage.Engine().Pause(true);
    _stage.Clock().Advance(TimeSpan::FromSeconds(seconds));
    ASSERT_TRUE(GetPhone().Notifications->IsAsked());
    // Checks the words before answering, so that an answer cannot go to another question that
    // happens to be open.
    EXPECT_THAT(GetPhone().Notifications->Question(), testing::HasSubstr(words));
    GetPhone().Notifications->Answer(index);
    _stage.Engine().Pause(false);
    _stage.Wait(1);
  }
};

TEST_F(NotificationsJourney, RemindsOfTheNextBonus) {
  StartToLobby();
  EXPECT_EQ(CountPayloads(PhoneNotifications::kPushToken), 1u);
  EXPECT_EQ(CountPayloads("[notification_authorization_status]=5"), 1u);
  Answer("Allow Quellstar", 0);
  EXPECT_EQ(CountPayloads("[notification_authorization_status]=2"), 1u);

  Await(_stage.Get<bonuses::IBonusService>().CollectBonuses({"time_bonus"}));
  EXPECT_FALSE(GetPhone().Notifications->IsAsked());
  // One second more than 15 minutes pass, and the first reminder is put aside with the other
  // choice. The second is then waiting without further time, and opening it gives the single
  // openApp report.
  Answer("A bonus game is ready", 1, 901);
  Answer("Your bonus is ready", 0);
  EXPECT_EQ(CountPayloads("[type]=openApp"), 1u);
}

TEST_F(NotificationsJourney, LeadsFromAMessageToItsPage) {
  const auto tap = [this](const char* action) {
    GetPhone().Notifications->TapPush(PhoneNotifications::ReadAction(action));
  };
  // Tapped before the client runs, so the address has to be kept until the start.
  tap("openUrl=https://news.test/1");
  StartToLobby();
  FailOnce("POST /mobile_payload");
  tap("openUrl=https://news.test/2");
  tap("openUrl=news");
  _stage.Wait(1);
  // The target "news" is no web address and must not reach the phone's browser, yet it is reported
  // like the other two. One failing report does not reduce the count of three.
  EXPECT_THAT(_stage.Platform().Device->OpenedUrls, ElementsAre("https://news.test/1", "https://news.test/2"));
  EXPECT_EQ(CountPayloads("[type]=openUrl"), 3u);
}

TEST_F(NotificationsJourney, ShowsThePageOfAMessageInsideTheClient) {
  const auto tap = [this](const std::string& address) {
    GetPhone().Notifications->TapPush(PhoneNotifications::ReadAction("openURLWebview=" + address));
  };
  const auto read = [this](const std::string& address) {
    WaitForWords(address);
    Tap("WebViewNavigationCloseView/Close");
    // Waits for the lobby as well, so a page left open underneath would be noticed.
    _stage.WaitUntil([&] { return IsInLobby() && !_stage.Shows(address); });
  };
  tap("https://news.test/1");  // opens the client
  Start();
  read("https://news.test/1");
  // Names under .invalid never resolve, so this page cannot load, but the player must still be
  // able to close it.
  tap("https://news.invalid/2");
  read("https://news.invalid/2");

  for (const std::string address : {"https://news.test/3", "https://news.test/4"}) {
    // The second message arrives while the first page is open and has to show its own page.
    tap(address);
    WaitForWords(address);
  }
  _stage.Restart();  // as after a long absence
  tap("https://news.test/5");
  read("https://news.test/5");
}

}  // namespace
}  // namespace qs::sandbox
