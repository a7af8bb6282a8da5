/*
 * Decides whether to ask for tracking permission at startup, combining an experiment from the init
 * data with the current tracking status.
 */
#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/services/idfa_model.h"

namespace qs::marketing {
class IAppTrackingService;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::services {

class IdfaModel final : public Model, public IIdfaModel {
 public:
  IdfaModel();
  void Dispose() override;

  bool ShouldRequestIdfaOnStartup() const override;
  device::AppTrackingStatus AppTrackingStatus() const override;
  Task<device::AppTrackingStatus> RequestAppTrackingPermission() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  // Optional, so this may be null where no tracking service is bound.
  const std::shared_ptr<marketing::IAppTrackingService> _appTracking = InjectOptional<marketing::IAppTrackingService>();
  // Stays false until init data arrives, so nothing is asked before the experiment is known.
  bool _isAskedOnStartup = false;
};

}  // namespace qs::services
