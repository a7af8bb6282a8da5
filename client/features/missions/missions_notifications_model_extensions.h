#pragma once

#include <memory>

#include "client/features/rewards/allocated_items/allocated_items_model.h"

namespace qs::notifications {
class INotificationsModel;
}

namespace qs::missions {

struct Objective;

struct MissionsNotificationsModelExtensions {
  // Queues a banner with the Zarnel points that the boost adds to the objective's first reward. Does nothing without a
  // boost, or if that reward is something else.
  static void TryShowZarnelBoostNotificationForObjective(notifications::INotificationsModel& notifications,
                                                         const std::shared_ptr<const rewards::IAllocatedItem>& boost,
                                                         const Objective& objective);
};

}  // namespace qs::missions
