#pragma once

#include "base/object.h"
#include "client/core/network/network_reachability.h"

namespace qs::network {

struct FakeNetworkReachability final : Object, INetworkReachability {
  bool IsInternetReachable() const override { return IsReachable; }
  bool IsReachable = true;
};

}  // namespace qs::network
