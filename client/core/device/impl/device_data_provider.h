#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/object.h"
#include "base/promise.h"
#include "client/core/device/device_data_provider.h"

namespace qs::monitoring {
class IAndroidDiagnostics;
class IIOSDiagnostics;
}  // namespace qs::monitoring

namespace qs::device {

class DeviceDataProvider final : public Object, public IDeviceDataProvider {
 public:
  DeviceDataProvider();

  std::string DeviceId() const override { return _deviceId; }
  std::optional<std::string> ThirdDeviceId() const override { return _thirdDeviceId; }
  std::string SystemLanguage() const override { return _systemLanguage; }
  std::string DeviceHighLevel() const override { return _deviceHighLevel; }
  std::string DeviceOs() const override { return _deviceOs; }
  bool IsSavePowerModeAndroid() const override;

  bool IsSavePowerModeIOS() const;
  Event<bool> IOSPowerSaveModeChanged;

  // Queries the platform. Every call returns the same promise, which the platform's first response settles.
  std::shared_ptr<IPromise<AndroidAppSetId>> GetAppSetId();

  // The token that an older client stored on the platform; empty if there is none.
  std::string GetLegacyToken(const std::string& environment);

 private:
  void GatherCommonFacts();
  void GatherAndroidFacts();
  void GatherIOSFacts();
  void AskAndroidDiagnostics();
  void AskGpu();
  void AskExitReasons();
  void AskBuildInfo();
  void AskIdentity();
  std::string MakeDeviceId() const;

  const std::shared_ptr<Promise<AndroidAppSetId>> _appSetId = Make<Promise<AndroidAppSetId>>();
  std::shared_ptr<monitoring::IAndroidDiagnostics> _androidDiagnostics;
  std::shared_ptr<monitoring::IIOSDiagnostics> _iosDiagnostics;
  std::string _deviceId;
  std::optional<std::string> _thirdDeviceId;
  std::string _systemLanguage;
  std::string _deviceHighLevel;
  std::string _deviceOs;
  std::optional<std::string> _legacyToken;
};

}  // namespace qs::device
