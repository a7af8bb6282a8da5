/*
 * Tells the view, at the start and after each offer update, whether exactly one banner exists;
 * both 0 and 2 banners give false.
 */
#include "client/features/offers/deals_menu/ui/deals_menu_container_presenter.h"

#include "client/features/offers/banner_crms_collector_model.h"

namespace qs::offers {

void DealsMenuContainerPresenter::Initialize() {
  _offers.CrmItemsUpdated += {this, &DealsMenuContainerPresenter::OnOffersUpdated};
  OnOffersUpdated();
}

void DealsMenuContainerPresenter::OnOffersUpdated() { View().SetHasOnlyOneDeal(_offers.CrmBanners().size() == 1); }

}  // namespace qs::offers
