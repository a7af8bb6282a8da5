/*
 * Reports an offer as shown when its menu item starts and sets its unread badge from the stored
 * notification state. A click marks the offer as opened before the open command runs.
 */
#include "client/features/offers/deals_menu/ui/deals_menu_item_presenter.h"

#include "client/features/crm/crm_item.h"
#include "client/features/offers/deals_menu_notification_model.h"
#include "client/features/offers/open_deals_menu_item_command.h"

namespace qs::offers {

void DealsMenuItemPresenter::Initialize() {
  View().CrmItem()->Shown(crm::CrmAction::Primary);
  View().DealsMenuItemClicked += {this, &DealsMenuItemPresenter::OnClicked};
  View().SetUnreadNotificationBadge(!IsOpened());
}

void DealsMenuItemPresenter::OnClicked() {
  // This shared pointer keeps the offer alive until the command returns, even if its view goes
  // away.
  const auto item = View().CrmItem();
  if (!IsOpened()) _notifications.SetDealsMenuNotificationStateToOpened(item->OfferId());
  _open.Execute(item);
}

bool DealsMenuItemPresenter::IsOpened() const {
  return _notifications.GetDealsMenuNotificationState(View().CrmItem()->OfferId()) ==
         DealsMenuNotificationState::Opened;
}

}  // namespace qs::offers
