#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/store/upsale/impl/upsale_analytics_model.h"

namespace qs::store {
namespace {

const CompositionStep kUpsaleStep("UpsaleAnalyticsModel", BindModel<IUpsaleAnalyticsModel, UpsaleAnalyticsModel>);

}  // namespace
}  // namespace qs::store
