/*
 * Connects the optional redirect button to RedirectSelected once the base class is initialized; a
 * layout without the button is valid.
 */
#include "client/features/notifications/milestone_reached_notification_view.h"

namespace qs::notifications {

void MilestoneReachedNotificationView::Initialize() {
  NotificationBaseProperties::Initialize();
  if (_redirectButton) _redirectButton->Clicked += {this, &MilestoneReachedNotificationView::OnRedirectClicked};
}

}  // namespace qs::notifications
