#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/missions/premium_mission_notification_manager.h"

namespace qs::app {
namespace {

class NoPremiumMissionBanners final : public Object, public missions::IPremiumMissionNotificationManager {
 public:
  void NotifyPremiumMissionAvailable(int) override {}
  void NotifyPremiumMissionUnlocked() override {}
  void NotifyPreRequisiteObjectiveProgress() override {}
  bool IsPremiumMissionNotificationSeen(int) const override { return true; }
};

void BindMissionsStandIns(Container& container) {
  container.Bind<NoPremiumMissionBanners>().As<missions::IPremiumMissionNotificationManager>().IfUnbound();
}

const Unbuilt kMissions({
    .Bindings = {"PremiumMissionNotificationManager"},
    .StandIns = BindMissionsStandIns,
});

}  // namespace
}  // namespace qs::app
