#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kShop({
    .Bindings = {"AppChargeInstaller"},
    .LoadingSteps = {"AppChargeDeepLinkValidator"},
    .Views = {"ShopView", "CatalogProductInformationView", "AppChargeOtpView"},
});

}  // namespace
}  // namespace qs::app
