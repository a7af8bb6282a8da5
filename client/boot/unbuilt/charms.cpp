#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kCharms({
    .Bindings = {"CharmsJourneysTutorialManager", "CharmsInstaller"},
    .LoadingSteps = {"CharmsModel"},
    .Views = {"CharmsLoadingScreenView", "CharmsHubView", "ShardsView", "FragmentRevealView",
              "ShardsSummonDropRatesView", "CharmsHubInfoPopupView", "CharmChargingCompletePopupView",
              "CharmsTutorialResumptionPopupView", "CharmsUsageInfoPopupView", "CharmsWelcomeTutorialPopupView"},
});

}  // namespace
}  // namespace qs::app
