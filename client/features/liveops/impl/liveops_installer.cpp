#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/liveops/live_ops_analytics_model.h"

namespace qs::liveops {
namespace {

const CompositionStep kSteps[] = {
    {"LiveOpsAnalyticsModel", BindAllInterfaces<LiveOpsAnalyticsModel>},
};

}  // namespace
}  // namespace qs::liveops
