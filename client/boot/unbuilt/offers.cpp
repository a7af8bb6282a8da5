#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kOffers({
    .Bindings = {"OutOfCoinsModel", "OutOfCoinsAvailabilityHelper", "RollingOfferInstaller", "DialADealInstaller",
                 "EngagementExtensionInstaller", "DealsMenuInstaller"},
    .LoadingSteps = {"DialADealModel"},
    .Views = {"RollingOfferLoadingScreenPopup", "RollingOfferHomeView", "DialADealMainView", "OutOfCoinsView",
              "OutOfCoinsWithRewardPopupView", "OutOfCoinsWinView", "OutOfCoinsWheelView", "RollingOfferOddsInfoView"},
});

}  // namespace
}  // namespace qs::app
