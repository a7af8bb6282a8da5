#pragma once

#include <string>
#include <vector>

#include "client/features/jackpots/jackpot_requirement.h"
#include "client/features/jackpots/notification_threshold.h"

namespace qs::jackpots {

// A jackpot as the backend's catalogue describes it. Several games can share one.
class IJackpotTemplate {
 public:
  virtual ~IJackpotTemplate() = default;

  virtual int Id() const = 0;
  virtual const std::string& Type() const = 0;
  virtual const std::vector<JackpotRequirementAdapter>& Requirements() const = 0;
  virtual const std::vector<NotificationThreshold>& NotificationThresholds() const = 0;
};

}  // namespace qs::jackpots
