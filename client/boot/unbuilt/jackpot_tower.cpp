#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kJackpotTower({
    .Bindings = {"JackpotTowerPopupsInstaller"},
    .Views = {"JackpotTowerLoadingScreenView", "JackpotTowerNoAccessPopupView", "JackpotTowerFreeEntryPopupView",
              "JackpotTowerPaidEntryPopupView", "JackpotTowerEventEndConversionPopupView", "JackpotTowerInfoPopupView",
              "JackpotTowerDiamondsShopPopup", "JackpotTowerClaimRewardsView", "JackpotTowerClaimRewardsWithExitView",
              "JackpotTowerWrongDoorPopupView", "JackpotTowerGiveUpConfirmationPopupView",
              "JackpotTowerExpiredRewardsView"},
});

}  // namespace
}  // namespace qs::app
