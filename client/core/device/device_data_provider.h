#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "client/core/monitoring/application_exit_info.h"

namespace qs::device {

// How the stores know this device among those of one vendor.
struct AndroidAppSetId {
  std::string AppSetId;
  int Scope = 0;
};

// Facts for the backend and for reports. One is absent where the platform doesn't tell it, or hasn't yet.
struct DeviceDetails {
  using Fact = std::optional<std::string>;

  Fact DeviceOsVersion;  // "13.0"
  Fact ScreenSize;       // "1080x1920"
  int ScreenWidth = 0;
  int ScreenHeight = 0;
  float AspectRatio = 0;  // width by height
  Fact TotalRam;

  // Android
  Fact Board;
  Fact Brand;
  Fact CpuAbi;
  Fact Device;
  Fact Manufacturer;
  Fact Product;
  Fact AndroidId;
  Fact ApiLevel;
  Fact GPUVendor;  // these three come later
  Fact GPURenderer;
  Fact GPUVersion;
  Fact ManufacturerChipInfo;
  Fact ModelChipInfo;
  Fact ArmVariants;
  Fact GooglePlayServicesVersion;  // "N/A" without them
  Fact WebViewPackageDetails;      // likewise
  Fact MediaPerformanceClass;
  std::optional<AndroidAppSetId> AppSetIdInfo;                       // comes later, or never
  std::vector<monitoring::ApplicationExitInfo> ApplicationExitInfo;  // those that nobody has reported yet

  // iPhone
  Fact DeviceIdfv;
  Fact DeviceFamily;
  Fact DeviceModel;
  Fact IOSName;
  Fact IOSVersion;
  Fact GPUInfo;
  bool IsIOSJailbroken = false;
};

// What describes the device. Gathered once, when the provider is made.
class IDeviceDataProvider {
 public:
  virtual ~IDeviceDataProvider() = default;

  virtual std::string DeviceId() const = 0;
  virtual std::optional<std::string> ThirdDeviceId() const = 0;  // Android alone has one
  virtual std::string SystemLanguage() const = 0;                // "en-us"
  virtual std::string DeviceHighLevel() const = 0;               // the model
  virtual std::string DeviceOs() const = 0;                      // with its version

  DeviceDetails Details;

  // Asked anew each time. False on other platforms, which never raise the event either.
  virtual bool IsSavePowerModeAndroid() const { return false; }
  Event<bool> AndroidPowerSaveModeChanged;
};

}  // namespace qs::device
