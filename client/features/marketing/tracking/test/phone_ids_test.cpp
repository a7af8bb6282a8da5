/*
 * Checks the Firebase wrapper and the reading of install attributes against a fake Java bridge. A
 * test first sets what the Java classes answer, then calls the C++ side and looks at the outcome
 * or at the recorded Java calls. Callbacks arrive as if from a Java thread, so their results show
 * only after the stage has made a step.
 */
#include <gmock/gmock.h>

#include "client/core/device/java_calls.h"
#include "client/features/marketing/tracking/analytics_collection_permission_provider.h"
#include "client/features/marketing/tracking/impl/firebase.h"
#include "client/features/marketing/tracking/install_referrer.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::marketing {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

const std::string kFirebase = "com.orvane.android.firebase.";

// Allows collection from the beginning. A test announces a change by raising the event, and
// IsCollectionEnabled keeps answering true.
struct Permission final : Object, IAnalyticsCollectionPermissionProvider {
  bool IsCollectionEnabled() const override { return true; }
};

class PhoneIdsTest : public testing::Test {
 protected:
  PhoneIdsTest() {
    _stage.Container().Instance(_permission).As<IAnalyticsCollectionPermissionProvider>();
    _java.Answer("android.app.Activity", "getApplicationContext", _java.Object("android.content.Context"));
    _java.AddClass(kFirebase + "FirebaseProvider");
  }
  // The availability is set before the object is created, so the answer is in place even if the
  // constructor asks for it.
  std::shared_ptr<Firebase> Create(bool isAvailable) {
    _java.Answer(kFirebase + "GoogleApiProvider", "isAvailable", isAvailable);
    return _stage.Container().Create<Firebase>();
  }
  // The result, or the failure's message.
  static std::string OutcomeOf(const Task<std::string>& task) {
    // The state is checked first, as a pending task has neither a result nor a failure to read.
    if (!task.IsDone()) return "pending";
    if (!task.IsFailed()) return task.Result();
    task.Ignore();
    return "failed: " + MessageOf(task.Failure());
  }

  Stage _stage;
  // Refers into _stage and therefore has to be declared after it, since members are initialised in
  // the order of declaration.
  FakeJavaBridge& _java = *_stage.Platform().Java;
  const std::shared_ptr<Permission> _permission = Make<Permission>();
};

// With isAvailable answering false, the app instance id is a fixed text, asking for the instance
// id fails, and deleting it does not fail.
TEST_F(PhoneIdsTest, AnswersWithoutFirebase) {
  const auto firebase = Create(false);
  EXPECT_EQ(OutcomeOf(firebase->GetAppInstanceId()), "TestAppInstranceID");
  EXPECT_THAT(OutcomeOf(firebase->GetInstanceId()), testing::StartsWith("failed"));
  EXPECT_FALSE(firebase->DeleteInstanceId().IsFailed());
  // Nothing is expected afterwards: the check is that a change of permission without Firebase
  // raises no error.
  _permission->OnPermissionChanged(false);
}

TEST_F(PhoneIdsTest, LetsFirebaseCollectWhatThePlayerAllows) {
  const auto firebase = Create(true);
  _permission->OnPermissionChanged(false);
  // The true comes from the permission found at the start, the false from the event. A superset is
  // enough, so other calls to the provider do not matter.
  EXPECT_THAT(_java.TakeCallsTo(kFirebase + "FirebaseProvider"),
              testing::IsSupersetOf({"setAnalyticsCollectionEnabled(true)", "setAnalyticsCollectionEnabled(false)"}));
}

TEST_F(PhoneIdsTest, TakesFirebasesAnswersToTheMainThread) {
  const auto firebase = Create(true);
  // The request is made while the task argument is evaluated, so it is already waiting when the
  // body raises the callback. The name forms both Java names: "InstanceId" gives
  // OnInstanceIdReceivedListener and onInstanceIdReceived.
  const auto answer = [&](const Task<std::string>& task, const char* name, const char* id, const char* error) {
    _java.CallBackFromJavaThread(kFirebase + "On" + name + "ReceivedListener", "on" + std::string(name) + "Received",
                                 id, error);
    // The callback alone must not finish the task. That happens on the main thread, in the step
    // that follows.
    EXPECT_FALSE(task.IsDone());
    _stage.Step();
    return OutcomeOf(task);
  };
  // An empty error means success. With a filled one the task fails and carries that text as its
  // message.
  EXPECT_EQ(answer(firebase->GetAppInstanceId(), "AppInstanceId", "app id", ""), "app id");
  EXPECT_EQ(answer(firebase->GetAppInstanceId(), "AppInstanceId", "", "offline"), "failed: offline");
  EXPECT_EQ(answer(firebase->GetInstanceId(), "InstanceId", "id", ""), "id");

  const auto deletion = firebase->DeleteInstanceId();
  // This callback has no id, so its one argument is the error.
  _java.CallBackFromJavaThread(kFirebase + "OnInstanceIdDeletedListener", "onInstanceIdDeleted", "busy");
  _stage.Step();
  ASSERT_TRUE(deletion.IsFailed());
  EXPECT_EQ(MessageOf(deletion.Failure()), "busy");
  deletion.Ignore();
}

TEST_F(PhoneIdsTest, ReadsWhatMetaKnowsOfTheInstallation) {
  constexpr const char* kReferrer = "com.orvane.android.MetaInstallReferrer";
  constexpr const char* kAttributes = "com.orvane.android.InstallAttributes";
  // A null Java object stands for no attributes and has to give an empty map.
  _java.Answer(kReferrer, "getInstallAttributes", JavaObject());
  EXPECT_THAT(GetInstallAttributes("app"), IsEmpty());

  _java.Answer(kReferrer, "getInstallAttributes", _java.Object(kAttributes));
  // The value does not fit into 32 bits, so the type is spelled out.
  _java.Answer(kAttributes, "getTimestamp", std::int64_t{1'800'000'000'000});
  // A null referrer leaves its entry out altogether. The two remaining pairs are expected with the
  // timestamp first.
  _java.Answer(kAttributes, "getInstallReferrer", nullptr);
  _java.Answer(kAttributes, "getClickThrough", 1);
  EXPECT_THAT(GetInstallAttributes("app"), ElementsAre(Pair("timestamp", "1800000000000"), Pair("isCT", "1")));
  _java.Answer(kAttributes, "getInstallReferrer", "winter");
  EXPECT_EQ(GetInstallAttributes("app").at("installReferrer"), "winter");
}

}  // namespace
}  // namespace qs::marketing
