/*
 * Declares the panel that shows the player's tier, and the presenter that fills it from the tier
 * rewards and the season's assets. The view holds two sets of an image and a text container, and
 * the presenter decides which text is visible.
 */
#pragma once

#include <memory>

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/image.h"

namespace qs::rewards {
class ITierRewardsModel;
}
namespace qs::seasons {
class ISeasonAssetsDownloadManager;
}

namespace qs::bonuses {

// Shows the player's tier beside the reels. The first tier has a text of its own.
class HoldAndSpinBonusTierView final : public views::SubView {
 public:
  Ref<Image> TierOneImage{"_tierOneImage"};
  Ref<Image> OtherTiersImage{"_otherTiersImage"};
  Ref<GameObject> TierOneTextContainer{"_tierOneTextContainer"};
  Ref<GameObject> OtherTiersTextContainer{"_otherTiersTextContainer"};

  void SetTierSprite(const std::shared_ptr<const Sprite>& sprite);
  // Exactly one of the two text containers is active afterwards. The index counts from 0, so index
  // 0 shows the first tier's text and index 1 the other. A missing tier counts as the first.
  void SetIsMoreThanTierOne(bool isMore);
};

class HoldAndSpinBonusTierPresenter final : public views::BasePresenter<HoldAndSpinBonusTierView> {
 public:
  void Initialize() override;

 private:
  seasons::ISeasonAssetsDownloadManager& _seasonAssets = Inject<seasons::ISeasonAssetsDownloadManager>();
  rewards::ITierRewardsModel& _tierRewardsModel = Inject<rewards::ITierRewardsModel>();
};

}  // namespace qs::bonuses
