#pragma once

#include "client/features/lobby/offers/deal_button_variant.h"
#include "client/gui/widgets/outside_touch_detector.h"
#include "client/gui/widgets/simple_tooltip.h"
#include "engine/assets/data_asset.h"

namespace qs::offers {

// One look of the button with the menu. The menu is a part of it.
class DealsMenuButtonVariant final : public lobby::DealButtonVariant {
 public:
  Event<> WindowOpened;
  Event<> WindowClosed;
  Event<> ClickedOutside;

  Ref<widgets::SimpleTooltip> DisabledTooltip{"_disabledTooltip"};
  Ref<GameObject> ItemsContainer{"_itemsContainer"};
  Ref<widgets::OutsideTouchDetector> TouchDetector{"_outsideTouchDetector"};
  Ref<GameObject> NotificationBadge{"_notificationBadge"};

  void OpenMenuView();
  void CloseMenuView();
  // Shows the button. While it is disabled, a click only explains that there are no offers.
  void SetViewDisplay(bool isEnabled, Action onClick);
  void SetUnseenNotificationBadge(bool isEnabled) { NotificationBadge->SetActive(isEnabled); }

 private:
  void OnCreated() override;
};

class DealsMenuButtonProvider final : public DataAsset {
 public:
  TemplateRef<DealsMenuButtonVariant> DefaultButton{"_defaultButton"};
  TemplateRef<DealsMenuButtonVariant> SpecialsButton{"_specialsButton"};  // for VIP players

  DealsMenuButtonVariant& CreateDealsMenuButton(GameObject& parent, bool isSpecial) const {
    return (isSpecial ? SpecialsButton : DefaultButton).Create(&parent);
  }
};

}  // namespace qs::offers
