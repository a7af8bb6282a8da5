/*
 * Decides whether the player is asked for the tracking permission on startup: the experiment in
 * the init data must enable it, and the player's choice must still be open. Status and requests
 * are passed on to the tracking service.
 */
#include "client/features/marketing/tracking/impl/idfa_model.h"

#include "api/init/records.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/network/data_router.h"
#include "client/features/marketing/app_tracking_service.h"

namespace qs::marketing {

using api::init::IInitData;
using Status = device::AppTrackingStatus;

IdfaModel::IdfaModel() { _dataRouter.Subscribe<IInitData>({this, &IdfaModel::OnInitData}); }

void IdfaModel::OnInitData(const std::shared_ptr<IInitData>& data) {
  _isAskedOnStartup = app::IdfaAbExperiment::IsIdfaOnStartupEnabled(data->AbTesting);
}

bool IdfaModel::ShouldRequestIdfaOnStartup() const {
  const Status status = AppTrackingStatus();
  // With the experiment on, NotDetermined gives true, while Denied and Authorized give false, so a
  // player who has answered is not asked again.
  return _isAskedOnStartup && (status == Status::Unknown || status == Status::NotDetermined);
}

Status IdfaModel::AppTrackingStatus() const { return _appTracking.AppTrackingStatus(); }

Task<Status> IdfaModel::RequestAppTrackingPermission() { return _appTracking.RequestAppTrackingPermission(); }

}  // namespace qs::marketing
