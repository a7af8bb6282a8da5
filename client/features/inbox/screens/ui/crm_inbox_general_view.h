#pragma once

#include "client/features/inbox/screens/ui/crm_inbox_multi_target_view.h"
#include "client/gui/widgets/downloadable_image.h"
#include "engine/scene/operation.h"

namespace qs::inbox {

// An item that leads to another place, or lets the player choose one of its targets.
class CrmInboxGeneralView final : public CrmInboxMultiTargetView {
 public:
  Ref<widgets::DownloadableImage> Picture{"_crmImage"};
  Ref<RectTransform> FlyFrom{"_flyFromTransform"};
  Ref<RectTransform> FlyTo{"_flyToTransform"};
  Operation ClickPicture{"OnCrmClicked", &CrmInboxGeneralView::OnCrmClicked};

  void SetUpView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture, Action click) override;

 private:
  void OnCrmClicked() { Click(); }
};

}  // namespace qs::inbox
