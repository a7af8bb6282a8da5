#include "client/features/payments/receipts/impl/open_payment_receipt_view_command.h"

#include "client/core/errors/error_reporter.h"
#include "client/features/payments/receipts/payment_receipt_model.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/waits.h"

namespace qs::payments {
namespace {

const TimeSpan kShortestPause = TimeSpan::FromSeconds(5);  // between two loads of the assets; doubles with each failure

}  // namespace

Task<> OpenPaymentReceiptViewCommand::Execute() {
  const views::LoadingProcess loading(_interactions, true);
  const CancellationToken token = Token();
  try {
    co_await _receipts.LoadFeatureBundle({}, token);
  } catch (...) {
    if (token.IsCancelled()) co_return;
    _isBundleLoadFailed = true;
    const auto error = errors::Error::GenericError().CloneWithException(std::current_exception());
    _errors.ReportNewRelicHandledException(error, errors::ErrorSeverity::Silent);
    Spawn(LoadLater(token));
    co_return;
  }
  // A fetch during the load may have found that there is nothing left to show. The popup cannot be left without a
  // receipt to collect.
  if (token.IsCancelled() || !_receipts.ShouldShowPaymentReceipt()) co_return;
  _viewManager.OpenView(views::ViewDefinitions::PaymentReceiptPopup);
}

Task<> OpenPaymentReceiptViewCommand::LoadLater(CancellationToken token) {
  for (TimeSpan pause = kShortestPause; _isBundleLoadFailed; pause = pause + pause) {
    co_await Delay(pause, token);
    const Task<> load = _receipts.LoadFeatureBundle({}, token);
    load.Ignore();
    co_await load.Ended();
    _isBundleLoadFailed = load.IsFailed();
  }
}

void OpenPaymentReceiptViewCommand::Dispose() {
  DisposableCommand::Dispose();
  _isBundleLoadFailed = false;
}

}  // namespace qs::payments
