/*
 * Joins the receipts feature to the client through constants that are constructed during static
 * initialisation, so nothing has to call into this code by name. The composition step binds the
 * models, the command and the popup's presenter; the loading step and the catch-up step then reach
 * the model through its interface.
 */
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/payments/receipts/impl/open_payment_receipt_view_command.h"
#include "client/features/payments/receipts/impl/payment_receipt_handler.h"
#include "client/features/payments/receipts/impl/payment_receipt_model.h"
#include "client/features/payments/receipts/impl/payment_receipts_analytics_model.h"
#include "client/features/payments/receipts/ui/payment_receipts_popup_presenter.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::payments {
namespace {

class PaymentReceiptInstaller final : public Installer {
  void BindModels() override {
    Model<IPaymentReceiptModel, PaymentReceiptModel>();
    Model<IPaymentReceiptsAnalyticsModel, PaymentReceiptsAnalyticsModel>();
  }
  void BindCommands() override { Transient<IOpenPaymentReceiptViewCommand, OpenPaymentReceiptViewCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<PaymentReceiptsPopupView, PaymentReceiptsPopupPresenter>();
  }
};

// The fixture of the tests picks this step by its name, so a rename has to be made there too.
const CompositionStep kReceiptsStep("PaymentReceiptInstaller", Install<PaymentReceiptInstaller>);

const preloader::LoadingStep kReceiptsLoadingStep(
    "PaymentReceiptModel", preloader::With<IPaymentReceiptModel>(&IPaymentReceiptModel::DownloadBundle));

const app::CatchUpStep kCatchUp{"/payments/unseen_payments",
                                preloader::With<IPaymentReceiptModel>(&IPaymentReceiptModel::FetchUnseenPayments)};

// The handler's test looks the slot up by this name in the lobby's order.
const popups::HandlerSlot kReceiptsHandler("PaymentReceiptHandler", popups::MakeHandler<PaymentReceiptHandler>);

}  // namespace
}  // namespace qs::payments
