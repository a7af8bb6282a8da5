#pragma once

#include <memory>

#include "client/features/crm/popups/ui/selling_crm_presenter.h"

namespace qs::crm {

// A CRM that sells the products of a catalog, each with a button of its own.
class CatalogCrmPresenter final : public SellingCrmPresenter {
 public:
  void SetPayload(std::shared_ptr<ICrmPayload> payload) override;
  void Initialize() override;

 protected:
  void OnTransitionInFinished() override;

 private:
  std::shared_ptr<const CrmStoreProduct> StoreProductOf(std::shared_ptr<api::payments::IProduct> product) const;
  void OnOptionClicked(int index);
  void ShowProductInformation();

  std::shared_ptr<api::payments::ICatalog> _catalog;  // null if the CRM has none that it could sell from
  std::shared_ptr<api::payments::ICatalog> _upsaleCatalog;
};

}  // namespace qs::crm
