#pragma once

#include <string>

#include "base/event.h"
#include "base/ordered_map.h"
#include "base/time.h"

namespace qs::marketing {

// The SDK that finds out which link or advertisement has led the player to the client. Any call may throw. The events
// are raised on the main thread, and never inside a call.
class IAttributionSdk {
 public:
  struct Options {
    std::string DeveloperKey;  // a secret
    std::string AppId;
    bool IsDebug = false;
    TimeSpan PermissionTimeout;  // how long it waits for the player's answer to the system's tracking prompt
  };

  virtual ~IAttributionSdk() = default;

  // A JSON object. "status" is "FOUND", "NOT_FOUND" or "ERROR", and "deepLink" has the link's parameters. One of these
  // is "is_deferred": the player has followed the link before he installed the client.
  Event<const std::string&> DeepLinkResolved;
  // A flat JSON object that tells where the installation came from. Raised after the start, and at each return of the
  // client to the foreground.
  Event<const std::string&> ConversionDataReceived;
  Event<const std::string&> ConversionDataFailed;  // the error
  // These tell how the client was opened this time.
  Event<const std::string&> AppOpenAttributionReceived;
  Event<const std::string&> AppOpenAttributionFailed;  // the error

  // Returns false if the device does not support the SDK. The other calls come after a successful start.
  [[nodiscard]] virtual bool Start(const Options& options) = 0;
  virtual void SetCustomerUserId(const std::string& userId) = 0;
  virtual void SetCurrencyCode(const std::string& currencyCode) = 0;
  // The SDK's own id of this installation. May be empty.
  virtual std::string InstallationId() = 0;
  virtual void SendEvent(const std::string& name, const OrderedMap<std::string, std::string>& values) = 0;
  // The push token, by which the SDK notices that the client was uninstalled.
  virtual void SetUninstallToken(const std::string& token) = 0;
};

}  // namespace qs::marketing
