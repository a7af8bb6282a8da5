/*
 * Builds the client's own networking bindings in a container and puts fakes where they reach into
 * the rest of the app. A test first calls Compose with the address of a backend, which fills the
 * container and initialises what was bound, and then takes what it needs with Get. The fakes are
 * members of the fixture, so a test can configure them before Compose and inspect them afterwards
 * through the same objects the container holds.
 */
#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "api/init/records.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/testing/fake_ab_test_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/device/application_context.h"
#include "client/core/device/device_data_provider.h"
#include "client/core/device/testing/fake_application_context.h"
#include "client/core/errors/server_busy_service.h"
#include "client/core/network/test/network_test.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/model.h"

namespace qs::network {

// A player who closes the popup at once.
struct PatientPlayer final : errors::IServerBusyService {
  int Asked = 0;
  void ReportServerIsDown(std::exception_ptr, Action retry) override {
    // Counted before the retry, because the retry runs within this call and may already lead to
    // code that looks at the count.
    ++Asked;
    retry();
  }
};

struct TestContext final : device::FakeApplicationContext {
  TestContext() {
    Phone.ThirdId = "third";
    Phone.Model = "Phone";
    Phone.Os = "Android 13";
  }
};

// The client's composed networking, on a phone that the test configures.
class BackendTest : public NetworkTest {
 protected:
  // Binds the platform, the configuration and the fakes first, then the chosen slots, and
  // initialises last. Get depends on what is bound here.
  void Compose(const std::string& host, bool hasConsole = true) {
    _host = host;
    qs::Platform::BindTo(*_container);
    _container->Instance(std::make_shared<app::ApplicationConfigurationStorage>(
        app::ApplicationConfigurationStorage{.MeridialHost = host, .DebugConsoleEnabled = hasConsole}));
    _container->Instance(_experiments).As<app::IABTestModel>();
    _container->Instance(_player).As<errors::IServerBusyService>();
    _container->Instance(Make<app::FakeRestartManager>()).As<app::IRestartManager>();
    _container->Instance(_context).As<device::IApplicationContext>();
    const auto isOurs = [](std::string_view name) {
      constexpr std::string_view kSlots[] = {"NetworkingInitialiser",
                                             "DataRouterService",
                                             "MeridialServiceInstaller",
                                             "HttpClientFactory",
                                             "HttpClient",
                                             "Time",
                                             "HttpClientConfiguration",
                                             "ApiFactory",
                                             "PingController",
                                             "PingService"};
      return std::ranges::find(kSlots, name) != std::end(kSlots);
    };
    // The order comes from BindingOrder and not from kSlots, which merely selects. A slot whose
    // name is not listed there is skipped without notice, so a renamed slot would silently be left
    // out.
    for (const auto& slot : Composition::BindingOrder().Slots()) {
      if (isOurs(slot.Name)) slot.Value(*_container);
    }
    // Runs after the last binding, so that an initialisable may resolve anything bound above,
    // whatever its slot's position.
    for (const auto& each : _container->All<IInitialisable>()) each->Initialize();
  }

  template <class T>
  T& Get() {
    return _container->Get<T>();
  }

  std::string _host;
  const std::shared_ptr<app::FakeABTestModel> _experiments = Make<app::FakeABTestModel>();
  const std::shared_ptr<PatientPlayer> _player = std::make_shared<PatientPlayer>();
  const std::shared_ptr<TestContext> _context = std::make_shared<TestContext>();
  const std::shared_ptr<Container> _container = Make<Container>();
};

}  // namespace qs::network
