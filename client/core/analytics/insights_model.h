#pragma once

#include <cstdint>
#include <string>

#include "base/json.h"

namespace qs::analytics {

enum class SessionType { New, Returning };
enum class LoadingFunnelStatus { Beginning, Success, Failure };

// A diagnostic record about the client. It is sent to crash monitoring, not to the event log.
struct Insight {
  std::string Channel;
  std::string Prefix;  // prepended to each key of Values
  JsonObject Values;
};

struct LoadingFunnelInsight : Insight {
  // An empty message and a negative progress are left out of the record.
  LoadingFunnelInsight(const std::string& source, LoadingFunnelStatus status, const std::string& message = {},
                       float progress = -1, std::int64_t secondsTaken = 0);
};

struct StateMachineInsight : Insight {
  explicit StateMachineInsight(const std::string& state);
};

class IInsightsModel {
 public:
  virtual ~IInsightsModel() = default;
  // Adds the session count and the session type to the record.
  virtual void LogInsight(const Insight& insight) = 0;
};

}  // namespace qs::analytics
