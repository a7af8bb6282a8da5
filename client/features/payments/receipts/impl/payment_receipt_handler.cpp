/*
 * Decides whether the receipt popup takes its turn: a new list must have arrived, the model must
 * agree and the assets must not be in a failed state.
 */
#include "client/features/payments/receipts/impl/payment_receipt_handler.h"

#include "client/features/payments/receipts/open_payment_receipt_view_command.h"
#include "client/features/payments/receipts/payment_receipt_model.h"

namespace qs::payments {

void PaymentReceiptHandler::Subscribe() {
  Listen(_receipts.UnseenPaymentsReceived, [this] { _isUnseenPaymentsListUpdated = true; });
  // A list may have arrived before this subscription, so the model's present state counts as well.
  _isUnseenPaymentsListUpdated = _receipts.ShouldShowPaymentReceipt();
}

bool PaymentReceiptHandler::TryExecuteAction() {
  if (_openView.IsBundleLoadFailed() || !_isUnseenPaymentsListUpdated || !_receipts.ShouldShowPaymentReceipt()) {
    return false;
  }
  // Cleared before Open starts, because Open may set it again after a failed load.
  _isUnseenPaymentsListUpdated = false;
  Spawn(Open());
  return true;
}

Task<> PaymentReceiptHandler::Open() {
  co_await _openView.Execute();
  if (_openView.IsBundleLoadFailed()) _isUnseenPaymentsListUpdated = true;  // offered once the assets are there
}

}  // namespace qs::payments
