/*
 * Turns each stage of an age check into a tracked span of the loading funnel and a pair of events,
 * where the stage's name links start and end. Api results travel as the end event's details.
 */
#include "client/features/notices/age/impl/age_assurance_analytics.h"

#include "client/core/analytics/loading_funnel_insights_model.h"

namespace qs::notices {
namespace {

analytics::EventDetails Result(const char* result) { return {.ItemType = "api_result", .ItemId = result}; }

}  // namespace

// For age_assurance_get_url this logs age_assurance_get_url_start; LogEnd must get the same stage
// to stop its tracking.
void AgeAssuranceAnalytics::LogStart(const std::string& stage) {
  _funnel.StartTracking(stage);
  LogEvent(stage + "_start");
}

void AgeAssuranceAnalytics::LogEnd(const std::string& stage, bool success, const std::string& message,
                                   analytics::EventDetails details) {
  _funnel.StopTracking(stage, success, message);
  LogEvent(stage + "_end", std::move(details));
}

void AgeAssuranceAnalytics::LogPlatformEnd(bool success, const std::string& message) {
  LogEnd("age_assurance_platform_flow", success, message, Result(success ? "success" : "fail"));
}

void AgeAssuranceAnalytics::LogGetUrlEnd(bool success, const std::string& message) {
  LogEnd("age_assurance_get_url", success, message, Result(success ? "success" : "fail"));
}

void AgeAssuranceAnalytics::LogVendorViewEnd(bool success, const std::string& message, bool cancelled) {
  // A cancelled view counts as cancelled only if success is false.
  const char* const unfinished = cancelled ? "cancelled" : "fail";
  LogEnd("age_assurance_vendor_view", success, message, Result(success ? "success" : unfinished));
}

}  // namespace qs::notices
