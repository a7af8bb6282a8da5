/*
 * Passes measurements on to the LivePerformanceService and sends their results to monitoring, but
 * only once the init data has enabled the experiment. That data also sets the shortest period
 * worth reporting. A reset stops a running measurement and switches the model off until such data
 * arrives again.
 */
#include "client/features/qa/profiling/impl/wistle_model.h"

#include <cmath>

#include "api/init/records.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/monitoring/new_relic_funnel_service.h"
#include "client/core/network/data_router.h"
#include "client/features/qa/profiling/live_performance_service.h"
#include "engine/engine.h"

namespace qs::qa {

WistleModel::WistleModel() : _service(Engine::Current().Get<LivePerformanceService>()) {
  _dataRouter.Subscribe<api::init::IInitData>({this, &WistleModel::OnInitData});
}

void WistleModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  if (!app::MobileMetricsAbExperiment::IsMobileMetricsEnabled(data->AbTesting)) return;
  _shortestSeconds = app::MobileMetricsAbExperiment::GetMobileMetricsDuration(data->AbTesting);
  _isEnabled = true;
}

void WistleModel::Reset() {
  _service.ResetService();
  _isEnabled = false;
}

void WistleModel::StartMeasurement(std::string_view descriptor) {
  if (_isEnabled) _service.StartMeasurement(std::string(descriptor));
}

void WistleModel::EndMeasurement() {
  if (!_isEnabled) return;
  const LivePerformanceData data = _service.EndMeasurement();
  // The measurement has ended by now, so a period that is too short is dropped but does not block
  // the next start. With a minimum of 5 seconds, 4.9 is dropped and 5 is reported. The empty
  // result of an end without a start has duration 0 and is dropped by any minimum above 0.
  if (data.MeasurementPeriodDuration < _shortestSeconds) return;
  JsonObject payload{{"wistle_version", kAppHealthWistleVersion}, {"descriptor", data.LogDescriptor}};
  // The average of frames without a measurable length is infinite, which JSON cannot hold.
  if (std::isfinite(data.AverageFps)) payload["fps_average"] = data.AverageFps;
  payload["fps_std_dev"] = data.FpsStandardDeviation;
  payload["memory_used"] = data.TotalUsedMemoryInPools;
  payload["memory_total"] = data.TotalReservedMemoryInPools;
  payload["duration"] = data.MeasurementPeriodDuration;
  _monitoring.RecordEvent("wistle_results", std::move(payload));
}

}  // namespace qs::qa
