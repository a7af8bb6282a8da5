#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kMissions({
    .Bindings = {"MissionChaseModel", "MissionTimedObjectivesModel", "PremiumMissionNotificationManager",
                 "MissionProgressPackInstaller", "MissionsHubInstaller"},
    .LoadingSteps = {"MissionProgressPackJourneyModel"},
    .Views = {"MissionsHubInfoPopupView", "MissionProgressPackMainView", "PremiumMissionsInfoPopup",
              "MissionProgressPackPaymentCompletedView", "MissionProgressPackUncollectedRewardsView",
              "MissionProgressPackExpiresSoonView", "MissionProgressPackExpiredView"},
});

}  // namespace
}  // namespace qs::app
