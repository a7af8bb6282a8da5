#pragma once

#include <memory>
#include <source_location>
#include <string>

#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/network/data_router.h"
#include "client/features/crm/crm_analytics_model.h"

namespace qs::crm {

// The overrides are private but can still be called through the interface, which is how the model
// gets this object.
class QuietInteractions final : public analytics::IInteractionAnalyticsModel {
  void StartRecording(const std::string&, std::source_location) override {}
  void StopRecording() override {}
};

// Binds the model with all that it needs, and returns the events that it logs.
inline std::shared_ptr<analytics::RecordingAnalytics> BindCrmAnalytics(Container& container) {
  const auto analytics = Make<analytics::RecordingAnalytics>();
  // One recorder serves both interfaces, so events sent through either end up in the object that
  // is returned.
  container.Instance(analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
  container.Instance(std::make_shared<QuietInteractions>()).As<analytics::IInteractionAnalyticsModel>();
  container.Instance(Make<app::FakeUIStateModel>()).As<app::IUIStateModel>();
  container.Instance(Make<network::DataRouterService>()).As<network::IDataRouterService>();
  container.Bind<CrmAnalyticsModel>();
  return analytics;
}

}  // namespace qs::crm
