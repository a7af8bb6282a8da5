#pragma once

#include "base/event.h"

namespace qs::network {

enum class ReachabilityState { Reachable, NotReachable, Unknown };

// For those whose requests fail.
class IPingConnectivity {
 public:
  virtual ~IPingConnectivity() = default;
  // Has the backend pinged at once, unless that happens already.
  virtual void NetworkIsDown() = 0;
  virtual ReachabilityState NetworkReachableStatus() const = 0;
};

// Whether the backend can be reached. A device may well have a network that leads nowhere, so it is pinged regularly.
class INetworkReachability {
 public:
  virtual ~INetworkReachability() = default;

  Event<bool> ReachabilityChanged;
  Event<bool> ReachabilityHasVerified;  // after every ping

  // False until the first ping came back.
  virtual bool IsInternetReachable() const = 0;
};

}  // namespace qs::network
