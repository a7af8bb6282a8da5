#pragma once

#include <optional>
#include <string>

#include "client/core/device/disk_usage.h"
#include "client/core/device/java_calls.h"

namespace qs::device {

inline constexpr const char* kDiskUtilsClass = "com.orvane.android.DiskUtils";

template <class Result, class... Args>
Result CallDiskUtils(const std::string& method, const Args&... arguments) {
  return OsUtils::JavaCall<Result>(kDiskUtilsClass, method, arguments...);
}

class DiskUsageAndroid final : public IDiskUsage {
 public:
  std::int64_t UsableSpace() override;
  std::int64_t FreeSpace() override;
  std::int64_t TotalSpace() override;
  std::int64_t UsedSpace() override;
  std::int64_t GetUsableSpace(const std::string& path) override;

  bool IsInstalledOnExternalStorage() const;
  bool IsExternalStorageAvailableForReading() const;
  bool IsExternalStorageAvailableForWriting() const;

  // The application's data folder. Queried once, then cached.
  const std::string& Path();

  // Logs all storage information that the device reports.
  void DebugLog() const;

 private:
  std::optional<std::string> _path;
};

}  // namespace qs::device
