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
  Event<> MissionsUpdatedPostprocess;  // after everybody has heard of an update

  // The first answer has come.
  virtual collections::IBindableProperty<bool>& MissionsReceived() = 0;

  // The premium mission, where there is one, then the daily ones.
  virtual std::vector<std::shared_ptr<Mission>> DailyMissions() const = 0;
  // Fetches all missions. Those who ask meanwhile share the answer.
  virtual Task<> GetMissions() = 0;
};

}  // namespace qs::missions
