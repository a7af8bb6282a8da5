/*
 * Registers what the popups need after a purchase: the location model, the two commands,
 * PurchaseCollection and the presenters of three views. The steps are found by name, and the one
 * called OpenUpSaleCommand runs the whole installer class, so it brings the presenters too.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crm/payment_complete/impl/open_up_sale_command.h"
#include "client/features/crm/payment_complete/impl/payment_complete_end_location_command.h"
#include "client/features/crm/payment_complete/impl/payment_complete_location_model.h"
#include "client/features/crm/payment_complete/ui/bundle_payment_complete_popup_presenter.h"
#include "client/features/crm/payment_complete/ui/promotion_bundle_payment_complete_presenter.h"
#include "client/features/crm/payment_complete/ui/upsale_resumption_presenter.h"

namespace qs::crm {
namespace {

class PaymentCompleteInstaller final : public Installer {
  void BindCommands() override {
    Transient<IOpenUpSaleCommand, OpenUpSaleCommand>();
    // Transient, because each instance remembers whether its popup still has to unblock the
    // catalogs. A shared one would stay spent after the first purchase.
    GetContainer().Bind<PurchaseCollection>().Transient();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<BundlePaymentCompletePopupView, BundlePaymentCompletePopupPresenter>();
    binder.Bind<PromotionBundlePaymentCompleteView, PromotionBundlePaymentCompletePresenter>();
    binder.Bind<UpsaleResumptionView, UpsaleResumptionPresenter>();
  }
};

// The test fixture binds these steps by their names, so a renamed step must be renamed there as
// well.
const CompositionStep kPaymentCompleteSteps[] = {
    {"PaymentCompleteLocationModel", BindModel<IPaymentCompleteLocationModel, PaymentCompleteLocationModel>},
    {"PaymentCompleteEndLocationCommand",
     BindTransient<IPaymentCompleteEndLocationCommand, PaymentCompleteEndLocationCommand>},
    {"OpenUpSaleCommand", Install<PaymentCompleteInstaller>},
};

}  // namespace
}  // namespace qs::crm
