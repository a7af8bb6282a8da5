#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kCharms({
    .Bindings = {"CharmsJourneysTutorialManager", "CharmsHubInstaller", "CharmsInGameInstaller",
                 "CharmsRevealInstaller"},
    .Views = {"CharmsHubView", "ShardsView", "FragmentRevealView", "ShardsSummonDropRatesView",
              "CharmsHubInfoPopupView", "CharmChargingCompletePopupView", "CharmsTutorialResumptionPopupView",
              "CharmsUsageInfoPopupView", "CharmsWelcomeTutorialPopupView"},
});

}  // namespace
}  // namespace qs::app
