#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kMissions({
    .Bindings = {"PremiumMissionNotificationManager"},
    .Views = {"MissionProgressPackMainView", "MissionProgressPackPaymentCompletedView",
              "MissionProgressPackUncollectedRewardsView", "MissionProgressPackExpiresSoonView",
              "MissionProgressPackExpiredView"},
});

}  // namespace
}  // namespace qs::app
