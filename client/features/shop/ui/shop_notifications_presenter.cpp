/*
 * Shows a message when the model asks for one and hides it when a shop item is used.
 */
#include "client/features/shop/ui/shop_notifications_presenter.h"

#include "client/features/shop/shop_notifications_model.h"

namespace qs::shop {

void ShopNotificationsPresenter::Initialize() {
  if (!_model.AreNotificationsEnabled()) return;
  _model.ShopItemInteracted += {this, &ShopNotificationsPresenter::Hide};
  _model.ShopNotificationVisibilityStatusUpdated += {this, &ShopNotificationsPresenter::OnVisibilityStatusUpdated};
}

void ShopNotificationsPresenter::OnVisibilityStatusUpdated(bool show) {
  // False does not hide anything: like a missing message, it just ends the call. Hiding goes
  // through ShopItemInteracted.
  const auto message = show ? _model.GetNotificationMessage() : std::nullopt;
  if (!message) return;
  View().SetNotificationMessage(message->MessageFormat, message->MessageValue);
  View().ShowNotification();
}

}  // namespace qs::shop
