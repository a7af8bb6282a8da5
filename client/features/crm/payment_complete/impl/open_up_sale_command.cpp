#include "client/features/crm/payment_complete/impl/open_up_sale_command.h"

#include "base/scope_guard.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/store/store_product_provider.h"
#include "client/features/store/upsale/upsale_event_payload.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {

using rewards::AwardExtensions;

void OpenUpSaleCommand::Execute(std::shared_ptr<const store::TransactionResult> transactionResult) {
  const store::TransactionResult& bought = *transactionResult;
  _banners.RemoveSpecialOfferCrm(bought.OfferId.value_or(""));
  Spawn(Open({
      .BundleHasOrbs = AwardExtensions::HasType(bought.Awards, rewards::AwardType::RewardPack),
      .BundleHasCards = rewards::AwardSeq(bought.Awards).Any(AwardExtensions::IsCollectablesCardAward),
      .UpsaleOffer = bought.UpsaleOffer,
      .ProductType = bought.ProductType,
      .PurchasedProductCatalogId = _products.GetCatalogTypeForProductId(bought.ProductId),
  }));
}

// The purchase has blocked the reloads of the catalogs, and the offer's popup unblocks them when it closes. If it does
// not open, nobody else would.
Task<> OpenUpSaleCommand::Open(store::UpsaleEventPayload payload) {
  bool isOpen = false;
  const ScopeGuard unblock(Action(&_container, [&] {
    if (!isOpen) _catalogs.UnBlockCatalogReload();
  }));
  const Task<> opening =
      _viewManager.OpenViewAsync(views::ViewDefinitions::UpsaleSlotView, views::Payload(std::move(payload)));
  opening.Ignore();  // the view manager reports a failure itself
  co_await opening.Ended();
  isOpen = !opening.IsFailed();
}

}  // namespace qs::crm
