/*
 * Registers the notification classes with the container in two named steps: first the platform's
 * notifications together with the service that injects them, then the provider that acts on the
 * clicks which the service passes on.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/marketing/notifications/impl/android_notifications.h"
#include "client/features/marketing/notifications/impl/iterable_notification_provider.h"
#include "client/features/marketing/notifications/impl/qs_notifications_service.h"

namespace qs::marketing {
namespace {

void BindNotifications(Container& container) {
  BindSingle<INotifications, AndroidNotifications>(container);
  BindAllInterfaces<QsNotificationsService>(container);
}

const CompositionStep kSteps[] = {
    {"QsNotificationsService", BindNotifications},
    {"IterableNotificationProvider", BindAllInterfaces<IterableNotificationProvider>},
};

}  // namespace
}  // namespace qs::marketing
