/*
 * Declares the presenter that joins the deals menu view with the offer, notification, analytics
 * and alarm services. Its few fields remember who controls the menu and whether the model still
 * counts it as open.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/features/offers/deals_menu/ui/deals_menu_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::account {
class IPlayerInfoStorage;
}
namespace qs::app {
class IAlarm;
class IAlarmScheduler;
}  // namespace qs::app

namespace qs::offers {

class BannerCrmsCollectorModel;
class DealsMenuAnalyticsModel;
class DealsMenuModel;
class DealsMenuNotificationModel;

class DealsMenuPresenter final : public views::BasePresenter<DealsMenuView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnVipCategory(std::string category);
  void OnOffersUpdated();
  void OnUnseenOffer(bool hasUnseenOffer) { View().SetUnseenNotificationBadge(hasUnseenOffer); }
  void OnOpenedByUser();
  void OnClosedByUser();
  void AutoOpen(int secondsToClose);
  void AutoClose();
  void SetIsOpen(bool isOpen);
  void CancelAutoClose();

  account::IPlayerInfoStorage& _player = Inject<account::IPlayerInfoStorage>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  BannerCrmsCollectorModel& _offers = Inject<BannerCrmsCollectorModel>();
  DealsMenuModel& _menu = Inject<DealsMenuModel>();
  DealsMenuNotificationModel& _notifications = Inject<DealsMenuNotificationModel>();
  DealsMenuAnalyticsModel& _analytics = Inject<DealsMenuAnalyticsModel>();

  // Empty until the first VIP category arrives, which makes that first value count as a change.
  std::optional<bool> _isSpecialPlayer;
  // The alarm of the latest timed opening, kept so that it can be cancelled; null when none was
  // set or after a cancel.
  std::shared_ptr<app::IAlarm> _autoClose;
  // The last state reported to the menu model. Dispose uses it to report a close only if an
  // opening is still outstanding.
  bool _isOpen = false;
  bool _isHandledByPlayer = false;  // the menu then no longer opens or closes by itself
};

}  // namespace qs::offers
