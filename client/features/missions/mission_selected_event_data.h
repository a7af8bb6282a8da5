#pragma once

#include <string>
#include <vector>

namespace qs::missions {

// What a press on a mission's play button reports to analytics.
struct MissionSelectedEventData {
  std::vector<std::string> MissionInteractionsSources;  // one analytics event each, in this order
};

}  // namespace qs::missions
