/*
 * Runs a purchase from the tap to its end. Execute blocks restarts and catalog reloads, opens the
 * popup and starts the processor, whose events lead to OnSuccess, OnFail or OnCancel. These three
 * all begin with Finish; a failure or cancellation then lifts the reload block, while a success
 * passes the result and that duty to the completion command.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/transaction_result.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class IBackgroundRestartManager;
class ICatalogReloadManager;
}  // namespace qs::app
namespace qs::crm {
class IPaymentCompleteLocationModel;
}
namespace qs::errors {
class Error;
class IErrorReporter;
}  // namespace qs::errors
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::store {

class IPaymentCompletionCommand;
class IStoreModel;
class PurchasePopups;

class ProcessPaymentCommand final : public Object, public IProcessPaymentCommand {
 public:
  // If the popup of an earlier purchase is still opening, the new processor is cancelled at once
  // and gets no listeners.
  void Execute(std::shared_ptr<IStoreTransactionProcessor> transactionProcessor,
               bool clearPopupLayerHistoryOnTransactionSuccess,
               bool clearPopupLayerHistoryOnTransactionFailure) override;

 private:
  void ClearHistory();
  // Undoes what all endings share: the restart block and the recording. The reload block is not
  // included, because a success still needs it.
  void Finish();
  void OnSuccess(std::shared_ptr<const TransactionResult> result);
  void OnFail(const errors::Error& error);
  void OnCancel();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IPaymentCompletionCommand& _completion = Inject<IPaymentCompletionCommand>();
  crm::IPaymentCompleteLocationModel& _endLocation = Inject<crm::IPaymentCompleteLocationModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  app::IBackgroundRestartManager& _backgroundRestarts = Inject<app::IBackgroundRestartManager>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  app::ICatalogReloadManager& _catalogReloads = Inject<app::ICatalogReloadManager>();
  IStoreModel& _store = Inject<IStoreModel>();
  PurchasePopups& _popups = Inject<PurchasePopups>();
};

}  // namespace qs::store
