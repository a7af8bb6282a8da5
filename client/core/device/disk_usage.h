#pragma once

#include <cstdint>
#include <string>

namespace qs::device {

// How much room there is, in bytes: on the volume that holds the application's data, or at any path. The device is
// asked at every call.
class IDiskUsage {
 public:
  virtual ~IDiskUsage() = default;
  virtual std::int64_t UsableSpace() = 0;  // what this application may still fill
  virtual std::int64_t FreeSpace() = 0;
  virtual std::int64_t TotalSpace() = 0;
  virtual std::int64_t UsedSpace() = 0;
  virtual std::int64_t GetUsableSpace(const std::string& path) = 0;
};

struct DiskUsage {
  // The one that all share.
  static IDiskUsage& Instance();
};

}  // namespace qs::device
