/*
 * Runs a resumption processor while its popup is on screen. Processing starts once the transition
 * in has finished; success goes on to the completion command and failure to the error reporter.
 */
#include "client/features/store/payment_flow/ui/payment_resumption_processing_presenter.h"

#include <utility>

#include "client/core/app/background_restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/store/payment_completion_command.h"
#include "client/features/store/payment_flow/impl/purchase_popups.h"
#include "client/features/store/store_transaction_processor.h"

namespace qs::store {

void PaymentResumptionProcessingPresenter::OnTransitionInFinished() {
  _isProcessing = true;
  _backgroundRestarts.BlockRestartInBackground();
  _processor->OnSuccess += {this, &PaymentResumptionProcessingPresenter::OnSuccess};
  _processor->OnFail += {this, &PaymentResumptionProcessingPresenter::OnFail};
  // Comes last, so that an outcome raised inside this very call still finds both listeners.
  _processor->ProcessPayment();
}

void PaymentResumptionProcessingPresenter::OnTransitionOutStarted() {
  BasePresenter::OnTransitionOutStarted();
  Leave();
}

// Also called by Dispose, because a restart removes the popup without playing it out.
void PaymentResumptionProcessingPresenter::Leave() {
  // Leaving can come twice, from the transition out and again from Dispose. The exchange lets only
  // the first pass undo anything, and none if the transition in never finished.
  if (!std::exchange(_isProcessing, false)) return;
  _backgroundRestarts.UnblockRestartInBackground();
  _processor->OnSuccess -= {this, &PaymentResumptionProcessingPresenter::OnSuccess};
  _processor->OnFail -= {this, &PaymentResumptionProcessingPresenter::OnFail};
}

void PaymentResumptionProcessingPresenter::OnSuccess(std::shared_ptr<const TransactionResult> result) {
  _completion.Execute(std::move(result));
}

void PaymentResumptionProcessingPresenter::OnFail(const errors::Error& error) {
  // The popup is not closed here: CloseView is handed to the reporter as a callback.
  _errorReporter.Report(error, CalledOrDropped({this, &PaymentResumptionProcessingPresenter::CloseView}));
}

}  // namespace qs::store
