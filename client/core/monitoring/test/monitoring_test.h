/*
 * Sets up the real monitoring service on a fake phone whose Java classes are scripted. A call to
 * the service goes through the fake Java bridge to Vendor, which turns the Java objects into one
 * line of text per report. Tests call Start, use the service, and then read the lines through
 * Flush, or through TakeReports for what is sent at once. The fakes are registered in the
 * container before the service is bound and resolved, and a test may change them before it calls
 * Start.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "base/container.h"
#include "base/log/logger.h"
#include "base/main_thread.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/device/device_data_provider.h"
#include "client/core/device/testing/fake_device_data_provider.h"
#include "client/core/monitoring/monitoring_services.h"
#include "client/core/monitoring/new_relic_service.h"
#include "client/core/monitoring/testing/new_relic_classes.h"
#include "client/core/network/network_reachability.h"
#include "client/core/network/testing/fake_network_reachability.h"
#include "client/core/utils/log/console_log_target.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::monitoring {

// Not among the classes that Vendor adds. A test that needs the reporter adds it to the bridge,
// and without it the service logs a warning.
inline constexpr const char* kAnrReporter = "com.orvane.android.anrtools.AnrReporterNR";

// Fakes the vendor's Java classes. Reports are recorded as "type/name {a: 1, b: "x"}". Those from a thread other
// than the main one end with "elsewhere".
class Vendor {
 public:
  // The handlers keep a pointer to this object, so it must stay at its address for as long as the
  // bridge may call them.
  explicit Vendor(FakeJavaBridge& java) {
    AddNewRelic(java);
    java.On("java.lang.Exception", "new", [this](const JavaArguments& arguments) -> JavaValue {
      _message = arguments.at(0).As<std::string>();
      return nullptr;
    });
    java.On("java.util.HashMap", "new", [this](const JavaArguments&) -> JavaValue {
      // One text stands for all maps, so a map has to be filled and reported before the next is
      // created.
      _map.clear();
      return nullptr;
    });
    java.On("java.util.HashMap", "put", [this](const JavaArguments& entry) -> JavaValue {
      _map += (_map.empty() ? "" : ", ") + entry.at(0).As<std::string>() + ": " + entry.at(1).ToString();
      return nullptr;
    });
    for (const char* each : {"recordCustomEvent", "recordBreadcrumb", "recordHandledException"}) {
      java.On(kNewRelic, each, [this](const JavaArguments& arguments) { return Report(arguments); });
    }
  }

  std::vector<std::string> TakeReports() {
    const std::lock_guard lock(_lock);
    return std::exchange(_reports, {});
  }

 private:
  // The last argument is the attribute map, which _map already holds, so the loop stops before it.
  // Writing i + 1 < size also copes with an empty list, where size - 1 would wrap around. An
  // object among the other arguments is an exception and is shown by its message. The arguments
  // "OV_Mobile", "early" and a map with a = 1 give "OV_Mobile/early {a: 1}".
  JavaValue Report(const JavaArguments& arguments) {
    std::string text;
    for (std::size_t i = 0; i + 1 < arguments.size(); ++i) {
      const auto* object = std::get_if<JavaObject>(&arguments[i].Get());
      text += (i ? "/" : "") + (object ? _message : arguments[i].As<std::string>());
    }
    // Guards the list of reports, which a test may take while a sending thread adds to it.
    const std::lock_guard lock(_lock);
    _reports.push_back(text + " {" + _map + "}" + (MainThread::IsCurrent() ? "" : " elsewhere"));
    return true;
  }

  std::mutex _lock;
  std::vector<std::string> _reports;
  std::string _map;
  std::string _message;
};

// The monitoring on a phone with scripted Java classes. The client's log is forwarded to the engine's log.
class MonitoringTest : public testing::Test {
 protected:
  MonitoringTest() {
    Logger::Instance().AddLogTarget(_target);
    container->Instance(device).As<device::IDeviceDataProvider>();
    container->Instance(user).As<account::IUserService>();
    container->Instance(network).As<network::INetworkReachability>();
    BindNewRelicService(*container);
    service = container->Resolve<INewRelicService>();
  }
  // The logger is shared by the whole process, so a target left behind would also receive the
  // lines of later tests.
  ~MonitoringTest() override { Logger::Instance().RemoveLogTarget(_target); }

  // Drops the Java calls made while starting, so a test sees its own. A test of the start sequence
  // has to call service->Start directly.
  void Start() {
    service->Start("token", "Quellstar", "1.2", "1.2", NewRelicLogLevel::WARNING);
    platform.Java->TakeCalls();
  }
  // Queued events go out when the network is reported as reachable. With asynchronous sending they
  // may arrive after this has returned.
  std::vector<std::string> Flush() {
    network->ReachabilityHasVerified(true);
    return vendor.TakeReports();
  }
  // The log lines of one kind, without their prefix.
  std::vector<std::string> Lines(LogKind kind) const { return platform.Log->Texts(kind); }

  // Declared first, because vendor is built from its Java bridge and members are initialised in
  // the order of declaration.
  const FakePlatform platform;
  Vendor vendor{*platform.Java};
  const std::shared_ptr<device::FakeDeviceDataProvider> device = std::make_shared<device::FakeDeviceDataProvider>();
  const std::shared_ptr<account::FakeUserService> user = Make<account::FakeUserService>();
  const std::shared_ptr<network::FakeNetworkReachability> network = Make<network::FakeNetworkReachability>();
  const std::shared_ptr<Container> container = Make<Container>();
  std::shared_ptr<INewRelicService> service;

 private:
  const std::shared_ptr<ILogTarget> _target = std::make_shared<utils::SyncConsoleLogTarget>();
};

}  // namespace qs::monitoring
