/*
 * Keeps the menu view in step with the offers, the VIP category and the unseen notification, and
 * reports opening and closing to the menu model. The menu can be opened by the player or by the
 * model, which may also ask for a timed close. Once the player has opened or closed it, automatic
 * opening and closing stop for the life of this presenter.
 */
#include "client/features/offers/deals_menu/ui/deals_menu_presenter.h"

#include <utility>

#include "client/core/app/alarm_scheduler.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/lobby/offers/player_level_name_decipher.h"
#include "client/features/offers/deals_menu/impl/banner_crms_collector_model.h"
#include "client/features/offers/deals_menu/impl/deals_menu_analytics_model.h"
#include "client/features/offers/deals_menu/impl/deals_menu_model.h"
#include "client/features/offers/deals_menu/impl/deals_menu_notification_model.h"

namespace qs::offers {

void DealsMenuPresenter::Initialize() {
  _player.VipCategory().Bind({this, &DealsMenuPresenter::OnVipCategory});
  View().OpenedByUser += {this, &DealsMenuPresenter::OnOpenedByUser};
  View().ClosedByUser += {this, &DealsMenuPresenter::OnClosedByUser};
  _menu.TriggerDealsMenuOpen += {this, &DealsMenuPresenter::AutoOpen};
  _notifications.WidgetNotificationEnabled().AddListenerAndCallIt({this, &DealsMenuPresenter::OnUnseenOffer});
  _offers.CrmItemsUpdated += {this, &DealsMenuPresenter::OnOffersUpdated};
  OnOffersUpdated();
}

// A menu that stays marked as open would keep all popups away.
void DealsMenuPresenter::Dispose() {
  CancelAutoClose();
  if (_isOpen) SetIsOpen(false);
}

void DealsMenuPresenter::OnVipCategory(std::string category) {
  const bool isSpecial = lobby::PlayerLevelNameDecipher::IsSpecialPlayer(category);
  // The optional starts empty, so the first category updates the button even when the result is
  // false. After that, only a change between special and not special does.
  if (std::exchange(_isSpecialPlayer, isSpecial) != isSpecial) View().UpdateDealsButton(isSpecial);
}

void DealsMenuPresenter::OnOffersUpdated() { View().UpdateMenuItems(_offers.GetPrioritizedCrmBanners()); }

void DealsMenuPresenter::OnOpenedByUser() {
  _isHandledByPlayer = true;
  SetIsOpen(true);
  _analytics.LogOpenDealsMenu();
}

void DealsMenuPresenter::OnClosedByUser() {
  _isHandledByPlayer = true;
  CancelAutoClose();
  SetIsOpen(false);
  _analytics.LogCloseDealsMenu();
}

// With 5 seconds the menu gets an alarm to close it; with 0 it opens and stays open. An earlier
// alarm is cancelled first, so it cannot cut the new opening short.
void DealsMenuPresenter::AutoOpen(int secondsToClose) {
  CancelAutoClose();
  // The view is not asked once the player has taken over, and if it declines, the model is not
  // told of an opening.
  if (_isHandledByPlayer || !View().AutoOpenMenu()) return;
  SetIsOpen(true);
  if (secondsToClose < 1) return;
  _autoClose = _alarms.ScheduleAlarm(TimeSpan::FromSeconds(secondsToClose), {this, &DealsMenuPresenter::AutoClose});
}

void DealsMenuPresenter::AutoClose() {
  // OnOpenedByUser leaves a pending alarm running, so this check keeps it from closing a menu that
  // the player has opened.
  if (_isHandledByPlayer) return;
  SetIsOpen(false);
  View().AutoCloseMenu();
}

void DealsMenuPresenter::SetIsOpen(bool isOpen) {
  _isOpen = isOpen;
  _menu.OnDealsMenuStateChanged(isOpen);
}

void DealsMenuPresenter::CancelAutoClose() {
  // The field is emptied before the cancel, so a repeated call does nothing.
  if (const auto alarm = std::exchange(_autoClose, nullptr)) alarm->Cancel();
}

}  // namespace qs::offers
