#pragma once

#include <string>

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::analytics {
class ILoadingFunnelInsightsModel;
}

namespace qs::notices {

// Reports each stage of an age check: to the event log, and with its duration to the monitoring, which also gets the
// message.
class AgeAssuranceAnalytics final : public analytics::AbstractAnalyticsModel {
 public:
  void LogFlowStart() { LogStart("age_assurance_flow"); }
  void LogPlatformStart() { LogStart("age_assurance_platform_flow"); }
  void LogPlatformEnd(bool success, const std::string& message = {});
  void LogVendorStart() { LogStart("age_assurance_vendor_flow"); }
  void LogGetUrlStart() { LogStart("age_assurance_get_url"); }
  void LogGetUrlEnd(bool success, const std::string& message = {});
  void LogVendorViewStart() { LogStart("age_assurance_vendor_view"); }
  void LogVendorViewEnd(bool success, const std::string& message, bool cancelled);
  void LogVendorEnd() { LogEnd("age_assurance_vendor_flow", true); }
  void LogFlowEnd() { LogEnd("age_assurance_flow", true); }

 private:
  void LogStart(const std::string& stage);
  void LogEnd(const std::string& stage, bool success, const std::string& message = {},
              analytics::EventDetails details = {});

  analytics::ILoadingFunnelInsightsModel& _funnel = Inject<analytics::ILoadingFunnelInsightsModel>();
};

}  // namespace qs::notices
