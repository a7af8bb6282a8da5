/*
 * Loads the receipt's assets and then opens the popup, if there is still a receipt to show. When
 * the load fails, Execute ends without a view, sets a flag and leaves the retries to LoadLater.
 */
#pragma once

#include "client/core/app/disposable_command.h"
#include "client/features/payments/receipts/open_payment_receipt_view_command.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::payments {

class IPaymentReceiptModel;

class OpenPaymentReceiptViewCommand final : public app::DisposableCommand, public IOpenPaymentReceiptViewCommand {
 public:
  bool IsBundleLoadFailed() const override { return _isBundleLoadFailed; }
  Task<> Execute() override;
  void Dispose() override;

 private:
  // Waits 5, 10, 20 seconds and so on before each try. Success only clears the flag; opening the
  // popup takes another Execute.
  Task<> LoadLater(CancellationToken token);

  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  IPaymentReceiptModel& _receipts = Inject<IPaymentReceiptModel>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  // Must be set before LoadLater starts, as its loop runs only while this is true.
  bool _isBundleLoadFailed = false;
};

}  // namespace qs::payments
