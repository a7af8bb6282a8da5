/*
 * Lays a template with products over an item's picture. SetUpView finds the template by the
 * delivery method's internal name, and InitializeButtons fills it once the products are known. The
 * template is scaled after both the filling and the picture's download, as either may come last.
 */
#include "client/features/inbox/screens/ui/crm_inbox_variable_catalog_view.h"

#include "api/crm/records.h"
#include "base/log/log.h"
#include "client/features/inbox/crm_inbox_item.h"

template class qs::KnownComponent<qs::inbox::CrmInboxVariableCatalogView>;

namespace qs::inbox {

void CrmInboxVariableCatalogView::SetUpView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture,
                                            Action click) {
  CrmInboxItem = std::move(item);
  Picture->SetCachedTexture(std::move(picture));
  // Set before the early return below, because HandleCrmClick needs it even when no template is
  // found.
  Click = std::move(click);
  const std::string& name = CrmInboxItem->Data()->DeliveryMethod->InternalName;
  const crm::VariableCrmTemplate* const original = Templates->GetTemplate(name);
  if (!original) return Log::Warn(this, "There is no template for internal name: '{0}'", name);
  _template = &Instantiate(*original, MainContainer.Get());
  _template->TriggerPurchase += {this, &CrmInboxVariableCatalogView::OnTileChosen};
  Picture->ImageDownloaded += {this, &CrmInboxVariableCatalogView::ScaleTemplate};
}

void CrmInboxVariableCatalogView::InitializeButtons(const crm::VariableCrmStoreProducts& products) {
  if (products.empty()) return MainContainer->SetActive(false);  // the backend's mistake, which is reported already
  if (_template) _template->Initialise(products);
  ConfigureBundleOddsInformation(_template && _template->ContainsBundles());
  ScaleTemplate();
  crm::VariableCrmDisclaimers::Show(products, *LegalDisclaimer, *LegalDisclaimerWithBonusReady);
}

void CrmInboxVariableCatalogView::ScaleTemplate() {
  if (_template) _template->ScaleForImageContainer(*ImageContainer, *ImageLayout);
}

void CrmInboxVariableCatalogView::OnTileChosen(int index) {
  // The presenter notes the product and its target during this call, so it must come before the
  // click that leads to the sale.
  OptionClicked(index);
  Click();
}

void CrmInboxVariableCatalogView::ToggleLoadingScreen(bool isLoading) {
  ToggleLoadingRequested(isLoading);
  // Leaving the loading state shows the container again, so InitializeButtons must run afterwards
  // to hide it for an empty list.
  MainContainer->SetActive(!isLoading);
}

}  // namespace qs::inbox
