/*
 * Shows the skill text and the badge of a charm, and routes the time-out into the same handler as
 * the close button, so both ways of closing behave alike.
 */
#include "client/features/charms/in_game/ui/charm_charging_complete_popup_view.h"

#include <utility>

namespace qs::charms {

void CharmChargingCompletePopupView::Initialize() {
  BaseClosableView::Initialize();
  TimeOutPanel->OnTimeOutTriggered += {this, &CharmChargingCompletePopupView::OnCloseButtonClick};
}

void CharmChargingCompletePopupView::Configure(std::string description, const std::string& charmType,
                                               std::shared_ptr<const Sprite> icon) {
  CharmSkillDescription->SetText(std::move(description));
  // The badge is looked up by charm type and may be null.
  const auto badge = BadgeAssetProvider->GetAsset(charmType);
  if (badge) badge->CharmBadge.Create(&*BadgeContainer).SetupBadge(std::move(icon));
}

}  // namespace qs::charms
