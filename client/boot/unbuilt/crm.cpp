#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kCrm({
    .Bindings = {"CrmServiceInstaller", "RequestAppTrackingPermissionCommand", "CrmTargetValidityCheckerProvider",
                 "PaymentCompleteLocationModel", "PaymentCompleteEndLocationCommand", "SendingDetailsCommand",
                 "OpenUpSaleCommand", "CrmTileClickedCommand", "CrmInstaller", "VariableCrmInstaller"},
    // The second is built, but it opens GenericInfoPopupView: see features/bonuses/testing/claim_handler_slots.h.
    .Handlers = {"CrmItemHandler", "HoldAndSpinLimitHandler"},
    .Views = {"GenericInfoPopupView", "BundlePaymentCompletePopupView", "PromotionBundlePaymentCompleteView",
              "UpsaleResumptionView", "ClaimTopTierJackpotView", "MultiTargetCrmView", "CatalogCrmView",
              "CatalogCrmViewPortrait", "MultiTargetCrmViewPortrait", "VariableMultiTargetCrmView", "CatalogDynamicCrm",
              "UserDetailsCrmView", "ConnectToFacebookCrmView", "VariableCrmProductInformationView"},
});

}  // namespace
}  // namespace qs::app
