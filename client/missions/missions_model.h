#pragma once

#include <memory>
#include <vector>

#include "base/task.h"

namespace qs::missions {

struct Mission;

class IMissionsModel {
 public:
  virtual ~IMissionsModel() = default;

  // The premium mission, where there is one, then the daily ones.
  virtual std::vector<std::shared_ptr<Mission>> DailyMissions() const = 0;
  // Fetches all missions. Those who ask meanwhile share the answer.
  virtual Task<> GetMissions() = 0;
};

}  // namespace qs::missions
