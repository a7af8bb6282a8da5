/*
 * Reports the disk space that the device measures and decides, by a fixed threshold, whether too
 * little is left.
 */
#pragma once

#include "base/object.h"
#include "client/core/assets/disk_usage_provider.h"
#include "client/core/device/disk_usage.h"

namespace qs::assets {

class DiskUsageProvider final : public Object, public IDiskUsageProvider {
 public:
  std::int64_t OutOfSpaceThreshold() const override { return 50'000'000; }
  std::int64_t FreeSpace() const override { return _diskUsage.FreeSpace(); }
  std::int64_t TotalSpace() const override { return _diskUsage.TotalSpace(); }
  std::int64_t UsedSpace() const override { return _diskUsage.UsedSpace(); }
  // The threshold itself still counts as enough: 50,000,000 free gives false and 49,999,999 gives
  // true.
  bool IsOutOfSpace() const override { return FreeSpace() < OutOfSpaceThreshold(); }

 private:
  device::IDiskUsage& _diskUsage = device::DiskUsage::Instance();
};

}  // namespace qs::assets
