/*
 * Declares the model that joins the experiment's setting with the tracking service's status, for
 * the loading step that may ask for permission.
 */
#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/marketing/idfa_model.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::marketing {

class IAppTrackingService;

class IdfaModel final : public Model, public IIdfaModel {
 public:
  IdfaModel();

  bool ShouldRequestIdfaOnStartup() const override;
  device::AppTrackingStatus AppTrackingStatus() const override;
  Task<device::AppTrackingStatus> RequestAppTrackingPermission() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  IAppTrackingService& _appTracking = Inject<IAppTrackingService>();
  // Stays false until init data arrives, so nothing is asked before that. Later init data
  // overwrites it.
  bool _isAskedOnStartup = false;
};

}  // namespace qs::marketing
