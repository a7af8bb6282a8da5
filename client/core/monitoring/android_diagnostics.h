#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/log/logger.h"
#include "base/promise.h"
#include "client/core/monitoring/application_exit_info.h"

namespace qs::monitoring {

struct GpuInfoResult {
  std::string Vendor;
  std::string Renderer;
  std::string Version;
};

struct ArmVariants {
  std::string Arm;
  std::string Arm64;
};

struct ChipInfo {
  std::string Manufacturer;
  std::string Model;
  monitoring::ArmVariants ArmVariants;
};

struct GooglePlayServicesInfo {
  bool IsAvailable = false;
  std::int64_t VersionCode = 0;
  std::string VersionName;
};

struct WebViewInfo {
  bool IsAvailable = false;
  std::string PackageName;
  std::int64_t VersionCode = 0;
};

enum class StrictMode {
  DiskReads,
  DiskWrites,
  Network,
  CustomSlowCalls,
  UnbufferedIo,
  PenaltyLog,
  PenaltyDialog,
  PenaltyDropBox
};

// What the application's native layer tells of an Android device. Each call asks it anew, and fails as that does.
class IAndroidDiagnostics {
 public:
  virtual ~IAndroidDiagnostics() = default;

  Event<bool> PowerSaveModeChanged;  // on the main thread

  virtual std::int64_t TotalRam() = 0;
  virtual GooglePlayServicesInfo GooglePlayServicesVersion() = 0;
  // Resolved on the main thread, once the native layer has answered.
  virtual std::shared_ptr<IPromise<GpuInfoResult>> GetVendorAndRenderer() = 0;
  virtual WebViewInfo WebViewPackageDetails() = 0;
  virtual int MediaPerformanceClass() = 0;
  virtual monitoring::ChipInfo ChipInfo() = 0;
  // An empty package name is this application, and a number that is 0 limits nothing.
  virtual std::vector<ApplicationExitInfo> GetHistoricalProcessExitReasons(const std::string& packageName, int pid,
                                                                           int maxNum) = 0;
  virtual bool IsPowerSaveMode() = 0;

  // How much the native layer writes to its own log.
  virtual void SetLogLevel(LogLevel level) = 0;
  // Has Android report what a thread should not do.
  virtual void TurnOnStrictMode(const std::vector<StrictMode>& modes) = 0;
};

struct AndroidDiagnosticsFactory {
  static std::shared_ptr<IAndroidDiagnostics> Create();
};

}  // namespace qs::monitoring
