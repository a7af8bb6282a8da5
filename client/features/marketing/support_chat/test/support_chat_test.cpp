/*
 * Runs the support chat from the container down to a fake Java bridge and checks which SDK calls
 * come out, and in what order. Most tests publish a configuration through the data router, as the
 * backend's data would arrive, and some call the service or the SDK wrapper directly. The fixture
 * collects the service's state changes in one list. Calls() empties the bridge's record, so each
 * expectation covers only what has happened since the previous one.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/marketing/intercom_service.h"
#include "client/features/marketing/support_chat/impl/intercom.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::marketing {
namespace {

using api::init::IntercomIoConfiguration;
using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

constexpr const char* kIntercom = "com.orvane.intercom.Intercom";
constexpr const char* kCountListener = "io.intercom.android.sdk.UnreadConversationCountListener";

class SupportChatTest : public testing::Test {
 protected:
  // The listener is attached after the composition has started, so states holds only the changes
  // that a test itself brings about.
  SupportChatTest() {
    java.Answer(kIntercom, "getUnreadConversationCount", 3);
    java.Answer("java.util.HashMap", "put", nullptr);
    auto& container = stage.Container();
    container.Instance(user).As<account::IUserService>();
    user->GameId = "game account";
    for (const char* slot : {"DataRouterService", "IntercomUser", "IntercomService", "IntercomConfigurator"}) {
      app::BindSlot(container, slot);
    }
    Composition::Initialize(container);
    Chat().ServiceStatusChanged += [this](ServiceState state) { states.push_back(state); };
  }

  IIntercomService& Chat() { return stage.Container().Get<IIntercomService>(); }
  Intercom& Sdk() { return stage.Container().Get<Intercom>(); }
  // Taking the calls also removes them. A test that ignores the result does so to drop what came
  // before.
  std::vector<std::string> Calls() { return java.TakeCallsTo(kIntercom); }
  void Configure(const char* userId) {
    stage.Container().Get<network::IDataRouterService>().Publish<api::init::IIntercomIoConfiguration>(
        std::make_shared<IntercomIoConfiguration>(
            IntercomIoConfiguration{.AppId = "app", .UserId = userId, .ApiKey = "key"}));
  }

  Stage stage;
  FakeJavaBridge& java = *stage.Platform().Java;
  const std::shared_ptr<account::FakeUserService> user = Make<account::FakeUserService>();
  std::vector<ServiceState> states;
};

// The first configuration starts the SDK, adds the listener and then registers the user. The
// second one, for the same user, repeats only the registration, which begins with a logout. The
// count of 3 is the answer that the fixture gave to the bridge.
TEST_F(SupportChatTest, SignsInWhomTheBackendNames) {
  Configure("u1");
  const std::string start[] = {"initialise(\"key\", \"app\")",
                               std::string("addUnreadConversationCountListener(") + kCountListener + ")"};
  const std::string registration[] = {"logout()", R"(registerIdentifiedUser("u1", "", null))", "hideLauncher()",
                                      "hideInAppMessages()"};
  std::vector<std::string> both(std::begin(start), std::end(start));
  both.insert(both.end(), std::begin(registration), std::end(registration));
  EXPECT_THAT(Calls(), ElementsAreArray(both));
  EXPECT_THAT(states, ElementsAre(ServiceState::NotReady, ServiceState::Ready));

  Configure("u1");
  EXPECT_THAT(Calls(), ElementsAreArray(registration)) << "the SDK starts only once";
  EXPECT_TRUE(Chat().IsEnabled());
  EXPECT_EQ(Chat().GetUnreadConversationCount(), 3);
  Chat().PresentMessenger();
  EXPECT_THAT(Calls(), ElementsAre("getUnreadConversationCount()", "presentMessenger()"));
}

// An id of blanks counts as no user and does not reach the SDK. From a signed-in state, an empty
// id and a reset of the composition must each lead to a single logout and the state NotReady.
TEST_F(SupportChatTest, IsDisabledWithoutAUserOfTheBackendAndAfterARestart) {
  // While the chat is off, the count is 0 although the bridge would answer 3, and opening the
  // messenger does nothing. Neither may ask Java.
  const auto expectDisabled = [&] {
    EXPECT_FALSE(Chat().IsEnabled());
    EXPECT_EQ(Chat().GetUnreadConversationCount(), 0);
    Chat().PresentMessenger();
    EXPECT_THAT(Calls(), IsEmpty());
  };
  Configure(" \t");
  expectDisabled();
  for (const auto& end : {std::function([&] { Configure(""); }), std::function([&] {
                            Composition::Reset(stage.Container());  // the next account may have no chat
                          })}) {
    Configure("u1");
    // Drops the calls of the sign-in, so that the next expectation sees only what end() causes.
    Calls();
    end();
    EXPECT_THAT(Calls(), ElementsAre("logout()"));
    EXPECT_EQ(states.back(), ServiceState::NotReady);
    expectDisabled();
  }
}

// A failure in a listener of the data router covers the client with an error.
TEST_F(SupportChatTest, StaysDisabledWhileItsSdkFails) {
  // Counts the errors that the router publishes when a listener throws. It has to stay 0, so a
  // Java exception must be caught before it gets back to the router.
  int failures = 0;
  stage.Container().Get<network::IDataRouterService>().Subscribe<network::DataRouterException>(
      [&](const auto&) { ++failures; });
  const auto fail = [](const JavaArguments&) -> JavaValue { throw JavaException("IllegalStateException", "no chat"); };
  java.On(kIntercom, "registerIdentifiedUser", fail);
  Configure("u1");
  EXPECT_FALSE(Chat().IsEnabled());
  // Replaces the throwing handler. The same configuration then succeeds, which shows that a failed
  // registration does not block a later attempt.
  java.Answer(kIntercom, "registerIdentifiedUser", nullptr);
  Configure("u1");
  EXPECT_TRUE(Chat().IsEnabled());
  // The chat must end up disabled even if the SDK's logout throws during the reset.
  java.On(kIntercom, "logout", fail);
  Composition::Reset(stage.Container());
  EXPECT_FALSE(Chat().IsEnabled());
  EXPECT_EQ(failures, 0);
}

// With neither a backend id nor a game account, the service reports UserNotRegistered once and
// ignores a repeat with the same key and application. Once the account has an id, the same
// arguments lead to a registration under it.
TEST_F(SupportChatTest, KnowsThePlayerByHisGameAccountIfTheBackendNamesNobody) {
  user->GameId = "";
  user->UserChanged();
  Chat().Initialize("key", "app", "");
  EXPECT_THAT(states, ElementsAre(ServiceState::UserNotRegistered));
  Calls();
  Chat().Initialize("key", "app", "");
  EXPECT_THAT(Calls(), IsEmpty()) << "nothing has changed";

  user->GameId = "second";
  user->UserChanged();
  Chat().Initialize("key", "app", "");
  EXPECT_THAT(Calls(), testing::Contains(R"(registerIdentifiedUser("second", "", null))"));
}

// Each row pairs a call on the wrapper with the Java call it should cause. The rows share one SDK
// object and depend on their order: the second SetDebugLog(true) is silent because the first has
// already set the value.
TEST_F(SupportChatTest, PassesTheOtherCallsToJava) {
  // The bridge writes a Java object among the arguments as the name of its class.
  const std::string map = "java.util.HashMap";
  // The row that passes only the empty map must come before the one that passes both, since that
  // one copies the entries of data into it.
  Intercom::Attributes data{{"level", "3"}}, nothing;
  const struct {
    std::function<void()> Call;
    std::string Java;  // empty if there is no call
  } cases[] = {
      {[&] { Sdk().SetBottomPadding(12.7f); }, "setBottomPadding(12)"},
      {[&] { Sdk().SetBottomPadding(0); }, ""},
      {[&] { Sdk().DisplayArticle("7"); }, "displayArticle(\"7\")"},
      {[&] { Sdk().DisplayArticle(""); }, ""},
      {[&] { Sdk().DisplayCarousel("7"); }, "displayCarousel(\"7\")"},
      {[&] { Sdk().DisplayCarousel(""); }, ""},
      {[&] { Sdk().UpdateUserAttributes(nothing); }, ""},
      {[&] { Sdk().UpdateUserAttributes(nothing, data); }, "updateUser(" + map + ")"},
      {[&] { Sdk().RegisterUser("u", "", data); }, "registerIdentifiedUser(\"u\", \"\", " + map + ")"},
      {[&] { Sdk().RegisterEvent("won"); }, "logEvent(\"won\", " + map + ")"},
      {[&] { Sdk().InitSecureMode(""); }, ""},
      {[&] { Sdk().InitSecureMode("hash"); }, "setSecureMode(\"hash\")"},
      {[&] { Sdk().ShowMessageComposer(); }, "displayMessageComposer(\"\")"},
      {[&] { Sdk().SetDebugLog(true); }, "setDebugLogging(true)"},
      {[&] { Sdk().SetDebugLog(true); }, ""},
      {[&] { Sdk().Logout(); }, ""},
  };
  for (const auto& each : cases) {
    each.Call();
    const auto calls = Calls();
    // Only the first call is compared, so a row whose method makes several calls names the one
    // that comes first.
    EXPECT_EQ(calls.empty() ? "" : calls[0], each.Java);
  }
  EXPECT_EQ(nothing, data) << "what the user's data lacked was added";
  // A user with both strings empty and an event without a name are refused with an exception,
  // unlike the empty arguments in the table, which are skipped silently.
  EXPECT_THROW(Sdk().RegisterUser("", ""), ArgumentException);
  EXPECT_THROW(Sdk().RegisterEvent(""), OperationCancelledException);
}

// The configuration comes first because it makes the service add the count listener. A count that
// arrives on a Java thread is held back until the next step of the stage, so subscribers need no
// locking.
TEST_F(SupportChatTest, TellsTheUnreadCountOnTheMainThread) {
  std::vector<int> counts;
  Sdk().UnreadConversationCountDidChange += [&](int count) { counts.push_back(count); };
  Configure("u1");
  java.CallBackFromJavaThread(kCountListener, "onCountUpdate", 5);
  EXPECT_THAT(counts, IsEmpty());
  stage.Step();
  EXPECT_THAT(counts, ElementsAre(5));
}

}  // namespace
}  // namespace qs::marketing
