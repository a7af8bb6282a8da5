#pragma once

#include <cstdint>
#include <string>

#include "base/json.h"

namespace qs::analytics {

enum class SessionType { New, Returning };
enum class LoadingFunnelStatus { Beginning, Success, Failure };

// Something worth knowing about how the client fares. It goes to the crash monitoring, not to the event log.
struct Insight {
  std::string Channel;
  std::string Prefix;  // of each of its values
  JsonObject Values;
};

struct LoadingFunnelInsight : Insight {
  // Without a message, or with a negative progress, there is none.
  LoadingFunnelInsight(const std::string& source, LoadingFunnelStatus status, const std::string& message = {},
                       float progress = -1, std::int64_t secondsTaken = 0);
};

struct StateMachineInsight : Insight {
  explicit StateMachineInsight(const std::string& state);
};

class IInsightsModel {
 public:
  virtual ~IInsightsModel() = default;
  // Says with it how often the player has been here.
  virtual void LogInsight(const Insight& insight) = 0;
};

}  // namespace qs::analytics
