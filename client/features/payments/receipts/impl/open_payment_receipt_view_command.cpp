#include "client/features/payments/receipts/impl/open_payment_receipt_view_command.h"

#include "client/core/errors/error_reporter.h"
#include "client/features/payments/receipts/payment_receipt_model.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::payments {

Task<> OpenPaymentReceiptViewCommand::Execute() {
  const views::LoadingProcess loading(_interactions, true);
  const CancellationToken token = _disposed.Token();
  try {
    co_await _receipts.LoadFeatureBundle({}, token);
  } catch (...) {
    if (token.IsCancelled()) co_return;
    _isBundleLoadFailed = true;
    const auto error = errors::Error::GenericError().CloneWithException(std::current_exception());
    _errors.ReportNewRelicHandledException(error, errors::ErrorSeverity::Silent);
    co_return;
  }
  // A fetch during the load may have found that there is nothing left to show. The popup cannot be left without a
  // receipt to collect.
  if (token.IsCancelled() || !_receipts.ShouldShowPaymentReceipt()) co_return;
  _viewManager.OpenView(views::ViewDefinitions::PaymentReceiptPopup);
}

void OpenPaymentReceiptViewCommand::Dispose() { std::exchange(_disposed, {}).Cancel(); }

}  // namespace qs::payments
