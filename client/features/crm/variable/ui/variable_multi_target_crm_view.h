/*
 * Declares the view that places a template's tiles over the CRM's image. Clicks travel upwards
 * through events, from tile to template to this view and on to its presenter, and the position
 * stays the same on the way.
 */
#pragma once

#include <string>

#include "client/features/crm/popups/crm_with_image_view.h"
#include "client/features/crm/variable/variable_crm_template.h"
#include "client/features/rewards/item_views/reward_size_width_fitter.h"
#include "engine/assets/asset_field.h"

namespace qs::crm {

// Shows the picture of a variable CRM, with its template over it.
class VariableMultiTargetCrmView final : public CrmWithImageView {
 public:
  Event<int> OptionClicked;  // with the position of the product
  Event<> ProductsInformationClicked;

  Ref<GameObject> Container{"_container"};  // of the template
  Ref<RectTransform> ImageContainer{"_imageContainer"};
  Ref<RectTransform> ImageLayout{"_layoutGroup"};
  // Active only while the chosen template shows an orb.
  Ref<Button> BundleOddsInfoButton{"_bundleOddsInfoButton"};
  Ref<rewards::RewardSizeWidthFitter> BundleOddsInfoButtonWidthFitter{"_bundleOddsInfoButtonWidthFitter"};
  Asset<VariableCrmTemplateProvider> Templates{"_templateProvider"};
  // SetupView makes exactly one of the two disclaimers active.
  Ref<GameObject> LegalDisclaimer{"_legalDisclaimer"};
  Ref<GameObject> LegalDisclaimerWithBonusReady{"_legalDisclaimerWithBonusReady"};

  void SetupView(const std::string& crmInternalName, const VariableCrmStoreProducts& products);

 private:
  // Passes the template's event on, so that the presenter needs to know only the view.
  void OnOptionClicked(int index) { OptionClicked(index); }
  void OnProductsInformationClicked() { ProductsInformationClicked(); }
};

}  // namespace qs::crm
