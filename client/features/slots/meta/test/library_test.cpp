/*
 * Checks the contracts and the client library without sending a request. The contract tests parse
 * short JSON texts and look at required members, equality and hashes. The client tests cover
 * merging, the temporary folder and the way an entry class gets its address, its HTTP client and
 * its errors.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "api/runtime/writer.h"
#include "client/features/slots/meta/library/api_client.h"
#include "client/features/slots/meta/library/contract_equality.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::slots::meta_client {
namespace {

using namespace api::meta;
using testing::HasSubstr;
using testing::ThrowsMessage;

// Satisfies the constructors that need an HTTP client. Both methods throw, so a request sent by
// mistake would not pass unnoticed.
struct IdleHttpClient final : api::IHttpClient {
  Task<> Send(std::shared_ptr<api::HttpRequest>, CancellationToken) override { throw InvalidOperationException(); }
  Task<std::shared_ptr<const void>> SendFor(api::AnswerType, std::shared_ptr<api::HttpRequest>,
                                            CancellationToken) override {
    throw InvalidOperationException();
  }
};

TEST(MetaContracts, RequireTheirMembers) {
  // The trailing zero in 1.50 must survive parsing, as the printed text below shows.
  const Json whole = Json::Parse(
      R"({"config": {"initialValue": 1.50}, "elapsedMs": 1, "pausedMs": 2, "isPaused": false, "value": 3})");
  EXPECT_THAT(api::FromJson<CounterResponseDto>(whole)->ToString(),
              testing::AllOf(testing::StartsWith("class CounterResponseDto {\n"), HasSubstr("  InitialValue: 1.50\n")));
  // Removes one member at a time from a complete response, so each failure is due to that member
  // alone.
  for (const auto& [name, value] : whole.Members()) {
    JsonObject lacking = whole.Members();
    lacking.erase(name);
    EXPECT_THROW(api::FromJson<CounterResponseDto>(lacking), JsonException) << name;
  }
  // The config has a delta but lacks the required initialValue.
  EXPECT_THROW(api::Read<CounterResponseDtoConfig>(R"({"delta": 1})"), JsonException);
  EXPECT_THAT([] { api::Read<CounterResponseDto>(R"({"config": null})"); },
              ThrowsMessage<JsonException>("config is a required property for CounterResponseDto and cannot be null"));
  // The unset optional members are left out, while initialValue and isContinuous are written with
  // their defaults.
  EXPECT_EQ(api::Write(CreateCounterDto{.UpperBound = 5}),
            R"({"upperBound":5.0,"initialValue":0.0,"isContinuous":false})");
}

TEST(MetaContracts, AreComparedAndHashedByValue) {
  // Takes the number as text, so that 1.0 and 1.00 reach the parser with different scales.
  const auto counter = [](const std::string& initialValue) {
    return *api::Read<CounterResponseDto>(R"({"elapsedMs": 1, "pausedMs": 2, "isPaused": true, "value": 3,
                                              "config": {"initialValue": )" +
                                          initialValue + "}}");
  };
  EXPECT_TRUE(Equals(counter("1.0"), counter("1.00")));
  EXPECT_EQ(HashCode(counter("1.0")), HashCode(counter("1.00")));
  EXPECT_FALSE(Equals(counter("1.0"), counter("1.01")));

  const auto health = [](const std::string& info) { return *api::Read<Check200Response>(R"({"info": )" + info + "}"); };
  const auto up = health(R"({"db": {"status": "up", "a": 1, "b": 2}})");
  // The same members in another order are equal, because a and b land in AdditionalProperties,
  // where order does not count.
  EXPECT_TRUE(Equals(up, health(R"({"db": {"b": 2, "a": 1, "status": "up"}})")));
  EXPECT_FALSE(Equals(up, health(R"({"db": {"status": "up", "a": 1, "b": 3}})")));
  // An empty map and a null one are different values.
  EXPECT_FALSE(Equals(health("{}"), health("null")));
  // No member is set, so nothing is mixed into the start value.
  EXPECT_EQ(HashCode(Check200Response()), 41u);
  EXPECT_EQ(HashCode(CreateHiveRequestDto()), 41u);
}

TEST(MetaClient, MergesConfigurationsInFavourOfTheSecond) {
  using Map = Configuration::Map;
  const auto first = std::make_shared<Configuration>(Map(), Map{{"a", "1"}, {"b", "1"}}, Map(), "https://first.test");
  first->Username = "ann";
  // This value must lose to the second configuration's default, since a timeout cannot be unset.
  first->Timeout = 5;
  const auto second = std::make_shared<Configuration>();
  // Without the reset, the default address would count as set and hide the first one's path.
  second->BasePath.reset();
  second->ApiKey["b"] = "2";

  const auto merged = Configuration::MergeConfigurations(first, second);
  EXPECT_EQ(merged->ApiKey, (Map{{"a", "1"}, {"b", "2"}}));
  EXPECT_EQ(merged->BasePath, "https://first.test");
  EXPECT_EQ(merged->Username, "ann");
  EXPECT_EQ(merged->Timeout, 100'000);
  // Compares pointers, so the merge must return the global object itself and not a copy.
  EXPECT_EQ(Configuration::MergeConfigurations(nullptr, nullptr), GlobalConfiguration::Instance());
  EXPECT_THROW(Configuration({}, {}, {}, " "), ArgumentException);
}

TEST(MetaClient, CreatesItsTemporaryFolder) {
  // Supplies the platform from which the configuration gets its file access.
  Stage stage;
  const std::string folder = stage.Platform().Folders->TemporaryCache + "/meta";
  Configuration configuration;
  configuration.SetTempFolderPath(folder);
  EXPECT_EQ(configuration.TempFolderPath(), folder + '/');
  EXPECT_TRUE(std::filesystem::is_directory(folder));
}

TEST(MetaClient, BuildsAnEntryClassFromTheGlobalConfiguration) {
  Container container;
  const auto http = std::make_shared<IdleHttpClient>();
  // Must precede Create, because the entry class takes its HTTP client from the container by
  // default argument.
  container.Instance(http).As<api::IHttpClient>();
  const auto health = container.Create<HealthApi>();
  EXPECT_EQ(health->Client->BaseUrl, "http://localhost");
  EXPECT_EQ(XPApi("https://xp.test", http).ApiClient->BaseUrl, "https://xp.test");
  // The empty path is not replaced by the global address; it reaches ApiClient and is refused
  // there.
  EXPECT_THAT([&] { XPApi("", http); }, ThrowsMessage<ArgumentException>("basePath cannot be empty"));
  // Both arguments are null, and the message shows that the configuration is checked first.
  EXPECT_THAT([] { DataHiveApi(std::shared_ptr<const Configuration>(), nullptr); },
              ThrowsMessage<ArgumentException>(HasSubstr("'configuration'")));

  api::Response response;
  // The braces must come through as plain text and not be read as placeholders of the message
  // format.
  response.TextBody = "no {such} key";
  response.StatusCode = 399;
  EXPECT_EQ(health->ExceptionFactory("Check", response), nullptr);
  response.StatusCode = 400;
  const auto failure = health->ExceptionFactory("Check", response);
  ASSERT_TRUE(As<ApiException>(failure));
  EXPECT_EQ(As<ApiException>(failure)->ErrorCode, 400);
  EXPECT_EQ(MessageOf(failure), "Error calling Check: no {such} key");
}

}  // namespace
}  // namespace qs::slots::meta_client
