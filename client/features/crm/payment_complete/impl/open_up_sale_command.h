/*
 * Opens the follow-up offer of a purchase and ends the block on catalog reloads if the offer's
 * view does not open. Execute builds the view's payload from the transaction result and spawns
 * Open, so it does not wait for the view.
 */
#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/features/crm/payment_complete/open_up_sale_command.h"

namespace qs::app {
class ICatalogReloadManager;
}
namespace qs::offers {
class IBannerCrmsCollectorModel;
}
namespace qs::store {
class IStoreProductProvider;
struct UpsaleEventPayload;
}  // namespace qs::store
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::crm {

class OpenUpSaleCommand final : public Object, public IOpenUpSaleCommand {
 public:
  // Can throw before Open has started, for example when the product has no catalog. Open's guard
  // does not exist then, so the caller has to unblock the catalogs.
  void Execute(std::shared_ptr<const store::TransactionResult> transactionResult) override;

 private:
  Task<> Open(store::UpsaleEventPayload payload);

  offers::IBannerCrmsCollectorModel& _banners = Inject<offers::IBannerCrmsCollectorModel>();
  store::IStoreProductProvider& _products = Inject<store::IStoreProductProvider>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  app::ICatalogReloadManager& _catalogs = Inject<app::ICatalogReloadManager>();
  Container& _container = Inject<Container>();
};

}  // namespace qs::crm
