#pragma once

#include <vector>

#include "api/payments/forward.h"
#include "client/features/inbox/screens/ui/crm_inbox_multi_target_view.h"
#include "client/gui/widgets/downloadable_image.h"

namespace qs::inbox {

// An item that sells products.
class CrmInboxCatalogView final : public CrmInboxMultiTargetView {
 public:
  Ref<widgets::DownloadableImage> Picture{"_crmImage"};
  Ref<RectTransform> FlyFrom{"_flyFromTransform"};

  void SetUpView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture, Action click) override;
  void OnCrmClicked() { Click(); }

  std::shared_ptr<api::payments::ICatalogData> CatalogData;  // null if the item has no catalog
  // For the popup with the odds. Empty unless a product brings orbs.
  std::vector<std::shared_ptr<api::payments::IProduct>> RewardPackProducts;

 private:
  int SetUpCatalog();
  int SetUpSeveralTargets();
};

}  // namespace qs::inbox
