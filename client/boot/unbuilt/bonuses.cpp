#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kBonuses({
    .Bindings = {"BonusesInstaller", "BonusModel", "ZarnelBonusService", "ZarnelBonusModel", "TimedBonusModel"},
    .Views = {"ClaimManualBonusPopupView", "ClaimSocialBonusPopupView", "HoldAndSpinBonusView"},
});

}  // namespace
}  // namespace qs::app
