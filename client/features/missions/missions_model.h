#pragma once

#include <memory>
#include <vector>

#include "base/collections/bindable_property.h"
#include "base/task.h"

namespace qs::missions {

struct Mission;
struct UpdatedObjectiveEventPayload;

class IMissionsModel {
 public:
  virtual ~IMissionsModel() = default;

  Event<const std::vector<UpdatedObjectiveEventPayload>&> ObjectivesUpdated;
  Event<> MissionsUpdatedPostprocess;  // raised after all listeners have handled an update

  // True once the first response has arrived.
  virtual collections::IBindableProperty<bool>& MissionsReceived() = 0;

  // The premium mission, if there is one, then the daily missions.
  virtual std::vector<std::shared_ptr<Mission>> DailyMissions() const = 0;
  // Fetches all missions. Concurrent callers share one request.
  virtual Task<> GetMissions() = 0;
};

}  // namespace qs::missions
