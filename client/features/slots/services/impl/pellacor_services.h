#pragma once

#include "base/container.h"
#include "client/features/script_slots/pellacor_connection_retry_policy.h"
#include "client/features/script_slots/pellacor_connection_status_listener.h"
#include "client/features/script_slots/pellacor_input_transform_provider.h"
#include "client/features/slots/player/network_status_provider.h"
#include "engine/scene/routine.h"

namespace qs::network {
class IPingConnectivity;
}
namespace qs::utils {
class IRoutineRunner;
}
namespace qs::views {
class ILayerTransformProvider;
}

namespace qs::slots {

// Lets a script game reconnect once the backend is reachable again, however long that takes.
class PellacorConnectionRetryPolicy final : public Object, public script_slots::IPellacorConnectionRetryPolicy {
 public:
  static constexpr int kRetryCount = 3;  // for each outage

  bool StartConnectionRetry(Action reconnect) override;
  void StopConnectionRetry() override;
  void Dispose() override { StopWaiting(); }

 private:
  Routine ReconnectWhenReachable(Action reconnect);
  void StopWaiting();

  network::IPingConnectivity& _connectivity = Inject<network::IPingConnectivity>();
  utils::IRoutineRunner& _routines = Inject<utils::IRoutineRunner>();
  int _attemptsLeft = kRetryCount;
  RoutineHandle _waiting;
};

// Shows a script game's connection to the rest of the application.
class PellacorNetworkStatus final : public Object,
                                    public INetworkStatusProvider,
                                    public script_slots::IPellacorConnectionStatusListener {
 public:
  using Interfaces = TypeList<INetworkStatusProvider, IPellacorConnectionStatusListener>;

  NetworkReachabilityStatus ReachabilityStatus() const override { return _status; }
  void OnConnectionStatusChanged(script_slots::PellacorConnectionStatus status) override;

 private:
  NetworkReachabilityStatus _status = NetworkReachabilityStatus::Reachable;
};

class PellacorInputTransformProvider final : public Object, public script_slots::IPellacorInputTransformProvider {
 public:
  GameObject* GetInputTransformRoot() const override;

 private:
  views::ILayerTransformProvider& _layers = Inject<views::ILayerTransformProvider>();
};

}  // namespace qs::slots
