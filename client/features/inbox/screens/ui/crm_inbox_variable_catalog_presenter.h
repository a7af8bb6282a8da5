/*
 * Presents an item whose products may need to load before one can be chosen. _products is what the
 * handlers share: choices index into it, and the information view gets a copy of it along with
 * _payload.
 */
#pragma once

#include <string>

#include "client/features/inbox/crm_inbox_payload.h"
#include "client/features/inbox/screens/ui/crm_inbox_multi_target_item_presenter.h"
#include "client/features/inbox/screens/ui/crm_inbox_variable_catalog_view.h"

namespace qs::crm {
class IVariableCrmProducts;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::inbox {

class CrmInboxVariableCatalogPresenter final : public CrmInboxMultiTargetItemPresenter<CrmInboxVariableCatalogView> {
 public:
  void Initialize() override;

 private:
  void ClickOption(int index) override;
  void ReactToClickResponse(const std::shared_ptr<ICrmInboxItem>& item) override;
  Task<> ShowProducts();
  void ShowProductsInformation();
  void BuyFromInformation(const std::string& productId, int index);

  crm::IVariableCrmProducts& _variableCrms = Inject<crm::IVariableCrmProducts>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  // Shared with the information view, and never replaced, so the subscription made in Initialize
  // stays on the object that view receives.
  const std::shared_ptr<CrmInboxPayload> _payload = std::make_shared<CrmInboxPayload>();
  crm::VariableCrmStoreProducts _products;
  // Null until a valid option is chosen. It shares ownership, so the product outlives a change of
  // _products.
  std::shared_ptr<const crm::VariableCrmStoreProduct> _selected;
};

}  // namespace qs::inbox
