#pragma once

#include <cstdint>
#include <string>

#include "base/object.h"

namespace qs::utils {

// The device's storage in whole megabytes of 1,048,576 bytes.
class IDiskUtility {
 public:
  virtual ~IDiskUtility() = default;

  // With less usable space than this, the disk counts as full.
  std::int64_t OutOfSpaceThreshold = 50;

  virtual std::int64_t FreeSpace() const = 0;
  virtual std::int64_t TotalSpace() const = 0;
  virtual std::int64_t UsedSpace() const = 0;
  virtual std::int64_t UsableSpace() const = 0;
  bool IsOutOfSpace() const { return UsableSpace() < OutOfSpaceThreshold; }
};

class DiskUtility final : public Object, public IDiskUtility {
 public:
  static DiskUtility& Instance();
  static std::int64_t BytesToMegaBytes(std::int64_t bytes) { return bytes / 1'048'576; }

  // Uses the application's data folder.
  DiskUtility();

  std::int64_t FreeSpace() const override;
  std::int64_t TotalSpace() const override;
  std::int64_t UsedSpace() const override;
  std::int64_t UsableSpace() const override;

  // The path at which usable space is measured.
  std::string DefaultStorageLocation;

 private:
  const std::string _dataFolder;
};

}  // namespace qs::utils
