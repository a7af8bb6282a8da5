#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kMissions({
    .Bindings = {"MissionsApi", "MissionsService", "MissionsModel", "MissionChaseModel", "MissionTimedObjectivesModel",
                 "PremiumMissionNotificationManager", "MissionsQueryModel", "MissionProgressPackInstaller",
                 "MissionsHubInstaller"},
    .LoadingSteps = {"MissionProgressPackJourneyModel", "MissionsModel"},
    .Views = {"MissionsHubInfoPopupView", "MissionProgressPackMainView", "PremiumMissionsInfoPopup",
              "MissionProgressPackPaymentCompletedView", "MissionProgressPackUncollectedRewardsView",
              "MissionProgressPackExpiresSoonView", "MissionProgressPackExpiredView"},
});

}  // namespace
}  // namespace qs::app
