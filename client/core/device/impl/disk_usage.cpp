#include "client/core/device/disk_usage.h"

#include "client/core/device/impl/disk_usage_android.h"
#include "client/core/device/impl/one_per_device.h"
#include "engine/device/device.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/native/java_bridge.h"

namespace qs::device {
namespace {

// Used where the Java class is not available: the engine measures the disk.
class LocalDiskUsage final : public IDiskUsage {
 public:
  std::int64_t UsableSpace() override { return DataVolume().Usable; }
  std::int64_t FreeSpace() override { return DataVolume().Free; }
  std::int64_t TotalSpace() override { return DataVolume().Total; }
  std::int64_t UsedSpace() override {
    const DiskSpace space = DataVolume();
    return space.Total - space.Free;
  }
  std::int64_t GetUsableSpace(const std::string& path) override { return SpaceAt(path).Usable; }

 private:
  static DiskSpace SpaceAt(const std::string& path) { return qs::Platform::Get<IFiles>().Space(path); }
  static DiskSpace DataVolume() { return SpaceAt(qs::Platform::Get<Folders>().Persistent); }
};

}  // namespace

IDiskUsage& DiskUsage::Instance() {
  if (qs::Platform::Get<IDevice>().Facts.Platform == RuntimePlatform::Android) {
    return OnePerDevice<DiskUsageAndroid, IJavaBridge>();
  }
  static LocalDiskUsage local;
  return local;
}

}  // namespace qs::device
