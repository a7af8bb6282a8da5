#pragma once

#include <optional>
#include <string>

namespace qs::marketing {

// By which id advertisers know the player, and whether he lets them track him.
struct AdvertisingInfo {
  std::string Id;
  bool IsTrackingEnabled = false;
};

// Nullopt if the phone has none.
std::optional<AdvertisingInfo> ReadAdvertisingInfo();

}  // namespace qs::marketing
