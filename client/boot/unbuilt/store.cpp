#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kStore({
    .Bindings = {"StoreProductProvider", "StoreModel", "DripPackageModel", "UpsaleAnalyticsModel"},
    .LoadingSteps = {"StoreModel", "DripPackageModel"},
    .Views = {"UpsaleSlotView", "UpsaleOrbsRatesInfoPopupView"},
});

}  // namespace
}  // namespace qs::app
