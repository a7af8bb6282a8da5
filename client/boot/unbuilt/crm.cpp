#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kCrm({
    .Bindings = {"CrmServiceInstaller", "RequestAppTrackingPermissionCommand", "CrmTargetValidityCheckerProvider",
                 "PaymentCompleteLocationModel", "PaymentCompleteEndLocationCommand", "SendingDetailsCommand",
                 "OpenUpSaleCommand", "CrmTileClickedCommand", "CrmInstaller", "VariableCrmInstaller"},
    // The second is built, but it opens GenericInfoPopupView: see features/bonuses/testing/claim_handler_slots.h.
    .Handlers = {"CrmItemHandler", "HoldAndSpinLimitHandler"},
    // The collection helper also opens GenericInfoPopupView, when the backend refuses a collect as concurrent.
    .Views = {"GenericInfoPopupView", "BundlePaymentCompletePopupView", "PromotionBundlePaymentCompleteView",
              "UpsaleResumptionView", "ClaimTopTierJackpotView", "MultiTargetCrmView", "CatalogCrmView",
              "CatalogCrmViewPortrait", "MultiTargetCrmViewPortrait", "VariableMultiTargetCrmView", "CatalogDynamicCrm",
              "UserDetailsCrmView", "ConnectToFacebookCrmView", "VariableCrmProductInformationView"},
});

}  // namespace
}  // namespace qs::app
