/*
 * Switches between the menu and the two containers for a single offer. A change that arrives while
 * the menu is busy stays in the flag, and a later menu state change applies it.
 */
#include "client/features/offers/deals_menu/ui/deals_menu_container_view.h"

#include "engine/scene/game_object.h"

namespace qs::offers {

void DealsMenuContainerView::Initialize() {
  Menu->MenuState().OnChange += {this, [this](DealsMenuState) { Refresh(); }};
}

void DealsMenuContainerView::SetHasOnlyOneDeal(bool hasOnlyOneDeal) {
  _hasOnlyOneDeal = hasOnlyOneDeal;
  Refresh();
}

void DealsMenuContainerView::Refresh() {
  if (Menu->IsBusy()) return;  // called again when the menu has closed
  SingleDealButtonContainer->SetActive(_hasOnlyOneDeal);
  DirectOfferButtonContainer->SetActive(_hasOnlyOneDeal);
  Menu->Owner().SetActive(!_hasOnlyOneDeal);
}

}  // namespace qs::offers
