/*
 * Lists the unbuilt parts of the store: payment commands, the drip package model with its loading
 * step, and the views for upsales and payment completion or resumption.
 */
#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kStore({
    .Bindings = {"DripPackageModel", "ProcessPaymentCommand", "PaymentCompletionCommand"},
    .LoadingSteps = {"DripPackageModel"},
    .Views = {"UpsaleSlotView", "PaymentCompleteRegularView", "LiveOpsPaymentResumptionCompletePopUpView",
              "ResumedPaymentAlreadyCompleteView", "PaymentResumptionRequiredView", "PaymentResumptionProcessingView",
              "UpsaleOrbsRatesInfoPopupView"},
});

}  // namespace
}  // namespace qs::app
