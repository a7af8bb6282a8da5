#pragma once

#include "client/features/charms/assets/charm_fragment_container.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/auto_hide_on_time_out.h"
#include "engine/ui/text.h"

namespace qs::charms {

// Announces that the charm in the game is fully charged. Closes by itself after a while.
class CharmChargingCompletePopupView final : public views::BaseClosableView {
 public:
  Ref<Text> CharmSkillDescription{"_charmSkillDescription"};
  Asset<CharmsBadgeAssetProvider> BadgeAssetProvider{"_charmChargeCompleteBadgeAssetProvider"};
  Ref<GameObject> BadgeContainer{"_charmBadgeContainer"};
  Ref<widgets::AutoHideOnTimeOut> TimeOutPanel{"_timeOutPanel"};

  void Initialize() override;
  // Shows no badge if the art lacks the type.
  void Configure(std::string description, const std::string& charmType, std::shared_ptr<const Sprite> icon);
};

}  // namespace qs::charms
