#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/container.h"
#include "client/core/device/application_context.h"
#include "client/core/device/impl/platform_context.h"

namespace qs::device {

class IKeychainManager;
class IPersistentStoreManager;

class ApplicationContext final : public Object, public IApplicationContext {
 public:
  ApplicationContext();

  device::Platform Platform() override { return _platform.Platform(); }
  std::optional<std::string> ApiToken() override;
  void SetApiToken(const std::optional<std::string>& token) override;
  bool HasInstallCookie() override;
  IDeviceDataProvider& Device() override { return _device; }
  bool IsApiTokenKnownOnStartup() const override { return _isApiTokenKnownOnStartup; }
  std::shared_ptr<IPersistentStore> PersistentStore() override;

 private:
  std::optional<std::string> StoredToken();

  IPersistentStoreManager& _stores = Inject<IPersistentStoreManager>();
  IDeviceDataProvider& _device = Inject<IDeviceDataProvider>();
  const std::shared_ptr<IKeychainManager> _keychain = InjectOptional<IKeychainManager>();
  PlatformContext _platform;
  std::optional<std::string> _apiToken;
  bool _isApiTokenKnownOnStartup = false;
};

}  // namespace qs::device
