/*
 * Binds the parts of the purchase flow in the container: the model that guards the popups, the
 * command that runs a purchase, the command that completes it, and the presenters of the views in
 * between.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/store/payment_flow/impl/payment_completion_command.h"
#include "client/features/store/payment_flow/impl/process_payment_command.h"
#include "client/features/store/payment_flow/impl/purchase_popups.h"
#include "client/features/store/payment_flow/ui/live_ops_payment_resumption_complete_pop_up_presenter.h"
#include "client/features/store/payment_flow/ui/payment_completed_presenter.h"
#include "client/features/store/payment_flow/ui/payment_resumption_presenter.h"
#include "client/features/store/payment_flow/ui/payment_resumption_processing_presenter.h"

namespace qs::store {
namespace {

class ProcessPaymentInstaller final : public Installer {
  // PurchasePopups declares an empty list of interfaces, so its users inject it by its own class.
  void BindModels() override { AllInterfaces<PurchasePopups>(); }
  void BindCommands() override { Transient<IProcessPaymentCommand, ProcessPaymentCommand>(); }

  void BindPresenters(views::PresenterBinder& binder) override {
    // The regular view and the one for purchases completed earlier share a presenter, so a change
    // to it affects both.
    binder.Bind<PaymentCompleteRegularView, PaymentCompletedPresenter>();
    binder.Bind<ResumedPaymentAlreadyCompleteView, PaymentCompletedPresenter>();
    binder.Bind<LiveOpsPaymentResumptionCompletePopUpView, LiveOpsPaymentResumptionCompletePopUpPresenter>();
    binder.Bind<PaymentResumptionRequiredView, PaymentResumptionPresenter>();
    binder.Bind<PaymentResumptionProcessingView, PaymentResumptionProcessingPresenter>();
  }
};

// The completion command needs just one binding, so its step does without an installer class.
const CompositionStep kSteps[] = {
    {"ProcessPaymentCommand", Install<ProcessPaymentInstaller>},
    {"PaymentCompletionCommand", BindTransient<IPaymentCompletionCommand, PaymentCompletionCommand>},
};

}  // namespace
}  // namespace qs::store
