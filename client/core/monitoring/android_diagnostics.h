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

// Android device data from the application's native layer. Each call queries that layer and propagates its errors.
class IAndroidDiagnostics {
 public:
  virtual ~IAndroidDiagnostics() = default;

  Event<bool> PowerSaveModeChanged;  // on the main thread

  virtual std::int64_t TotalRam() = 0;
  virtual GooglePlayServicesInfo GooglePlayServicesVersion() = 0;
  // Resolved on the main thread, once the native layer has responded.
  virtual std::shared_ptr<IPromise<GpuInfoResult>> GetVendorAndRenderer() = 0;
  virtual WebViewInfo WebViewPackageDetails() = 0;
  virtual int MediaPerformanceClass() = 0;
  virtual monitoring::ChipInfo ChipInfo() = 0;
  // An empty package name means this application. A pid or maxNum of 0 means no restriction.
  virtual std::vector<ApplicationExitInfo> GetHistoricalProcessExitReasons(const std::string& packageName, int pid,
                                                                           int maxNum) = 0;
  virtual bool IsPowerSaveMode() = 0;

  // How much the native layer writes to its own log.
  virtual void SetLogLevel(LogLevel level) = 0;
  // Makes Android report operations that a thread should not perform.
  virtual void TurnOnStrictMode(const std::vector<StrictMode>& modes) = 0;
};

struct AndroidDiagnosticsFactory {
  static std::shared_ptr<IAndroidDiagnostics> Create();
};

}  // namespace qs::monitoring
