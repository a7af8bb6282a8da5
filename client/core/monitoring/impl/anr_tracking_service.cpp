/*
 * Switches ANR recording on or off whenever init data arrives, according to the player's
 * experiment variant.
 */
#include "client/core/monitoring/impl/anr_tracking_service.h"

#include "api/init/records.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/monitoring/new_relic_service.h"

namespace qs::monitoring {

using api::init::IInitData;

void ANRTrackingService::Initialize() {
  _dataRouterService.Subscribe<IInitData>({this, &ANRTrackingService::OnInitData});
}

void ANRTrackingService::OnInitData(const std::shared_ptr<IInitData>& data) {
  // Only the exact variant "enabled" starts recording. Any other value stops it, including a
  // recording started by earlier init data.
  if (app::AbTestExtension::GetAbTestVariantByKey(data->AbTesting, "anr_analytics") == "enabled") {
    _newRelicService.StartRecordingANR();
  } else {
    _newRelicService.StopRecordingANR();
  }
}

}  // namespace qs::monitoring
