/*
 * Sets up a product item in two steps, because the products may arrive later than the item:
 * SetUpView comes first, then InitializeButtons. ToggleLoadingScreen covers the wait between them.
 */
#pragma once

#include "client/features/crm/variable/variable_crm_template.h"
#include "client/features/inbox/screens/ui/crm_inbox_multi_target_view.h"
#include "client/gui/widgets/downloadable_image.h"
#include "engine/assets/asset_field.h"

namespace qs::inbox {

// An item whose products lie over its picture, in a template.
class CrmInboxVariableCatalogView final : public CrmInboxMultiTargetView {
 public:
  Ref<widgets::DownloadableImage> Picture{"_crmImage"};
  Asset<crm::VariableCrmTemplateProvider> Templates{"_templateProvider"};
  Ref<GameObject> MainContainer{"_mainContainer"};  // of the template
  Ref<RectTransform> ImageContainer{"_imageContainer"};
  Ref<RectTransform> ImageLayout{"_layoutGroup"};
  Ref<GameObject> LegalDisclaimer{"_legalDisclaimer"};
  Ref<GameObject> LegalDisclaimerWithBonusReady{"_legalDisclaimerWithBonusReady"};

  void SetUpView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture, Action click) override;
  void InitializeButtons(const crm::VariableCrmStoreProducts& products);
  void ToggleLoadingScreen(bool isLoading);
  // For a product chosen outside this view. SetUpView must have set Click, and the option must be
  // chosen beforehand.
  void HandleCrmClick() { Click(); }

 private:
  void OnTileChosen(int index);
  void ScaleTemplate();

  // Stays null if no template matches the item's internal name, so each later use checks it.
  Handle<crm::VariableCrmTemplate> _template;
};

}  // namespace qs::inbox
