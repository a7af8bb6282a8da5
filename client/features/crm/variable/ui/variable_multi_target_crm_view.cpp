/*
 * Picks the template by the CRM's internal name, puts a copy into the container, fills it and
 * relays its clicks.
 */
#include "client/features/crm/variable/ui/variable_multi_target_crm_view.h"

namespace qs::crm {

void VariableMultiTargetCrmView::SetupView(const std::string& crmInternalName,
                                           const VariableCrmStoreProducts& products) {
  VariableCrmDisclaimers::Show(products, *LegalDisclaimer, *LegalDisclaimerWithBonusReady);
  const VariableCrmTemplate* original = Templates->GetTemplate(crmInternalName);
  // Hidden before the early return, so that a CRM without a template shows no odds button.
  BundleOddsInfoButton->Owner().SetActive(false);
  if (!original) return;

  auto& shown = Instantiate(*original, Container.Get());
  shown.Initialise(products);
  shown.TriggerPurchase += {this, &VariableMultiTargetCrmView::OnOptionClicked};
  BundleOddsInfoButton->Owner().SetActive(shown.ContainsBundles());
  BundleOddsInfoButtonWidthFitter->Fit();
  BundleOddsInfoButton->Clicked += {this, &VariableMultiTargetCrmView::OnProductsInformationClicked};
  // Comes after the tiles are filled, because it measures the template's width.
  shown.ScaleForImageContainer(*ImageContainer, *ImageLayout);
}

}  // namespace qs::crm
