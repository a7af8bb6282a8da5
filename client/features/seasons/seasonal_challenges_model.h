#pragma once

#include <memory>
#include <vector>

#include "base/bindings/bindable_property.h"

namespace qs::missions {
struct SeasonalChallengeObjective;
}

namespace qs::seasons {

// A long mission that runs with the season.
struct SeasonalChallengeData {
  std::vector<std::shared_ptr<missions::SeasonalChallengeObjective>> Objectives;  // its milestones, in order
};

class ISeasonalChallengesModel {
 public:
  virtual ~ISeasonalChallengesModel() = default;

  virtual bool IsFeatureAvailable() const = 0;
  virtual const std::vector<std::shared_ptr<SeasonalChallengeData>>& SeasonalChallenges() const = 0;
  virtual bindings::IMutableBindableProperty<bool>& HasUncollectedRewards() = 0;
};

}  // namespace qs::seasons
