#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kStore({
    .Bindings = {"StoreProductProvider", "StoreModel", "DripPackageModel", "ProcessPaymentCommand",
                 "PaymentCompletionCommand"},
    .LoadingSteps = {"StoreModel", "DripPackageModel"},
    .Views = {"PaymentCompleteRegularView", "LiveOpsPaymentResumptionCompletePopUpView",
              "ResumedPaymentAlreadyCompleteView", "PaymentResumptionRequiredView", "PaymentResumptionProcessingView"},
});

}  // namespace
}  // namespace qs::app
