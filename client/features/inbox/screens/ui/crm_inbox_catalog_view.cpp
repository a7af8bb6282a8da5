/*
 * Fills the view of an item that sells products: it collects the catalogs into CatalogData and
 * creates the buttons. An item with a catalog target gets a button for each product of the main
 * catalog; other items gather catalogs from their product targets.
 */
#include "client/features/inbox/screens/ui/crm_inbox_catalog_view.h"

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "client/features/crm/crm_targets_extension.h"
#include "client/features/inbox/crm_inbox_item.h"
#include "client/features/payments/product_types.h"

template class qs::KnownComponent<qs::inbox::CrmInboxCatalogView>;

namespace qs::inbox {

using crm::CrmTargetsExtension;

void CrmInboxCatalogView::SetUpView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture, Action click) {
  CrmInboxItem = std::move(item);
  Picture->SetCachedTexture(std::move(picture));
  Click = std::move(click);
  const auto target = CrmInboxItem->Target();
  const bool isCatalog = std::dynamic_pointer_cast<api::crm::ICrmCatalogTarget>(target) != nullptr;
  // Either method also sets CatalogData and returns the number of buttons.
  const int buttons = isCatalog ? SetUpCatalog() : SetUpSeveralTargets();
  RewardPackProducts = CrmTargetsExtension::GetCatalogProducts(target);
  ConfigureBundleOddsInformation(!RewardPackProducts.empty());
  CreateButtons(buttons);
  OptionClicked += [this](int) { Click(); };
}

int CrmInboxCatalogView::SetUpCatalog() {
  // The cast to a reference throws on another type, so this may run only after the check in
  // SetUpView.
  const auto& target = dynamic_cast<const api::crm::ICrmCatalogTarget&>(*CrmInboxItem->Target());
  CatalogData = CrmTargetsExtension::CreateCatalogData(target.Catalogs);
  const auto products = CatalogData ? CatalogData->Catalog->Products : std::nullopt;
  return products ? static_cast<int>(products->size()) : 0;
}

int CrmInboxCatalogView::SetUpSeveralTargets() {
  std::vector<std::shared_ptr<api::payments::ICatalog>> catalogs;
  for (const auto& each : CrmInboxItem->Targets()) {
    const auto product = std::dynamic_pointer_cast<api::crm::ICrmProductTarget>(each);
    if (!product) continue;
    std::ranges::copy_if(product->Catalogs, std::back_inserter(catalogs),
                         [](const auto& catalog) { return catalog->Type != payments::CatalogType::Upsale; });
  }
  CatalogData = CrmTargetsExtension::CreateCatalogData(catalogs);
  // A button stands for a target here, not for a product. Three targets give three buttons if the
  // player may choose, otherwise one.
  return CrmInboxItem->IsUserChoice() ? static_cast<int>(CrmInboxItem->Targets().size()) : 1;
}

}  // namespace qs::inbox
