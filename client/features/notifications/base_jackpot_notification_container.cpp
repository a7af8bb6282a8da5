/*
 * Feeds piggy bank notifications into the shared banner queue, using the factory that SetupView
 * creates. Without a template source there is no factory, and the notifications are dropped.
 */
#include "client/features/notifications/base_jackpot_notification_container.h"

namespace qs::notifications {

void BaseJackpotNotificationContainer::SetupView(std::shared_ptr<GameObject> zarnelPiggyBankCostume) {
  if (!_piggyBankNotificationTemplateSource) return;
  _piggyBankNotificationFactory = _piggyBankNotificationTemplateSource->CreateFactory(
      *_piggyBankNotificationContainer, std::move(zarnelPiggyBankCostume));
}

void BaseJackpotNotificationContainer::ProcessPiggyBankNotification(std::shared_ptr<INotification> notification) {
  if (!_piggyBankNotificationFactory) return;
  // The request holds its own share of the factory, so it still works if SetupView replaces the
  // member before the banner's turn.
  EnqueueNotification({std::move(notification), [factory = _piggyBankNotificationFactory](const INotification& news) {
                         return factory->CreateNotification(news);
                       }});
}

}  // namespace qs::notifications
