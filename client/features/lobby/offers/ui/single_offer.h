#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/offers/deals_menu_notification_model.h"

namespace qs::crm {
class ICrmItem;
}
namespace qs::offers {
class IBannerCrmsCollectorModel;
}

namespace qs::lobby {

// An offer gets a button of its own only while it is the only one in the deals menu. Returns null otherwise.
std::shared_ptr<crm::ICrmItem> SingleOffer(const offers::IBannerCrmsCollectorModel& collector);

// Tells the deals menu, once, that the player has opened the offer on a button.
class OfferNotification {
 public:
  void ReadState(const crm::ICrmItem& item);
  void MarkOpened(const crm::ICrmItem& item);

 private:
  offers::IDealsMenuNotificationModel& _notificationModel = Inject<offers::IDealsMenuNotificationModel>();
  offers::DealsMenuNotificationState _state = offers::DealsMenuNotificationState::UnSeen;
};

}  // namespace qs::lobby
