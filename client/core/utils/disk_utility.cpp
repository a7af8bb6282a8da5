/*
 * Reads the storage figures of a folder from the platform's file service and converts them to
 * whole megabytes. Nothing is cached, so each call measures again. Usable space is measured at the
 * public, changeable DefaultStorageLocation, the other figures at the path fixed during
 * construction.
 */
#include "client/core/utils/disk_utility.h"

#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/platform.h"

namespace qs::utils {
namespace {

DiskSpace SpaceOf(const std::string& path) { return Platform::Get<IFiles>().Space(path); }

}  // namespace

DiskUtility& DiskUtility::Instance() {
  static DiskUtility instance;
  return instance;
}

DiskUtility::DiskUtility()
    : DefaultStorageLocation(Platform::Get<Folders>().Persistent), _dataFolder(DefaultStorageLocation) {}

std::int64_t DiskUtility::FreeSpace() const { return BytesToMegaBytes(SpaceOf(_dataFolder).Free); }
std::int64_t DiskUtility::TotalSpace() const { return BytesToMegaBytes(SpaceOf(_dataFolder).Total); }
std::int64_t DiskUtility::UsedSpace() const {
  // One snapshot serves both numbers, and subtracting before converting rounds once: 10.5 MB less
  // 0.6 MB gives 9, not 10.
  const DiskSpace space = SpaceOf(_dataFolder);
  return BytesToMegaBytes(space.Total - space.Free);
}
std::int64_t DiskUtility::UsableSpace() const { return BytesToMegaBytes(SpaceOf(DefaultStorageLocation).Usable); }

}  // namespace qs::utils
