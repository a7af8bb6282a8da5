#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "client/core/monitoring/application_exit_info.h"

namespace qs::device {

// The id that app stores use for this device, shared by the applications of one vendor.
struct AndroidAppSetId {
  std::string AppSetId;
  int Scope = 0;
};

// Device data for the backend and for reports. A value is absent if the platform has not provided it, or not yet.
struct DeviceDetails {
  using Fact = std::optional<std::string>;

  Fact DeviceOsVersion;  // "13.0"
  Fact ScreenSize;       // "1080x1920"
  int ScreenWidth = 0;
  int ScreenHeight = 0;
  float AspectRatio = 0;  // width / height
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
  Fact GPUVendor;  // the three GPU values arrive later
  Fact GPURenderer;
  Fact GPUVersion;
  Fact ManufacturerChipInfo;
  Fact ModelChipInfo;
  Fact ArmVariants;
  Fact GooglePlayServicesVersion;  // "N/A" if not installed
  Fact WebViewPackageDetails;      // "N/A" if not installed
  Fact MediaPerformanceClass;
  std::optional<AndroidAppSetId> AppSetIdInfo;                       // arrives later, or never
  std::vector<monitoring::ApplicationExitInfo> ApplicationExitInfo;  // only exits not yet reported

  // iPhone
  Fact DeviceIdfv;
  Fact DeviceFamily;
  Fact DeviceModel;
  Fact IOSName;
  Fact IOSVersion;
  Fact GPUInfo;
  bool IsIOSJailbroken = false;
};

// Describes the device. The data is gathered once, when the provider is created.
class IDeviceDataProvider {
 public:
  virtual ~IDeviceDataProvider() = default;

  virtual std::string DeviceId() const = 0;
  virtual std::optional<std::string> ThirdDeviceId() const = 0;  // Android only
  virtual std::string SystemLanguage() const = 0;                // "en-us"
  virtual std::string DeviceHighLevel() const = 0;               // the model
  virtual std::string DeviceOs() const = 0;                      // with its version

  DeviceDetails Details;

  // Queries the device on each call. Always false outside Android, where the event is never raised either.
  virtual bool IsSavePowerModeAndroid() const { return false; }
  Event<bool> AndroidPowerSaveModeChanged;
};

}  // namespace qs::device
