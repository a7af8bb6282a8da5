/*
 * Declares the model behind debug::IWistleModel, which forwards starts and ends to a
 * LivePerformanceService it refers to but does not own. Init data from the router decides whether
 * it forwards them.
 */
#pragma once

#include <memory>
#include <string_view>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/debug/wistle_model.h"
#include "client/core/wiring/model.h"

namespace qs::monitoring {
class INewRelicFunnelService;
}

namespace qs::network {
class IDataRouterService;
}

namespace qs::qa {

class LivePerformanceService;

// Reports the measured periods to monitoring.
class WistleModel final : public Model, public debug::IWistleModel {
 public:
  WistleModel();

  void Reset() override;
  void StartMeasurement(std::string_view descriptor) override;
  void EndMeasurement() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  monitoring::INewRelicFunnelService& _monitoring = Inject<monitoring::INewRelicFunnelService>();
  LivePerformanceService& _service;
  // Periods below this are not reported. It is set before _isEnabled turns true.
  float _shortestSeconds = 0;
  bool _isEnabled = false;
};

}  // namespace qs::qa
