/*
 * Connects script games to the application's services for retries, connection status and input.
 * The classes share no state with each other. The connection status passes through one object: it
 * comes in through the listener interface and is read through INetworkStatusProvider.
 */
#pragma once

#include "base/container.h"
#include "client/core/network/network_reachability.h"
#include "client/features/script_slots/pellacor_connection_retry_policy.h"
#include "client/features/script_slots/pellacor_connection_status_listener.h"
#include "client/features/script_slots/pellacor_input_transform_provider.h"
#include "client/features/slots/player/network_status_provider.h"

namespace qs::views {
class ILayerTransformProvider;
}

namespace qs::slots {

// Checks the network as soon as a script game has lost its connection.
class PellacorConnectionRetryPolicy final : public script_slots::PellacorConnectionRetryPolicy {
 public:
  static constexpr int kRetryCount = 3;  // for each outage

  // The base class gets its collaborators and the retry count here; this class adds only the
  // reaction to the start of a wait.
  PellacorConnectionRetryPolicy()
      : script_slots::PellacorConnectionRetryPolicy(Inject<network::IPingConnectivity>(),
                                                    Inject<utils::IRoutineRunner>(), 0, kRetryCount) {}

 private:
  void OnWaitingStarted(network::IPingConnectivity& connectivity) override { connectivity.NetworkIsDown(); }
};

// Shows a script game's connection to the rest of the application.
class PellacorNetworkStatus final : public Object,
                                    public INetworkStatusProvider,
                                    public script_slots::IPellacorConnectionStatusListener {
 public:
  using Interfaces = TypeList<INetworkStatusProvider, IPellacorConnectionStatusListener>;

  NetworkReachabilityStatus ReachabilityStatus() const override { return _status; }
  // Stores the translated status without raising an event, so readers see a change when they next
  // ask.
  void OnConnectionStatusChanged(script_slots::PellacorConnectionStatus status) override;

 private:
  // Starts as Reachable, so a game that has not reported yet does not look offline.
  NetworkReachabilityStatus _status = NetworkReachabilityStatus::Reachable;
};

class PellacorInputTransformProvider final : public Object, public script_slots::IPellacorInputTransformProvider {
 public:
  GameObject* GetInputTransformRoot() const override;

 private:
  views::ILayerTransformProvider& _layers = Inject<views::ILayerTransformProvider>();
};

}  // namespace qs::slots
