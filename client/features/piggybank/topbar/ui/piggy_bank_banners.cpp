/*
 * Fills the banners with their texts, balance and icon, and makes a banner take the input
 * selection as it appears. The selection is what later dismisses it, when it is lost to something
 * else.
 */
#include "client/features/piggybank/topbar/ui/piggy_bank_banners.h"

#include "api/piggy_banks/records.h"
#include "base/exception.h"
#include "engine/input/input_system.h"

namespace qs::piggybank {

// Without being selected first, the banner would get no deselect event, and a touch elsewhere
// would not dismiss it.
void PiggyBankNotificationBaseView::OnEnabled() { Engine::Current().Get<InputSystem>().Select(&Owner()); }

void PiggyBankNotificationGenericInfoView::Configure(const PiggyBankBaseNotification& notification) {
  const auto show = [this](const char* header, const char* info) {
    HeaderLabel->Translate(header);
    InfoLabel->Translate(info);
  };
  switch (notification.NotificationType) {
    case PiggyBankNotificationType::Upgraded:
      return show("PIGLETS:NOTIFICATION_RESET_HEADER", "PIGLETS:NOTIFICATION_RESET_DESCRIPTION");
    case PiggyBankNotificationType::Bonus:
      return show("PIGLETS:NOTIFICATION_BONUS_REMINDER_HEADER", "PIGLETS:NOTIFICATION_BONUS_REMINDER_DESCRIPTION");
    case PiggyBankNotificationType::GenericFull:
      return show("PIGLETS:NOTIFICATION_FULL_REMINDER_HEADER", "PIGLETS:NOTIFICATION_FULL_REMINDER_DESCRIPTION");
    default:
      throw ArgumentOutOfRangeException("notification");
  }
}

void PiggyBankNotificationByContributionTypeView::Configure(
    const PiggyBankContributionTypeSpecificBaseNotification& notification) {
  // Each type other than Threshold gets the header for a full bank.
  HeaderLabel->Translate(notification.NotificationType == PiggyBankNotificationType::Threshold
                             ? "PIGLETS:NOTIFICATION_THRESHOLD_LEVEL_HEADER"
                             : "PIGLETS:NOTIFICATION_THRESHOLD_FULL_HEADER");
  // The old balance must be set before the count starts. With 100 before and 150 now, the label
  // begins at 100 and runs up to 150.
  Balance->InitializeWithFormat(notification.PreviousBalance);
  Balance->IncrementTo(notification.CurrentBalance);
  Icon->SetSprite(Icons->GetSprite(notification.ContributionType, notification.DisplayLevelType));
}

}  // namespace qs::piggybank
