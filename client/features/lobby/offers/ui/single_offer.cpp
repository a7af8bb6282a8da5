/*
 * Picks out the offer that stands alone in the deals menu and records when it is opened.
 * OfferNotification caches the state of the item read last, so ReadState must follow a change of
 * item: a cached Opened makes MarkOpened return early.
 */
#include "client/features/lobby/offers/ui/single_offer.h"

#include "api/crm/records.h"
#include "client/features/crm/crm_item.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/offers/deals_menu/crm_banner_data.h"

namespace qs::lobby {

std::shared_ptr<crm::ICrmItem> SingleOffer(const offers::IBannerCrmsCollectorModel& collector) {
  const auto& banners = collector.CrmBanners();
  return banners.size() == 1 ? banners.begin()->second->CrmItem() : nullptr;
}

void OfferNotification::ReadState(const crm::ICrmItem& item) {
  _state = _notificationModel.GetDealsMenuNotificationState(item.Crm()->OfferId);
}

void OfferNotification::MarkOpened(const crm::ICrmItem& item) {
  if (_state == offers::DealsMenuNotificationState::Opened) return;
  _notificationModel.SetDealsMenuNotificationStateToOpened(item.Crm()->OfferId);
  // Takes the new state from the model instead of assuming it.
  ReadState(item);
}

}  // namespace qs::lobby
