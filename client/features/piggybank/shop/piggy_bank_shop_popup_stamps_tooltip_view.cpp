/*
 * Selects its own object before showing the container, so that a later deselection can tell the
 * owner to hide it.
 */
#include "client/features/piggybank/shop/piggy_bank_shop_popup_stamps_tooltip_view.h"

#include "engine/input/input_system.h"
#include "engine/scene/game_object.h"

namespace qs::piggybank {

void PiggyBankShopPopupStampsTooltipView::SetActive(bool isShown) {
  if (isShown) Engine::Current().Get<InputSystem>().Select(&Owner());
  TooltipContainer->SetActive(isShown);
}

}  // namespace qs::piggybank
