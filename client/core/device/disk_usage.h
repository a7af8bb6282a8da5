#pragma once

#include <cstdint>
#include <string>

namespace qs::device {

// Disk space in bytes, on the application's data volume or at a given path. Every call queries the device.
class IDiskUsage {
 public:
  virtual ~IDiskUsage() = default;
  virtual std::int64_t UsableSpace() = 0;  // the space available to this application
  virtual std::int64_t FreeSpace() = 0;
  virtual std::int64_t TotalSpace() = 0;
  virtual std::int64_t UsedSpace() = 0;
  virtual std::int64_t GetUsableSpace(const std::string& path) = 0;
};

struct DiskUsage {
  // The shared instance.
  static IDiskUsage& Instance();
};

}  // namespace qs::device
