/*
 * Registers the monitoring models and services with the dependency container. kSteps pairs a label
 * with the function that does the binding, and the adaptive performance step also checks the
 * platform first. NewRelicService has its own function outside that table.
 */
#include "client/core/monitoring/impl/adaptive_performance_service.h"
#include "client/core/monitoring/impl/anr_tracking_service.h"
#include "client/core/monitoring/impl/event_duration_tracker_model.h"
#include "client/core/monitoring/impl/interaction_analytics_model.h"
#include "client/core/monitoring/impl/new_relic_funnel_service.h"
#include "client/core/monitoring/impl/new_relic_service.h"
#include "client/core/monitoring/monitoring_services.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::monitoring {
namespace {

void BindAdaptivePerformance(Container& container) {
  // On other platforms this step returns without binding, so code that runs there cannot count on
  // these interfaces being provided by it.
  if (Platform::Get<IDevice>().Facts.Platform != RuntimePlatform::Android) return;
  BindAllInterfaces<AndroidAdaptivePerformanceService>(container);
}

const CompositionStep kSteps[] = {
    {"InteractionAnalyticsModel", BindModel<analytics::IInteractionAnalyticsModel, InteractionAnalyticsModel>},
    {"NewRelicFunnelService", BindModel<INewRelicFunnelService, NewRelicFunnelService>},
    {"EventDurationTrackerModel", BindAllInterfaces<EventDurationTrackerModel>},
    {"AndroidAdaptivePerformanceService", BindAdaptivePerformance},
    {"ANRTrackingService", BindAllInterfaces<ANRTrackingService>},
};

}  // namespace

// One Bind call exposes the service under both interfaces, so callers can depend on the narrower
// one they need.
void BindNewRelicService(Container& container) {
  container.Bind<NewRelicService>().As<INewRelicService, INewRelicEvents>();
}

}  // namespace qs::monitoring
