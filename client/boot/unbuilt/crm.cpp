#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kCrm({
    .Bindings = {"CrmServiceInstaller", "RequestAppTrackingPermissionCommand", "CrmTargetValidityCheckerProvider",
                 "PaymentCompleteLocationModel", "PaymentCompleteEndLocationCommand", "SendingDetailsCommand",
                 "OpenUpSaleCommand", "CrmTileClickedCommand", "CrmInstaller", "VariableCrmInstaller"},
    .Handlers = {"CrmItemHandler"},
    .Views = {"BundlePaymentCompletePopupView", "PromotionBundlePaymentCompleteView", "UpsaleResumptionView",
              "ClaimTopTierJackpotView", "MultiTargetCrmView", "CatalogCrmView", "CatalogCrmViewPortrait",
              "MultiTargetCrmViewPortrait", "VariableMultiTargetCrmView", "CatalogDynamicCrm", "UserDetailsCrmView",
              "ConnectToFacebookCrmView", "VariableCrmProductInformationView"},
});

}  // namespace
}  // namespace qs::app
