/*
 * Checks how marketing services react to the backend's data, the player's account and the tracking
 * status. The fixture puts its fakes into the container, binds three slots and starts the
 * composition. Tests then publish records through the data router, or bind one more slot and raise
 * the events of its source by hand. Retries are checked by moving the stage's time forward.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/marketing/analytics_collection_permission_provider.h"
#include "client/features/marketing/app_tracking_service.h"
#include "client/features/marketing/firebase.h"
#include "client/features/marketing/intercom_service.h"
#include "client/features/marketing/intercom_user.h"
#include "client/features/marketing/testing/fake_support_chat.h"
#include "engine/testing/stage.h"

namespace qs::marketing {
namespace {

using api::init::IInitData;
using api::init::IIntercomIoConfiguration;
using testing::ElementsAre;
using testing::Pair;

// Fails for the first three requests and succeeds from the fourth on, because Failures is compared
// before it is decremented: 3, 2 and 1 fail, 0 does not.
class Firebase final : public Object, public IFirebase {
 public:
  Task<std::string> GetAppInstanceId() override {
    if (Failures-- > 0) return Task<std::string>::FromFailure(std::make_exception_ptr(Exception("not ready")));
    return Task<std::string>::FromResult("id7");
  }
  int Failures = 3;
};

class ServiceSetUpTest : public testing::Test {
 protected:
  ServiceSetUpTest() {
    auto& container = _stage.Container();
    container.Instance(_chat).As<IIntercomService>();
    container.Instance(_firebase).As<IFirebase>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService>();
    for (const char* slot : {"DataRouterService", "IntercomConfigurator", "AppInstanceIdSender"}) {
      app::BindSlot(container, slot);
    }
    Composition::Initialize(container);
  }
  // Callers have to name T, since it cannot be deduced from a null pointer or from a pointer to a
  // mutable record.
  template <class T>
  void Publish(std::shared_ptr<const T> data) {
    _stage.Container().Get<network::IDataRouterService>().Publish<const T>(data);
  }

  Stage _stage;
  const std::shared_ptr<FakeSupportChat> _chat = Make<FakeSupportChat>();
  const std::shared_ptr<Firebase> _firebase = Make<Firebase>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
};

TEST_F(ServiceSetUpTest, SignsInToTheChatWhomTheBackendNames) {
  const auto stateFor = [&](const char* userId) {
    Publish<api::init::IntercomIoConfiguration>(std::make_shared<api::init::IntercomIoConfiguration>(
        api::init::IntercomIoConfiguration{.AppId = "app", .UserId = userId, .ApiKey = "key"}));
    return _chat->User;
  };
  EXPECT_EQ(stateFor("u1"), "key app u1");
  EXPECT_EQ(stateFor(" \t"), "out");
  EXPECT_EQ(stateFor("u2"), "key app u2");
  Publish<api::init::IntercomIoConfiguration>(nullptr);
  EXPECT_EQ(_chat->User, "out");

  stateFor("u3");
  Composition::Reset(_stage.Container());
  EXPECT_EQ(_chat->User, "out") << "the next account may have no chat";
}

// The second round matters most: it shows that the user in the container follows a change of
// account and does not keep the first id.
TEST_F(ServiceSetUpTest, KnowsThePlayerInTheChatByHisGameAccount) {
  auto& container = _stage.Container();
  const auto user = Make<account::FakeUserService>();
  container.Instance(user).As<account::IUserService>();
  app::BindSlot(container, "IntercomUser");
  for (const char* each : {"first", "second"}) {
    user->GameId = each;
    user->UserChanged();
    EXPECT_EQ(container.Get<IntercomUser>().UserId, each);
  }
}

// Unknown and NotDetermined count as permission, as does Authorized, while Denied and Restricted
// forbid collection. The event tells true, false, true, false for the four updates.
TEST_F(ServiceSetUpTest, LetsThePlatformCollectUntilThePlayerForbidsTracking) {
  using Status = device::AppTrackingStatus;
  struct Tracking final : Object, IAppTrackingService {
    void Initialise() override {}
    Status AppTrackingStatus() const override { return Answer; }
    Task<Status> RequestAppTrackingPermission() override { co_return Answer; }
    Status Answer = Status::Unknown;
  };
  auto& container = _stage.Container();
  const auto tracking = Make<Tracking>();
  container.Instance(tracking).As<IAppTrackingService>();
  app::BindSlot(container, "AnalyticsCollectionPermissionProvider");
  auto& permission = container.Get<IAnalyticsCollectionPermissionProvider>();
  std::vector<bool> told;
  permission.OnPermissionChanged += [&](bool isEnabled) { told.push_back(isEnabled); };

  EXPECT_TRUE(permission.IsCollectionEnabled());
  for (const Status each : {Status::NotDetermined, Status::Denied, Status::Authorized, Status::Restricted}) {
    // Sets the answer in the same expression that raises the event, so the status that can be
    // queried matches the one announced. The last is Restricted, which the final check relies on.
    tracking->AppTrackingStatusUpdated(tracking->Answer = each);
  }
  EXPECT_THAT(told, ElementsAre(true, false, true, false));
  EXPECT_FALSE(permission.IsCollectionEnabled());
}

// Requests go out at 0, 2, 4 and 6 seconds, and the fourth succeeds. Hence nothing has been sent
// after 5.9 seconds, and one payload has been after 6.2.
TEST_F(ServiceSetUpTest, TellsTheInstanceIdOnceItIsKnown) {
  const auto restart = [&] { Publish<api::init::InitData>(std::make_shared<api::init::InitData>()); };
  restart();
  // A second loop would use up the failures sooner and send the id after about 2 seconds, so the
  // check at 5.9 seconds also proves that a restart starts none.
  restart();
  _stage.Wait(5.9f);
  EXPECT_TRUE(_analytics->Payloads.empty());
  _stage.Wait(0.3f);
  // A restart after the id was sent must not send it again.
  restart();
  _stage.Wait(5);
  ASSERT_EQ(_analytics->Payloads.size(), 1u);
  EXPECT_THAT(_analytics->Payloads[0], ElementsAre(Pair("app_instance_id", "id7")));
}

}  // namespace
}  // namespace qs::marketing
