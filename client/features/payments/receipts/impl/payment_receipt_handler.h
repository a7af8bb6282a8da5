#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/gui/popups/listening_handler.h"

namespace qs::payments {

class IOpenPaymentReceiptViewCommand;
class IPaymentReceiptModel;

// Shows the receipts once for each list from the backend, and again whenever popups are allowed while some are unseen.
class PaymentReceiptHandler final : public popups::ListeningHandler {
 public:
  bool TryExecuteAction() override;

 private:
  void Subscribe() override;
  Task<> Open();

  IPaymentReceiptModel& _receipts = Inject<IPaymentReceiptModel>();
  IOpenPaymentReceiptViewCommand& _openView = Inject<IOpenPaymentReceiptViewCommand>();
  bool _isUnseenPaymentsListUpdated = true;
};

}  // namespace qs::payments
