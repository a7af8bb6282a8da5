#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/missions/mission_chase_model.h"

namespace qs::app {
namespace {

class NoMissionChase final : public Object, public missions::IMissionChaseModel {
 public:
  std::shared_ptr<missions::Mission> CurrentMissionChase() const override { return nullptr; }
  bool HasMissionChaseExpired() const override { return false; }
  bool HasValidMissionChase() const override { return false; }
};

void BindMissionsStandIns(Container& container) {
  container.Bind<NoMissionChase>().As<missions::IMissionChaseModel>().IfUnbound();
}

const Unbuilt kMissions({
    .Bindings = {"MissionChaseModel", "MissionTimedObjectivesModel", "PremiumMissionNotificationManager"},
    .Views = {"MissionProgressPackMainView", "PremiumMissionsInfoPopup", "MissionProgressPackPaymentCompletedView",
              "MissionProgressPackUncollectedRewardsView", "MissionProgressPackExpiresSoonView",
              "MissionProgressPackExpiredView"},
    .StandIns = BindMissionsStandIns,
});

}  // namespace
}  // namespace qs::app
