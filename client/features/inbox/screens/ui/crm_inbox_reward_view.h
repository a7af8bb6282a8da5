/*
 * Holds the parts of the view for a reward item, whose click goes out through the collect button.
 */
#pragma once

#include "client/features/inbox/screens/ui/crm_inbox_sub_view.h"
#include "client/gui/widgets/downloadable_image.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::inbox {

// An item that gives rewards.
class CrmInboxRewardView final : public CrmInboxSubView {
 public:
  Ref<RectTransform> FlyFrom{"_flyFromTransform"};
  Ref<RectTransform> FlyTo{"_flyToTransform"};
  // CrmInboxRewardPresenter disables it on an accepted click and enables it again after the last
  // reward.
  Ref<Button> CollectButton{"_button"};
  Ref<widgets::DownloadableImage> Picture{"_crmImage"};

  void SetUpView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture, Action click) override;
};

}  // namespace qs::inbox
