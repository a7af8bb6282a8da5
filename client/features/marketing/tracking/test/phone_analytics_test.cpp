/*
 * Checks two features that are composed by slot name: one turns the tracking status into the
 * permission to collect analytics, the other reports Firebase's app instance id as an event. The
 * fixture registers the doubles, binds the slots and then initialises the composition. After that
 * the tests drive the features from outside, with status events, published init data and simulated
 * time.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/marketing/app_tracking_service.h"
#include "client/features/marketing/tracking/analytics_collection_permission_provider.h"
#include "client/features/marketing/tracking/firebase.h"
#include "engine/testing/stage.h"

namespace qs::marketing {
namespace {

using api::init::IInitData;
using testing::ElementsAre;
using testing::Pair;

class SlowFirebase final : public Object, public IFirebase {
 public:
  Task<std::string> GetAppInstanceId() override {
    // The counter is read before it drops: the first three calls see 3, 2 and 1 and fail, the
    // fourth sees 0 and gets the id. It goes on below zero, so later calls succeed as well.
    if (Failures-- > 0) return Task<std::string>::FromFailure(std::make_exception_ptr(Exception("not ready")));
    return Task<std::string>::FromResult("id7");
  }
  int Failures = 3;
};

class PhoneAnalyticsTest : public testing::Test {
 protected:
  PhoneAnalyticsTest() {
    auto& container = _stage.Container();
    container.Instance(_firebase).As<IFirebase>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService>();
    for (const char* slot : {"DataRouterService", "AppInstanceIdSender"}) {
      app::BindSlot(container, slot);
    }
    Composition::Initialize(container);
  }
  // Callers name T themselves, because it cannot be deduced from a shared_ptr to a non-const
  // object.
  template <class T>
  void Publish(std::shared_ptr<const T> data) {
    _stage.Container().Get<network::IDataRouterService>().Publish<const T>(data);
  }

  Stage _stage;
  const std::shared_ptr<SlowFirebase> _firebase = Make<SlowFirebase>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
};

TEST_F(PhoneAnalyticsTest, LetsThePlatformCollectUntilThePlayerForbidsTracking) {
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
    // The assignment inside the argument stores the status before the event goes out, so a
    // listener that reads the status and one that takes the argument see the same value.
    tracking->AppTrackingStatusUpdated(tracking->Answer = each);
  }
  // One entry for each status in the loop: NotDetermined and Authorized allow, Denied and
  // Restricted forbid. The first true is announced although Unknown allowed collection already.
  EXPECT_THAT(told, ElementsAre(true, false, true, false));
  EXPECT_FALSE(permission.IsCollectionEnabled());
}

TEST_F(PhoneAnalyticsTest, TellsTheInstanceIdOnceItIsKnown) {
  // Publishing init data again is what a restart looks like to the sender.
  const auto restart = [&] { Publish<api::init::InitData>(std::make_shared<api::init::InitData>()); };
  restart();
  restart();
  _stage.Wait(5.9f);
  EXPECT_TRUE(_analytics->Payloads.empty());
  _stage.Wait(0.3f);
  restart();
  _stage.Wait(5);
  // Three restarts, two before the id was known and one after 6.2 seconds, still lead to a single
  // event.
  ASSERT_EQ(_analytics->Payloads.size(), 1u);
  EXPECT_THAT(_analytics->Payloads[0], ElementsAre(Pair("app_instance_id", "id7")));
}

}  // namespace
}  // namespace qs::marketing
