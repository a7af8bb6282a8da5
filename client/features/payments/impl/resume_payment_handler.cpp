/*
 * Opens the resumption view through TryExecuteAction, at most once after each construction, which
 * clears the attempt flag, and on each change to required, whatever the flag says.
 */
#include "client/features/payments/impl/resume_payment_handler.h"

#include "client/features/store/store_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::payments {

ResumePaymentHandler::ResumePaymentHandler() { _store.SetResumptionAttempted(false); }

bool ResumePaymentHandler::TryExecuteAction() {
  if (!_store.IsResumptionRequired() || _store.ResumptionAttempted()) return false;
  // Set before the popup opens, so that a nested call finds the attempt made.
  _store.SetResumptionAttempted(true);
  OpenPopup();
  return true;
}

void ResumePaymentHandler::Subscribe() {
  Listen(_store.IsResumptionRequiredChanged(), [this](bool isRequired) {
    if (isRequired) OpenPopup();
  });
}

void ResumePaymentHandler::OpenPopup() { _viewManager.OpenView(views::ViewDefinitions::PaymentResumptionRequired); }

}  // namespace qs::payments
