/*
 * Binds two API clients to their interfaces, and the analytics model to all the interfaces it
 * implements. Each step pairs a name with a binding function, so a further binding needs an entry
 * of its own.
 */
#include "api/event_settings_tooltip/client.h"
#include "api/event_tiers/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/liveops/live_ops_analytics_model.h"

namespace qs::liveops {
namespace {

const CompositionStep kSteps[] = {
    {"EventSettingsTooltipApi", BindSingle<api::event_settings_tooltip::IEventSettingsTooltipApi,
                                           api::event_settings_tooltip::EventSettingsTooltipApi>},
    {"EventTiersApi", BindSingle<api::event_tiers::IEventTiersApi, api::event_tiers::EventTiersApi>},
    {"LiveOpsAnalyticsModel", BindAllInterfaces<LiveOpsAnalyticsModel>},
};

}  // namespace
}  // namespace qs::liveops
