#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kStore({
    .Bindings = {"DripPackageModel", "ProcessPaymentCommand", "PaymentCompletionCommand"},
    .LoadingSteps = {"DripPackageModel"},
    .Views = {"PaymentCompleteRegularView", "LiveOpsPaymentResumptionCompletePopUpView",
              "ResumedPaymentAlreadyCompleteView", "PaymentResumptionRequiredView", "PaymentResumptionProcessingView"},
});

}  // namespace
}  // namespace qs::app
