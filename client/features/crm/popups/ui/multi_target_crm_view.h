#pragma once

#include "client/features/crm/popups/crm_with_image_view.h"
#include "client/features/rewards/item_views/reward_size_width_fitter.h"

namespace qs::crm {

// The picture of an offer. The player taps either the picture or one of the buttons on it.
class MultiTargetCrmView : public CrmWithImageView {
 public:
  Event<> ImageClicked;
  Event<int> OptionClicked;  // with the button's position
  Event<> ProductsInformationClicked;

  Ref<GameObject> OrbPurchaseDisclaimer{"_orbPurchaseDisclaimer"};
  Ref<GameObject> OptionContainer{"_container"};
  TemplateRef<GameObject> OptionTemplate{"_buttonTemplate"};
  Ref<Button> OddsInfoButton{"_bundleOddsInfoButton"};
  Ref<rewards::RewardSizeWidthFitter> OddsInfoFitter{"_bundleOddsInfoButtonWidthFitter"};

  void Initialize() override;

  void ConfigureOneButton();
  void CreateButtons(int count);
  void ConfigureProductInformation(bool showsDisclaimer, bool showsOddsButton);

 private:
  virtual GameObject& ContainerFor(int) const { return *OptionContainer; }
};

class MultiTargetCrmViewPortrait : public MultiTargetCrmView {
 public:
  Ref<GameObject> WideOptionContainer{"_containerWide"};  // for more than two buttons

 private:
  GameObject& ContainerFor(int count) const override { return count > 2 ? *WideOptionContainer : *OptionContainer; }
};

class CatalogCrmView final : public MultiTargetCrmView {};
class CatalogCrmViewPortrait final : public MultiTargetCrmViewPortrait {};

}  // namespace qs::crm
