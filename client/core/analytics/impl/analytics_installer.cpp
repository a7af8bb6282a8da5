/*
 * Lists the steps that bind the analytics services and models to their interfaces in the
 * container, each with a name. The event factory also injects ICoinBalanceProvider, which is not
 * in the list and has to be bound elsewhere.
 */
#include "client/core/analytics/impl/analytics_event_factory.h"
#include "client/core/analytics/impl/analytics_event_service.h"
#include "client/core/analytics/impl/analytics_sender.h"
#include "client/core/analytics/impl/insights_model.h"
#include "client/core/analytics/impl/loading_funnel_insights_model.h"
#include "client/core/analytics/impl/qs_analytics_model.h"
#include "client/core/analytics/impl/session_model.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::analytics {
namespace {

// QsAnalyticsModel is bound to all its interfaces, because it also logs events that
// IAnalyticsModel doesn't declare, such as LogAudioToggled.
const CompositionStep kSteps[] = {
    {"AnalyticsEventFactory", BindSingle<IAnalyticsEventFactory, AnalyticsEventFactory>},
    {"AnalyticsEventService", BindSingle<IAnalyticsEventService, AnalyticsEventService>},
    {"AnalyticsSender", BindSingle<IAnalyticsSender, AnalyticsSender>},
    {"QsAnalyticsModel", BindAllInterfaces<QsAnalyticsModel>},
    {"SessionModel", BindModel<ISessionModel, SessionModel>},
    {"InsightsModel", BindModel<IInsightsModel, InsightsModel>},
    {"LoadingFunnelInsightsModel", BindModel<ILoadingFunnelInsightsModel, LoadingFunnelInsightsModel>},
};

}  // namespace
}  // namespace qs::analytics
