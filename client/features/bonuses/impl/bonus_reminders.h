#pragma once

#include <memory>
#include <vector>

#include "api/bonuses/forward.h"
#include "base/container.h"

namespace qs::marketing {
class INotificationsService;
}

namespace qs::bonuses {

// Keeps one local notification for each bonus that is not ready yet.
class BonusReminders {
 public:
  // Cancels all earlier reminders first.
  void Reschedule(const std::vector<std::shared_ptr<api::bonuses::IScheduledBonus>>& bonuses);

 private:
  marketing::INotificationsService& _notifications = Inject<marketing::INotificationsService>();
  std::vector<int> _scheduledIds;
};

}  // namespace qs::bonuses
