/*
 * Holds the application-wide state that other features ask for: whether the client is initialised,
 * the server's time, the legal addresses and the previous location. Initialize runs once per
 * composition, Startup on the way into a session, and Reset between sessions.
 */
#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/application_model.h"
#include "client/core/network/meridial_service.h"
#include "client/core/wiring/model.h"

namespace qs {
class IDevice;
}
namespace qs::analytics {
class IAnalyticsModel;
}
namespace qs::device {
class IApplicationContext;
}
namespace qs::network {
class IDataRouterService;
}
namespace qs::slots::tolvar {
class ICustomTolvarAssetPackProvider;
}
namespace qs::utils {
class IVirtualEngine;
}

namespace qs::app {

struct SystemInfoProvider;

class ApplicationModel final : public Model, public IApplicationModel {
 public:
  void Initialize() override;
  // Lowers the flag alone. The addresses, the previous location and the pause state carry over
  // into the next run, and the subscriptions made in Initialize stay in force.
  void Reset() override { _isAppInitialized = false; }

  const std::string& TermsAndConditionsUrl() const override { return _termsAndConditionsUrl; }
  const std::string& PrivatePolicyUrl() const override { return _privatePolicyUrl; }
  DateTime ServerTime() const override;
  bool IsAppInitialized() const override { return _isAppInitialized; }
  // The setter only stores the value and tells nobody, so interested code has to ask at the moment
  // it matters.
  void SetApplicationInitialized(bool isInitialized) override { _isAppInitialized = isInitialized; }
  collections::IBindableProperty<std::string>& PreviousLocation() override { return _previousLocation; }
  Task<> Startup() override;
  void QuitApplication() override;

 private:
  void OnSettings(const std::shared_ptr<api::init::ISettings>& settings);
  void Pause(bool isPaused);
  network::IMeridialService::Payload InitPayload() const;

  // Both addresses are empty until the first settings record arrives, and a later record
  // overwrites them.
  std::string _termsAndConditionsUrl;
  std::string _privatePolicyUrl;
  collections::BindableProperty<std::string> _previousLocation{"ApplicationPreloader"};
  // The last state reported to analytics, which Pause compares with the new one.
  bool _isPaused = false;
  bool _isAppInitialized = false;

  IDevice& _device = Inject<IDevice>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  network::IMeridialService& _meridial = Inject<network::IMeridialService>();
  analytics::IAnalyticsModel& _analytics = Inject<analytics::IAnalyticsModel>();
  utils::IVirtualEngine& _engine = Inject<utils::IVirtualEngine>();
  const ApplicationConfigurationStorage& _configuration = Inject<ApplicationConfigurationStorage>();
  // Read when the init payload is built, not copied at construction, so a version changed by a
  // debug command counts from the next init call.
  const SystemInfoProvider& _systemInfo = Inject<SystemInfoProvider>();
  slots::tolvar::ICustomTolvarAssetPackProvider& _assetPacks = Inject<slots::tolvar::ICustomTolvarAssetPackProvider>();
};

}  // namespace qs::app
