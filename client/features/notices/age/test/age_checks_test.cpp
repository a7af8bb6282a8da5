/*
 * Tests the age check from its parsers up to the whole command. The first three tests feed texts
 * and parameters straight to the parsing functions. The last one starts a client for each row of a
 * table, with fakes in place of the Java classes, the backend, analytics and monitoring, runs
 * VerifyAgeCommand and compares its verdict, the logged stages and the last message to monitoring.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "client/features/notices/age/impl/verify_age_command.h"
#include "client/features/notices/age/ui/age_gate_popup.h"
#include "engine/native/scene_message.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::notices {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

TEST(AgeSignal, IsReadAsTheStoreWritesIt) {
  // Names of members and values match in any case, and the unknown member New is passed over.
  const AgeSignalResult minor = AgeSignalResult::Parse(
      R"({"status": "supervised", "AGELOWER": 13, "AgeUpper": 17, "New": {}, "ErrorCode": "NetworkError"})");
  EXPECT_EQ(minor.ToString(),
            "class AgeSignalResult {\n  Status: Supervised\n  VerificationMethod: None\n  ErrorCode: NetworkError\n"
            "  AgeLower: 13\n  AgeUpper: 17\n  Retryable: False\n}\n");

  // Status is absent and stays Verified; the unknown number 77 is accepted, and null leaves
  // AgeUpper empty.
  const AgeSignalResult adult =
      AgeSignalResult::Parse(R"({"VerificationMethod": 77, "AgeLower": 18, "AgeUpper": null})");
  EXPECT_EQ(adult.Status, AgeSignalStatus::Verified) << "a method that is new to the client changes nothing";
  EXPECT_EQ(adult.AgeUpper, std::nullopt);

  // Broken JSON, JSON that is no object, an unknown name and a text for an age must all throw.
  for (const char* each : {"", "[]", "7", R"({"Status": "Fine"})", R"({"AgeLower": "old"})"}) {
    EXPECT_THROW(AgeSignalResult::Parse(each), Exception) << each;
  }
}

TEST(CallbackLink, IsReadLikeAnAddress) {
  EXPECT_THAT(ParseQuery("quellstar://callbackurl?result=PASS&verificationId=123"),
              ElementsAre(Pair("result", "PASS"), Pair("verificationId", "123")));
  // The second a replaces the first, and its pair is split at the first equals sign alone, so the
  // later one stays in the value. c and =d are dropped, and the fragment is no part of the query.
  EXPECT_THAT(ParseQuery("a://b??a=1&a=%20+=&&b=&c&=d#e=f"), ElementsAre(Pair("a", " +="), Pair("b", "")));
  for (const char* each : {"", " ", "a://b", "a://b?", "callbackurl?a=1", "a://b#c?d=e"}) {
    EXPECT_THAT(ParseQuery(each), IsEmpty()) << each;
  }
}

TEST(AgeRanges, AreTheTextParametersWithANumber) {
  const auto range = [](const char* name, const char* label) {
    const auto parameter = std::make_shared<api::init::StringAbTestParameter>();
    parameter->Name = name;
    parameter->Value = label;
    return parameter;
  };
  // Two of the six survive. One is no text parameter, two have no number at the end, and
  // 3000000000 is beyond a 32-bit int, whose maximum is 2147483647.
  const auto ranges = ToAgeRangeSelections({range("age_range_17", "Under 18"), range("30", "Under 31"),
                                            std::make_shared<api::init::IntAbTestParameter>(), range("range_", ""),
                                            range("range_3000000000", ""), range("range_old", "")});
  ASSERT_EQ(ranges.size(), 2u);
  EXPECT_EQ(ranges[0].Label, "Under 18");
  EXPECT_EQ(ranges[0].Value, 17);
  EXPECT_EQ(ranges[1].Value, 30);
  EXPECT_THAT(ToAgeRangeSelections({}), IsEmpty());
}

// Used as a check's Store, it leaves the feature flag out, so the check starts with the vendor.
constexpr const char* kNoStore = "";

// One row of the table. The defaults describe a vendor's page that ends with PASS, so a row names
// just what differs.
struct Check {
  std::string Store;  // its answer
  std::string Verdict;
  std::vector<std::string> Stages;
  std::string PluginMethod = "OnWebAuthComplete";  // with which the browser's Java class answers
  std::string PluginText = "quellstar://callbackurl?result=PASS";
  std::string Message;  // the last one that monitoring gets
};

// The whole client, whose events "age_assurance_..." are recorded with their results.
class AgeCheckStage : public app::ClientStage {
 public:
  explicit AgeCheckStage(const Check& check) {
    auto& java = *Platform().Java;
    // Answers inside the Java call itself, so the result is there before GetUserAge returns its
    // task. The object's name must be the one that AgeGate creates.
    java.On("com.orvane.vantor.age_gate.StoreAgePlugin", "askUserAge", [text = check.Store](const JavaArguments&) {
      SendSceneMessage("StoreAgeBridge", "OnAgeRequestCompleted", text);
      return JavaValue();
    });
    java.On("com.orvane.uniauthview.UniAuthPlugin", "openCustomTab", [check](const JavaArguments&) {
      SendSceneMessage("UniAuthView", check.PluginMethod, check.PluginText);
      return JavaValue();
    });
    Backend().Answer("POST /api/get_age_assurance_url", {.Body = R"({"url": "https://vendor.test"})"});
    // This flag makes Execute ask the store first.
    if (check.Store != kNoStore) {
      Settings["feature_flags"] = JsonArray{JsonObject{{"name", "platform_validation"}, {"value", "enabled"}}};
    }
    // The recorders must replace the real services before StartToLobby starts the client that uses
    // them.
    Container().Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>().Override();
    Container().Instance(_monitoring).As<monitoring::INewRelicFunnelService>().Override();
    StartToLobby();
  }

  // The verdict, or the failure's type.
  std::string Verdict() {
    const auto verdict = Get<VerifyAgeCommand>().Execute();
    WaitUntil([&] { return verdict.IsDone(); });
    verdict.Ignore();
    return verdict.IsFailed() ? TypeNameOf(verdict.Failure()) : verdict.Result();
  }
  std::vector<std::string> Stages() const {
    std::vector<std::string> stages;
    for (const auto& each : _analytics->Events) {
      constexpr std::string_view kPrefix = "age_assurance_";
      if (!each.ActionType.starts_with(kPrefix)) continue;
      // An event "age_assurance_get_url_end" with the item "success" becomes "get_url_end
      // success".
      stages.push_back(each.ActionType.substr(kPrefix.size()) + (each.ItemId ? " " + *each.ItemId : ""));
    }
    return stages;
  }
  std::string LastMessage() const {
    std::string message;
    for (const auto& each : _monitoring->Events) {
      const auto found = each.Payload.find("lf_message");
      // Events without this member leave the earlier message standing, so a store's failure is
      // still seen after the vendor's success.
      if (found != each.Payload.end()) message = found->second.As<std::string>();
    }
    return message;
  }

 private:
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<monitoring::RecordingFunnelService> _monitoring = Make<monitoring::RecordingFunnelService>();
};

TEST(AgeCheck, TellsTheVerdictAndItsStages) {
  const std::vector<std::string> store{"platform_flow_start", "platform_flow_end success"};
  // After an opened page the end of the vendor's flow is logged for the result PASS alone, so a
  // page can come back well and still lack it.
  const auto vendor = [](const std::string& view, bool isPassed) {
    std::vector<std::string> stages{"vendor_flow_start", "get_url_start", "get_url_end success", "vendor_view_start",
                                    "vendor_view_end " + view};
    if (isPassed) stages.push_back("vendor_flow_end");
    return stages;
  };
  auto both = vendor("success", true);
  both.insert(both.begin(), {"platform_flow_start", "platform_flow_end fail"});

  // Status 0 is Verified, but without an age it gives no adult; status 1 is Supervised, where 20
  // doesn't help. Status 3 and the unknown name fail the store's check and go on to the vendor,
  // where the verdict is empty.
  const Check checks[] = {
      {R"({"AgeLower": 18})", "verified", store},
      {R"({"AgeLower": 17})", "notVerified", store},
      {R"({"Status": 0})", "notVerified", store},
      {R"({"Status": 1, "AgeLower": 20})", "notVerified", store},
      {.Store = R"({"Status": 3})",
       .Stages = both,
       .Message = "AgeGateVerificationException: ErrorCode: NoError, Message: UserDeclined"},
      {.Store = R"({"Status": "Unheard of", "AgeLower": 13})",  // nobody is told the age
       .Stages = both,
       .Message = "AgeGateException: ErrorCode: DeserializationError, Message: GenericError"},
      {.Stages = vendor("success", true)},
      {.Stages = vendor("success", false), .PluginText = "quellstar://callbackurl?result=pass"},
      {.Verdict = "AgeGateVerificationException", .Stages = vendor("success", false), .PluginText = ""},
      {.Verdict = "UniAuthViewException",
       .Stages = vendor("fail", false),
       .PluginMethod = "OnWebAuthError",
       .PluginText = "no browser",
       .Message = "UniAuthViewException: Failed to open no browser"},
  };
  for (const Check& each : checks) {
    SCOPED_TRACE(each.Store + each.PluginText);
    // A fresh client for each row, so that events and flags of one do not reach the next.
    AgeCheckStage stage(each);
    EXPECT_EQ(stage.Verdict(), each.Verdict);
    EXPECT_EQ(stage.Stages(), each.Stages);
    EXPECT_EQ(stage.LastMessage(), each.Message);
  }
}

}  // namespace
}  // namespace qs::notices
