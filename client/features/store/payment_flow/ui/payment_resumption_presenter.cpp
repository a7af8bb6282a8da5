/*
 * Blocks background restarts while a popup asks for an unfinished purchase to be resumed, and
 * opens the processing popup when its close button is clicked. The processor is fetched from the
 * store only at that click.
 */
#include "client/features/store/payment_flow/ui/payment_resumption_presenter.h"

#include "client/core/analytics/analytics_model.h"
#include "client/core/app/background_restart_manager.h"
#include "client/features/store/store_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::store {

void PaymentResumptionPresenter::Initialize() {
  _backgroundRestarts.BlockRestartInBackground();
  View().CloseClicked += {this, &PaymentResumptionPresenter::Resume};
}

void PaymentResumptionPresenter::Resume() {
  _analytics.LogPaymentResumptionStarted();
  _viewManager.OpenView(views::ViewDefinitions::PaymentResumptionProcessing,
                        {.Payload = views::Payload(_store.GetResumptionProcessor())});
}

// Balances the block taken in Initialize, which would otherwise outlast the popup.
void PaymentResumptionPresenter::Dispose() { _backgroundRestarts.UnblockRestartInBackground(); }

}  // namespace qs::store
