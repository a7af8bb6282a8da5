#include "client/features/slots/services/impl/pellacor_services.h"

#include "client/core/network/network_reachability.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/gui/views/layer_transform_provider.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::slots {

bool PellacorConnectionRetryPolicy::StartConnectionRetry(Action reconnect) {
  if (_attemptsLeft == 0) return false;
  --_attemptsLeft;
  StopWaiting();
  _waiting = _routines.StartRoutine(ReconnectWhenReachable(std::move(reconnect)));
  return true;
}

void PellacorConnectionRetryPolicy::StopConnectionRetry() {
  _attemptsLeft = kRetryCount;
  StopWaiting();
}

Routine PellacorConnectionRetryPolicy::ReconnectWhenReachable(Action reconnect) {
  _connectivity.NetworkIsDown();
  while (_connectivity.NetworkReachableStatus() != network::ReachabilityState::Reachable) co_yield Wait::NextFrame();
  reconnect();
}

void PellacorConnectionRetryPolicy::StopWaiting() {
  if (const RoutineHandle waiting = std::exchange(_waiting, nullptr)) _routines.StopRoutine(waiting);
}

void PellacorNetworkStatus::OnConnectionStatusChanged(script_slots::PellacorConnectionStatus status) {
  using enum script_slots::PellacorConnectionStatus;
  _status = status == Connected      ? NetworkReachabilityStatus::Reachable
            : status == Disconnected ? NetworkReachabilityStatus::Unreachable
                                     : NetworkReachabilityStatus::Unknown;
}

GameObject* PellacorInputTransformProvider::GetInputTransformRoot() const {
  return _layers.GetLayerTransform(views::ViewLayerNames::Root);
}

}  // namespace qs::slots
