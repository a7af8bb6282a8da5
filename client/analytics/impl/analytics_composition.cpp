/*
 * Fills the analytics slots of the client's composition. Each row pairs a slot's name with a
 * function that makes the binding, and Composition::Run calls these functions later with the
 * container. Models of live ops, notices and social sign-in are bound here too.
 */
#include "client/account/social_sign_in_analytics_model.h"
#include "client/analytics/impl/analytics_event_factory.h"
#include "client/analytics/impl/analytics_event_service.h"
#include "client/analytics/impl/analytics_sender.h"
#include "client/analytics/impl/insights_model.h"
#include "client/analytics/impl/loading_funnel_insights_model.h"
#include "client/analytics/impl/qs_analytics_model.h"
#include "client/analytics/impl/session_model.h"
#include "client/app/composition.h"
#include "client/app/installer.h"
#include "client/liveops/live_ops_analytics_model.h"
#include "client/notices/player_notices_analytics_model.h"

namespace qs::analytics {
namespace {

void BindEventFactory(Container& container) {
  container.Bind<AnalyticsEventFactory>().As<IAnalyticsEventFactory>().IfUnbound();
}

// Building this array registers the steps while the program is loaded. The order of the rows
// doesn't decide when they run, as the composition's own table does that. Each name must be a slot
// there that nothing else fills, or the program ends.
const CompositionStep kSteps[] = {
    {"AnalyticsEventFactory", BindEventFactory},
    {"AnalyticsEventService", BindSingle<IAnalyticsEventService, AnalyticsEventService>},
    {"AnalyticsSender", BindSingle<IAnalyticsSender, AnalyticsSender>},
    {"QsAnalyticsModel", BindAllInterfaces<QsAnalyticsModel>},
    {"LiveOpsAnalyticsModel", BindAllInterfaces<liveops::LiveOpsAnalyticsModel>},
    {"PlayerNoticesAnalyticsModel", BindAllInterfaces<notices::PlayerNoticesAnalyticsModel>},
    {"SocialSignInAnalyticsModel", BindAllInterfaces<account::SocialSignInAnalyticsModel>},
    {"SessionModel", BindModel<ISessionModel, SessionModel>},
    {"InsightsModel", BindModel<IInsightsModel, InsightsModel>},
    {"LoadingFunnelInsightsModel", BindModel<ILoadingFunnelInsightsModel, LoadingFunnelInsightsModel>},
};

}  // namespace
}  // namespace qs::analytics
