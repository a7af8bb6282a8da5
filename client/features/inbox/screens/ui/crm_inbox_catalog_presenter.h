/*
 * Declares the presenter that turns a choice of product into a click and, after the backend's
 * answer, into a sale.
 */
#pragma once

#include <string>

#include "client/features/inbox/crm_inbox_payload.h"
#include "client/features/inbox/screens/ui/crm_inbox_catalog_view.h"
#include "client/features/inbox/screens/ui/crm_inbox_multi_target_item_presenter.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::inbox {

class CrmInboxCatalogPresenter final : public CrmInboxMultiTargetItemPresenter<CrmInboxCatalogView> {
 public:
  void Initialize() override;

 private:
  void ClickOption(int index) override;
  void ReactToClickResponse(const std::shared_ptr<ICrmInboxItem>& item) override;
  void ShowProductsInformation();
  void BuyFromInformation(const std::string& productId, int index);
  // Returns the position among the item's targets, or -1 if none sells the product.
  int FindTarget(const std::string& productId, int index) const;
  std::shared_ptr<const crm::CrmStoreProduct> StoreProductOf(std::shared_ptr<api::payments::IProduct> product) const;

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  // Shared with the product information view, which may keep it while it is open. Its click event
  // leads back to this presenter.
  const std::shared_ptr<CrmInboxPayload> _payload = std::make_shared<CrmInboxPayload>();
  std::shared_ptr<const crm::CrmStoreProduct> _storeProduct;  // that the player has chosen
};

}  // namespace qs::inbox
