/*
 * Turns bonuses into notifications on the device that tell the player when a bonus becomes ready.
 * A call cancels what the last call scheduled and starts afresh from the list it gets, so that
 * list must hold every bonus that still needs a reminder.
 */
#include "client/features/bonuses/impl/bonus_reminders.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <string>
#include <utility>

#include "client/features/bonuses/scheduled_bonus_extensions.h"
#include "client/features/marketing/notifications_service.h"

namespace qs::bonuses {
namespace {

// Rounds up, so that the notification does not come before the bonus is ready: 88.3 seconds left
// give a delay of 89.
marketing::LocalNotification ReminderOf(api::bonuses::IBonus& bonus, TimeSpan remaining) {
  // The limit matters only if the player has set the device's clock back by decades.
  const double seconds = std::min<double>(std::ceil(remaining.TotalSeconds()), std::numeric_limits<int>::max());
  return {
      .Title = bonus.NotificationTitle,
      .Text = bonus.NotificationText,
      .Data = {{"ref", bonus.NotificationRef},
               {"ca", std::to_string(bonus.NotificationCampaign)},
               {"ch", std::to_string(bonus.NotificationChannel)}},
      .Profile = bonus.NotificationProfile,
      .SecondsDelay = static_cast<int>(seconds),
      .LocalisedTitleKey = bonus.LocalisedNotificationTitle,
      .LocalisedTextKey = bonus.LocalisedNotificationText,
  };
}

}  // namespace

void BonusReminders::Reschedule(const std::vector<std::shared_ptr<api::bonuses::IScheduledBonus>>& bonuses) {
  for (const int id : std::exchange(_scheduledIds, {})) _notifications.CancelNotification(id);
  for (const auto& each : bonuses) {
    const TimeSpan remaining = ScheduledBonusExtensions::GetTimeRemaining(*each);
    if (remaining == TimeSpan()) continue;
    // No id comes back when nothing was scheduled, so there is nothing to cancel later.
    if (const auto id = _notifications.TryScheduleNotification(ReminderOf(*each, remaining))) {
      _scheduledIds.push_back(*id);
    }
  }
}

}  // namespace qs::bonuses
