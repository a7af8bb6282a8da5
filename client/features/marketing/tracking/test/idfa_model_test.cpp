/*
 * Checks when the model wants the tracking prompt at the start, which depends on the published
 * experiment variant and the player's current tracking status. One model is kept for the whole
 * test while both inputs change beneath it, so its answers have to follow the present values and
 * not those it met when it was created.
 */
#include <gtest/gtest.h>

#include "client/core/network/testing/init_data_fixture.h"
#include "client/features/marketing/app_tracking_service.h"
#include "client/features/marketing/tracking/impl/idfa_model.h"

namespace qs::marketing {
namespace {

// Status is public, so the test can change the answer after the model has been created.
class AppTracking final : public Object, public IAppTrackingService {
 public:
  void Initialise() override {}
  device::AppTrackingStatus AppTrackingStatus() const override { return Status; }
  Task<device::AppTrackingStatus> RequestAppTrackingPermission() override { co_return Status; }
  device::AppTrackingStatus Status = device::AppTrackingStatus::NotDetermined;
};

class IdfaModelTest : public network::InitDataFixture {};

TEST_F(IdfaModelTest, AsksForTrackingAtTheStartUntilThePlayerHasDecided) {
  using Status = device::AppTrackingStatus;
  const auto tracking = Make<AppTracking>();
  container->Instance(tracking).As<IAppTrackingService>();
  const auto model = container->Create<IdfaModel>();
  // No variant has been published yet, so the status NotDetermined alone is not enough to ask.
  EXPECT_FALSE(model->ShouldRequestIdfaOnStartup());
  for (const char* variant : {"enabled", "enabled_rich"}) {
    PublishExperiment("idfa_onstartup", variant);
    const std::pair<Status, bool> cases[] = {{Status::Unknown, true},
                                             {Status::NotDetermined, true},
                                             {Status::Denied, false},
                                             {Status::Restricted, false},
                                             {Status::Authorized, false}};
    for (const auto& [status, isAsked] : cases) {
      tracking->Status = status;
      EXPECT_EQ(model->ShouldRequestIdfaOnStartup(), isAsked);
    }
  }
  // Unknown made the model ask under both enabled variants, so here the refusal can come only from
  // "disabled".
  tracking->Status = Status::Unknown;
  PublishExperiment("idfa_onstartup", "disabled");
  EXPECT_FALSE(model->ShouldRequestIdfaOnStartup());
}

}  // namespace
}  // namespace qs::marketing
