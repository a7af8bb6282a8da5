#include "client/features/store/payment_flow/impl/process_payment_command.h"

#include <utility>

#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/background_restart_manager.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/crm/payment_complete/payment_complete_location_model.h"
#include "client/features/store/payment_completion_command.h"
#include "client/features/store/payment_flow/impl/purchase_popups.h"
#include "client/features/store/store_model.h"
#include "client/features/store/store_transaction_processor.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::store {

void ProcessPaymentCommand::Execute(std::shared_ptr<IStoreTransactionProcessor> transactionProcessor,
                                    bool clearPopupLayerHistoryOnTransactionSuccess,
                                    bool clearPopupLayerHistoryOnTransactionFailure) {
  IStoreTransactionProcessor& purchase = *transactionProcessor;
  _endLocation.StartPurchase();
  // The player tapped twice. The store would refuse the second purchase with an error, on top of the first one.
  if (_popups.IsOpening()) return purchase.OnCancel();

  // The popup replaces the screen that owns this command, so the listeners keep the command alive. The history is
  // cleared first, because the command's own listeners close popups, which leads back into it.
  const auto self = Self(this);
  if (clearPopupLayerHistoryOnTransactionFailure) {
    purchase.OnCancel += [self] { self->ClearHistory(); };
    purchase.OnFail += [self](const errors::Error&) { self->ClearHistory(); };
  }
  if (clearPopupLayerHistoryOnTransactionSuccess) {
    purchase.OnSuccess += [self](const std::shared_ptr<const TransactionResult>&) { self->ClearHistory(); };
  }

  _interactions.StartRecording(monitoring::Interaction::Payments);
  _popups.Open();
  _backgroundRestarts.BlockRestartInBackground();
  purchase.OnSuccess += [self](std::shared_ptr<const TransactionResult> result) { self->OnSuccess(std::move(result)); };
  purchase.OnFail += [self](const errors::Error& error) { self->OnFail(error); };
  purchase.OnCancel += [self] { self->OnCancel(); };
  _catalogReloads.BlockCatalogReload();
  purchase.ProcessPayment();
}

void ProcessPaymentCommand::ClearHistory() { _viewManager.ClearHistory(views::ViewLayerNames::Popups); }

void ProcessPaymentCommand::Finish() {
  _backgroundRestarts.UnblockRestartInBackground();
  _interactions.StopRecording();
  // The player may have paid without receiving the product, and must then be asked to finish the purchase, even if
  // asked before.
  _store.SetResumptionAttempted(false);
}

void ProcessPaymentCommand::OnSuccess(std::shared_ptr<const TransactionResult> result) {
  Finish();
  _popups.ExpectUnblocking();
  _completion.Execute(std::move(result));
}

void ProcessPaymentCommand::OnFail(const errors::Error& error) {
  Finish();
  _endLocation.ClearEndLocation();
  _catalogReloads.UnBlockCatalogReload();
  if (error.IsEqual(errors::PaymentError::PaymentUserCanceled())) return _popups.Close();
  _errorReporter.Report(error, _popups.CloseAction());
}

void ProcessPaymentCommand::OnCancel() {
  Finish();
  _popups.Close();
  _catalogReloads.UnBlockCatalogReload();
}

}  // namespace qs::store
