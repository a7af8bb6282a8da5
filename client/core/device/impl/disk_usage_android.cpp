#include "client/core/device/impl/disk_usage_android.h"

#include <algorithm>
#include <vector>

#include "base/log/log.h"
#include "client/core/device/java_calls.h"

namespace qs::device {
namespace {

// Returns the memory card that the application was moved to, skipping USB drives.
std::string ExternalPath() {
  std::vector<std::string> paths;
  if (!CallDiskUtils<bool>("isExternalStorageRemovable"))
    paths = CallDiskUtils<std::vector<std::string>>("getRawSecondaryStoragePaths");
  if (paths.size() == 1) return paths.front();
  if (!paths.empty()) {
    const auto sticks = CallDiskUtils<std::vector<std::string>>("getExternalUSBPaths");
    const auto isCard = [&](const std::string& path) { return std::ranges::find(sticks, path) == sticks.end(); };
    const auto card = std::ranges::find_if(paths, isCard);
    if (card != paths.end() && !card->empty()) return *card;
  }
  return CallDiskUtils<std::string>("getExternalStorageDirectoryPath");
}

template <class... Args>
void Write(std::string_view text, const Args&... values) {
  Log::Debug(LogSource(TypeKey::Of<DiskUsage>()), text, values...);
}

void Dump(const char* label, const std::optional<std::string>& path) {
  Write("Dump for {0} - {1}", label, path);
  if (!path) return Write("Path is null");
  Write("Usable space - {0}", CallDiskUtils<std::int64_t>("getUsableSpace", path));
  Write("Free space - {0}", CallDiskUtils<std::int64_t>("getFreeSpace", path));
  Write("Total space - {0}", CallDiskUtils<std::int64_t>("getTotalSpace", path));
  Write("Used space - {0}", CallDiskUtils<std::int64_t>("getUsedSpace", path));
}

}  // namespace

std::int64_t DiskUsageAndroid::UsableSpace() { return GetUsableSpace(Path()); }
std::int64_t DiskUsageAndroid::FreeSpace() { return CallDiskUtils<std::int64_t>("getFreeSpace", Path()); }
std::int64_t DiskUsageAndroid::TotalSpace() { return CallDiskUtils<std::int64_t>("getTotalSpace", Path()); }
std::int64_t DiskUsageAndroid::UsedSpace() { return CallDiskUtils<std::int64_t>("getUsedSpace", Path()); }
std::int64_t DiskUsageAndroid::GetUsableSpace(const std::string& path) {
  return CallDiskUtils<std::int64_t>("getUsableSpace", path);
}

bool DiskUsageAndroid::IsInstalledOnExternalStorage() const {
  return CallDiskUtils<bool>("isInstalledOnExternalStorage", AndroidComponentsProvider::CurrentActivity());
}
bool DiskUsageAndroid::IsExternalStorageAvailableForReading() const {
  return CallDiskUtils<bool>("canAccessExternalMedia", false);
}
bool DiskUsageAndroid::IsExternalStorageAvailableForWriting() const {
  return CallDiskUtils<bool>("canAccessExternalMedia", true);
}

const std::string& DiskUsageAndroid::Path() {
  if (!_path)
    _path = IsInstalledOnExternalStorage() ? ExternalPath() : CallDiskUtils<std::string>("getDataDirectoryPath");
  return *_path;
}

void DiskUsageAndroid::DebugLog() const {
  Write("Disk Configuration");
  Write("isInstalledOnExternalStorage {0}", IsInstalledOnExternalStorage());
  Write("isExternalStorageRemovable {0}", CallDiskUtils<bool>("isExternalStorageRemovable"));
  Write("canAccessExternalMedia for reading {0}", IsExternalStorageAvailableForReading());
  Write("canAccessExternalMedia for writing {0}", IsExternalStorageAvailableForWriting());
  Write("Path Dump");
  constexpr std::pair<const char*, const char*> kPaths[] = {
      {"Root Path: ", "getRootPath"},
      {"Data Path: ", "getDataDirectoryPath"},
      {"Cache Path: ", "getDownloadCacheDirectoryPath"},
      {"Ext Storage Path: ", "getExternalStorageDirectoryPath"},
      {"Raw Ext Storage Path: ", "getRawExternalStorageDirectoryPath"},
      {"Raw Emulated Path: ", "getRawEmulatedStoragePath"},
  };
  for (const auto& [label, method] : kPaths) Dump(label, CallDiskUtils<std::optional<std::string>>(method));
  for (const auto& path : CallDiskUtils<std::vector<std::string>>("getRawSecondaryStoragePaths")) {
    Dump("Secondary Storage: ", path);
  }
  for (const auto& path : CallDiskUtils<std::vector<std::string>>("getExternalUSBPaths"))
    Dump("External Usb Storage: ", path);
}

}  // namespace qs::device
