#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kWallet({
    .Bindings = {"StashesApi", "StashesModel", "DiamondTradeInstaller"},
    .LoadingSteps = {"DiamondTradeModel", "StashesModel"},
    .Handlers = {"DiamondCurrencyTutorialPopupHandler"},
    .Views = {"DiamondTradeConfirmationBonusPopup", "DiamondTradeTutorialIntroView", "DiamondTradeTutorialInfoView",
              "DiamondTradeConfirmationPopup"},
});

}  // namespace
}  // namespace qs::app
