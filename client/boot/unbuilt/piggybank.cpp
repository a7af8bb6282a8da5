#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kPiggybank({
    .Bindings = {"PiggyBankInstaller"},
    .LoadingSteps = {"PiggyBankModel", "PiggyBankAssetsModel"},
    .Views = {"PiggyBankBonusRewardPackDropRatesView", "PiggyBankShopPopupView", "PiggyBankPurchaseCompletePopupView",
              "PiggyBankInfoPopupView"},
});

}  // namespace
}  // namespace qs::app
