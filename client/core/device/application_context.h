#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/core/device/platform.h"

namespace qs::device {

class IDeviceDataProvider;
class IPersistentStore;

// What runs here, and for which player. There is one for the whole process.
class IApplicationContext {
 public:
  virtual ~IApplicationContext() = default;

  virtual device::Platform Platform() = 0;

  // The player's secret towards the backend: none before the first installation and after a reset. It outlives the
  // process and is never stored in clear.
  virtual std::optional<std::string> ApiToken() = 0;
  virtual void SetApiToken(const std::optional<std::string>& token) = 0;
  // Whether a token was ever set on this device, a reset one included.
  virtual bool HasInstallCookie() = 0;

  virtual IDeviceDataProvider& Device() = 0;

  // Whether a keychain had the token when the process started.
  virtual bool IsApiTokenKnownOnStartup() const = 0;

  // The store of the platform's own services.
  virtual std::shared_ptr<IPersistentStore> PersistentStore() = 0;
};

}  // namespace qs::device
