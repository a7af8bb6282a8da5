#pragma once

#include "base/event.h"

namespace qs::network {

enum class ReachabilityState { Reachable, NotReachable, Unknown };

// For code that handles failed requests.
class IPingConnectivity {
 public:
  virtual ~IPingConnectivity() = default;
  // Pings the backend immediately, unless a ping is already in progress.
  virtual void NetworkIsDown() = 0;
  virtual ReachabilityState NetworkReachableStatus() const = 0;
};

// Whether the backend can be reached. It is pinged regularly, because a device can have a network without internet
// access.
class INetworkReachability {
 public:
  virtual ~INetworkReachability() = default;

  Event<bool> ReachabilityChanged;
  Event<bool> ReachabilityHasVerified;  // after every ping

  // False until the first ping came back.
  virtual bool IsInternetReachable() const = 0;
};

}  // namespace qs::network
