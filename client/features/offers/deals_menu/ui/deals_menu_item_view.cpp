/*
 * Fills a menu item from its banner data and follows the offer's time until it expires or is
 * clicked. The provider picks the template by the kind of offer. SetData has to come before the
 * item's presenter starts, because the presenter reads the CRM item through this data.
 */
#include "client/features/offers/deals_menu/ui/deals_menu_item_view.h"

#include <utility>

#include "api/crm/records.h"
#include "client/features/crm/crm_item_extensions.h"
#include "engine/scene/game_object.h"

namespace qs::offers {

// Meant for one call per view, since a second call would subscribe the handlers again. The offer
// must not be null.
void DealsMenuItemView::SetData(std::shared_ptr<CrmBannerData> offer) {
  _offer = std::move(offer);
  OfferButton->Clicked += {this, &DealsMenuItemView::OnClicked};
  TimerContainer->SetActive(_offer->CanExpire());
  if (!_offer->CanExpire()) return;
  ShowTime(_offer->RemainingTime());
  _offer->TimeChanged += {this, &DealsMenuItemView::ShowTime};
  _offer->AboutToExpire += {this, &DealsMenuItemView::OnAboutToExpire};
  _offer->Expired += {this, &DealsMenuItemView::OnExpired};
  // The offer may already be close to its end when the view is made, so the starting look is
  // chosen here and not left to AboutToExpire.
  ItemAnimator->SetTrigger(_offer->IsAboutToExpire() ? "LowTimer" : "NormalTimer");
}

void DealsMenuItemView::ShowTime(TimeSpan remaining) {
  for (const auto& each : Timers) each->SetTime(remaining);
}

void DealsMenuItemView::OnExpired() {
  OfferButton->Interactable = false;
  ItemAnimator->SetTrigger("ExpiredTimer");
}

void DealsMenuItemView::OnClicked() {
  _offer->Expired -= {this, &DealsMenuItemView::OnExpired};  // an offer that leads to a feature leaves the menu
  OfferButton->Interactable = false;
  SetUnreadNotificationBadge(false);
  DealsMenuItemClicked();
}

DealsMenuItemView& DealsMenuItemProvider::CreateDealsMenuItem(GameObject& parent, const crm::ICrmItem& item) const {
  const auto type = crm::CrmItemExtensions::GetUiElementType(item);
  for (const auto& each : DirectItems) {
    // The first matching entry wins, so with duplicate types the later ones are not used.
    if (*each->DirectOfferType == type) return each->Item.Create(&parent);
  }
  return (crm::CrmItemExtensions::HasAppChargeUrlTarget(item) ? WebStoreItem : SalesItem).Create(&parent);
}

}  // namespace qs::offers
