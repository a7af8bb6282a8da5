/*
 * Declares a presenter that gets its processor as payload and listens to it from the end of the
 * transition in until the transition out or its disposal. One flag records whether that span is
 * open, which makes Leave harmless to repeat.
 */
#pragma once

#include <memory>

#include "client/features/store/transaction_result.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"

namespace qs::app {
class IBackgroundRestartManager;
}
namespace qs::errors {
class Error;
class IErrorReporter;
}  // namespace qs::errors

namespace qs::store {

class IPaymentCompletionCommand;
class IStoreTransactionProcessor;
class PurchasePopups;

// Has no members, because the presenter has nothing to write into it.
class PaymentResumptionProcessingView final : public views::RootView {};

// Finishes the purchases that were left unfinished. The player waits until that has worked or failed.
class PaymentResumptionProcessingPresenter final
    : public views::BasePresenter<PaymentResumptionProcessingView>,
      public views::IPayloadReceiver<std::shared_ptr<IStoreTransactionProcessor>> {
 public:
  // Only stores the processor, which must be there before the transition in ends, as it is then
  // used without a null check.
  void SetPayload(std::shared_ptr<IStoreTransactionProcessor> processor) override { _processor = std::move(processor); }
  void Dispose() override { Leave(); }

 private:
  void OnTransitionInFinished() override;
  void OnTransitionOutStarted() override;
  void Leave();

  void OnSuccess(std::shared_ptr<const TransactionResult> result);
  void OnFail(const errors::Error& error);

  IPaymentCompletionCommand& _completion = Inject<IPaymentCompletionCommand>();
  app::IBackgroundRestartManager& _backgroundRestarts = Inject<app::IBackgroundRestartManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  PurchasePopups& _popups = Inject<PurchasePopups>();
  std::shared_ptr<IStoreTransactionProcessor> _processor;
  // Set together with the listeners and the restart block, and cleared when both are released.
  bool _isProcessing = false;
};

}  // namespace qs::store
