/*
 * Builds a single payload for a loading step, so both monitoring records carry the same data.
 */
#include "client/features/slots/services/impl/tolvar_asset_loading_analytics.h"

#include "client/core/monitoring/new_relic_funnel_service.h"

namespace qs::slots {

void TolvarAssetLoadingAnalytics::Record(const std::string& name, const std::string& assetName,
                                         const std::exception_ptr& failure) {
  JsonObject payload{{"Asset Name", assetName}};
  // The key is left out when nothing failed, rather than sent empty.
  if (failure) payload["Exception"] = FullTextOf(failure);
  _monitoring.RecordEvent(name, payload);
  _monitoring.RecordBreadcrumb(name, payload);
}

}  // namespace qs::slots
