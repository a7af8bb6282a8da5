#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kStore({
    .Bindings = {"ProcessPaymentCommand", "PaymentCompletionCommand"},
    .Views = {"PaymentCompleteRegularView", "LiveOpsPaymentResumptionCompletePopUpView",
              "ResumedPaymentAlreadyCompleteView", "PaymentResumptionRequiredView", "PaymentResumptionProcessingView"},
});

}  // namespace
}  // namespace qs::app
