/*
 * Feeds JSON texts to the readers for notifications and push registrations and compares the
 * results. ReadPushData flattens the parsed pairs into one string, so each row checks their order
 * and content together. The other two tests show where the readers fall back to defaults and where
 * they throw.
 */
#include "client/features/marketing/notifications/impl/notification_texts.h"

#include <gmock/gmock.h>

#include "base/json.h"

namespace qs::marketing {
namespace {

std::string ReadPushData(const std::string& userData) {
  // userData goes in as raw JSON, so it can be an object or a bare string. The wrapper itself is
  // an object, and so the result is not the nullptr that an array gives.
  const auto notification = ReadNotification(R"({"user_data": )" + userData + "}");
  std::string text;
  for (const auto& [key, value] : notification->PushData) text += key + "=" + value + ";";
  return text;
}

TEST(NotificationTexts, TellWhatAClickShouldDo) {
  const struct {
    const char* UserData;
    const char* PushData;
  } kCases[] = {
      {R"({"a": "1"})", "a=1;type=openApp;"},
      {R"({"a": 1.50, "b": true, "c": [1], "d": null})", "a=1.50;b=true;type=openApp;"},
      {R"({"a": "1", "defaultAction": {"type": "openUrl", "data": "u"}})", "a=1;type=openUrl;data=u;"},
      {R"({"type": "x", "defaultAction": {"type": "openApp", "data": {}}})", "type=openApp;"},
      {R"({"defaultAction": "text"})", "defaultAction=text;"},
      {R"({"defaultAction": {"type": "action://web?external_url=x&type=y"}})", "type=openURLWebview;external_url=x;"},
      {R"({"a": "1", "defaultAction": {"type": "action://x?a=2&b=%20?c=d&=e&f&g=&h"}})",
       "a=1;type=openURLWebview;b=%20?c=d;f&g=;"},
      {R"({"defaultAction": {"type": "action://x?a=1", "a": "2"}})", "type=openURLWebview;a=2;"},
      {R"("text")", ""},
  };
  for (const auto& each : kCases) EXPECT_EQ(ReadPushData(each.UserData), each.PushData) << each.UserData;
}

TEST(NotificationTexts, MayLackAnyMember) {
  const auto full = ReadNotification(R"({"id": 5, "title": "Hi", "text": 7, "notification_profile": "p"})");
  EXPECT_EQ(full->Id, 5);
  EXPECT_EQ(full->Title + full->Text + full->Profile, "Hi7p");
  const auto empty = ReadNotification("{}");
  EXPECT_EQ(empty->Id, -1);
  EXPECT_EQ(empty->Title + empty->Text + empty->Profile, "");
  EXPECT_EQ(ReadNotification("[]"), nullptr);
  for (const char* each : {"{", R"({"id": "5"})", R"({"title": {}})", R"({"text": []})"}) {
    EXPECT_THROW(ReadNotification(each), JsonException) << each;
  }
}

TEST(NotificationTexts, NameTheProviderAndItsToken) {
  const auto read = [](const char* json) {
    const PushRegistration registration = ReadRegistration(json);
    return std::pair(registration.Provider, registration.Id);
  };
  EXPECT_EQ(read(R"({"provider": 2, "registration_id": "t"})"), std::pair(PushProvider::ADM, std::string("t")));
  // One missing or mistyped member discards both, so a valid token without a provider still reads
  // as FCM with an empty id.
  for (const char* each : {R"({"registration_id": "t"})", R"({"provider": "2", "registration_id": "t"})",
                           R"({"provider": 2, "registration_id": 7})"}) {
    EXPECT_EQ(read(each), std::pair(PushProvider::FCM, std::string())) << each;
  }
  EXPECT_THROW(ReadRegistration("token"), JsonException);
}

}  // namespace
}  // namespace qs::marketing
