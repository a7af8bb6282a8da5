#pragma once

#include <cstdint>

namespace qs::assets {

// Reports the disk space available for downloads, in bytes.
class IDiskUsageProvider {
 public:
  virtual ~IDiskUsageProvider() = default;
  virtual std::int64_t OutOfSpaceThreshold() const = 0;
  virtual std::int64_t FreeSpace() const = 0;
  virtual std::int64_t TotalSpace() const = 0;
  virtual std::int64_t UsedSpace() const = 0;
  virtual bool IsOutOfSpace() const = 0;
};

}  // namespace qs::assets
