#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/core/device/platform.h"

namespace qs::device {

class IDeviceDataProvider;
class IPersistentStore;

// Identifies the running application and its player. There is one instance per process.
class IApplicationContext {
 public:
  virtual ~IApplicationContext() = default;

  virtual device::Platform Platform() = 0;

  // Authenticates the player to the backend. Nullopt before the first installation and after a reset. The token is
  // persistent and never stored as plain text.
  virtual std::optional<std::string> ApiToken() = 0;
  virtual void SetApiToken(const std::optional<std::string>& token) = 0;
  // Whether a token was ever set on this device, even if it was reset later.
  virtual bool HasInstallCookie() = 0;

  virtual IDeviceDataProvider& Device() = 0;

  // Whether a keychain had the token when the process started.
  virtual bool IsApiTokenKnownOnStartup() const = 0;

  // The store used by the platform layer's services.
  virtual std::shared_ptr<IPersistentStore> PersistentStore() = 0;
};

}  // namespace qs::device
