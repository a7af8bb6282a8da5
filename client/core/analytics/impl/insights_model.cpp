/*
 * Builds insights and records them with the funnel service. The constructors collect the values of
 * a loading step or a state; LogInsight prefixes them, adds the session's count and type and
 * records them on the insight's channel.
 */
#include "client/core/analytics/impl/insights_model.h"

#include "base/enum_name.h"
#include "client/core/monitoring/new_relic_funnel_service.h"

namespace qs::analytics {

LoadingFunnelInsight::LoadingFunnelInsight(const std::string& source, LoadingFunnelStatus status,
                                           const std::string& message, float progress, std::int64_t secondsTaken)
    : Insight{"LoadingFunnel", "lf", {{"source", source}, {"status", EnumName(status)}}} {
  // A step that has just begun has no duration. For the other statuses 0 is a valid one and is
  // kept.
  if (status != LoadingFunnelStatus::Beginning) Values["seconds_taken"] = secondsTaken;
  if (!message.empty()) Values["message"] = message;
  // A negative progress means that there is none to report, and the key is left out; 0 is
  // recorded.
  if (progress >= 0) Values["progress"] = progress;
}

StateMachineInsight::StateMachineInsight(const std::string& state) : Insight{"StateMachine", "sm", {{"state", state}}} {
  if (state.empty()) throw ArgumentException("state");
}

void InsightsModel::LogInsight(const Insight& insight) {
  JsonObject payload;
  // The value "state" with the prefix "sm" becomes "sm_state". The session keys below get no
  // prefix, so they are the same for every insight.
  for (const auto& [key, value] : insight.Values) payload[insight.Prefix + "_" + key] = value;
  payload["session_count"] = SessionCount();
  payload["session_type"] = EnumName(SessionType());
  _funnelService.RecordEvent(insight.Channel, std::move(payload));
}

SessionType InsightsModel::SessionType() const {
  return _sessionModel.IsFirstSession() ? SessionType::New : SessionType::Returning;
}

}  // namespace qs::analytics
