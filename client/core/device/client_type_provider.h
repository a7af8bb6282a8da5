#pragma once

#include <string>

#include "client/core/device/platform.h"

namespace qs::device {

// The client's name for the init backend: the platform's name, or "Android_Premium".
class ClientTypeProvider {
 public:
  static constexpr const char* kAndroidPremium = "Android_Premium";

  ClientTypeProvider(Platform platform, ClientType clientType) : _platform(platform), _clientType(clientType) {}

  std::string GetClientType() const {
    const bool isPremium = _platform == Platform::Android && _clientType == ClientType::Premium;
    return isPremium ? kAndroidPremium : AsString(_platform);
  }

 private:
  const Platform _platform;
  const ClientType _clientType;
};

}  // namespace qs::device
