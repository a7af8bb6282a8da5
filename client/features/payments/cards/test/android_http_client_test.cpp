/*
 * Checks against a fake Java bridge that the HTTP client judges a request by the error text from
 * Java and not by the status code.
 */
#include "client/features/payments/cards/android_http_client.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/main_thread.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::payments {
namespace {

TEST(AndroidHttpClient, FailsOnlyWithAnErrorOfTheJavaClient) {
  FakePlatform platform;
  platform.Java->AddClass("com.orvane.android.httpclient.HttpClient");
  AndroidHttpClient client;
  const auto send = [&](const char* code, const char* body, const std::optional<std::string>& error) {
    const auto answer = client.MakeRequest("https://host", "/path", {{"b", "1"}, {"a", "2"}}, {}, "POST", "{}");
    platform.Java->CallBackFromJavaThread("com.orvane.android.httpclient.HttpClientRequestCallback",
                                          "onResponseReceived", code, body, error);
    // The answer came from a Java thread, so the task must stay open until the main thread runs
    // its queue.
    EXPECT_FALSE(answer.IsDone());
    MainThread::Drain();
    return answer;
  };
  // Code 500 with an empty error still gives the body, 200 with an error text fails, and an absent
  // error fails with an empty message.
  EXPECT_EQ(send("500", "body", "").Result(), "body");
  EXPECT_EQ(MessageOf(send("200", "body", "no route").Failure()), "no route");
  EXPECT_EQ(MessageOf(send("200", "body", std::nullopt).Failure()), "");
  // The keys keep the order they were given in, and the media type left out above arrives as
  // application/json.
  EXPECT_THAT(platform.Java->Calls(),
              testing::Contains("com.orvane.android.httpclient.HttpClient.makeRequest("
                                "com.orvane.android.httpclient.HttpClientRequestCallback, \"https://host\", \"/path\", "
                                "\"{\"b\":\"1\",\"a\":\"2\"}\", \"{}\", \"POST\", \"{}\", \"application/json\")"));
}

}  // namespace
}  // namespace qs::payments
