#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kShop({
    .Bindings = {"AppChargeInstaller", "PaymentReceiptInstaller"},
    .LoadingSteps = {"AppChargeDeepLinkValidator", "PaymentReceiptModel"},
    .Handlers = {"PaymentReceiptHandler"},
    .Views = {"ShopView", "PaymentReceiptsPopupView", "CatalogProductInformationView", "AppChargeOtpView"},
});

}  // namespace
}  // namespace qs::app
