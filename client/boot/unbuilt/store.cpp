#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kStore({
    .Bindings = {"StoreProductProvider", "StoreModel", "DripPackageModel", "ProcessPaymentCommand",
                 "PaymentCompletionCommand"},
    .LoadingSteps = {"StoreModel", "DripPackageModel"},
    .Views = {"UpsaleSlotView", "PaymentCompleteRegularView", "LiveOpsPaymentResumptionCompletePopUpView",
              "ResumedPaymentAlreadyCompleteView", "PaymentResumptionRequiredView", "PaymentResumptionProcessingView",
              "UpsaleOrbsRatesInfoPopupView"},
});

}  // namespace
}  // namespace qs::app
