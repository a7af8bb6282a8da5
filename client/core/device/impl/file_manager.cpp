#include "client/core/device/impl/file_manager.h"

#include <filesystem>
#include <istream>
#include <utility>
#include <vector>

#include "base/exception.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "base/task_threading.h"
#include "client/core/device/disk_usage.h"
#include "client/core/device/file_manager_factory.h"
#include "client/core/device/impl/disk_util.h"
#include "client/core/device/impl/rest_below.h"
#include "client/core/device/impl/unzipper_factory.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::device {
namespace {

constexpr const char* kLocationsStore = "FileManagerStore";
constexpr const char* kLocationPrefix = "$FileManager_";

IFiles& Files() { return qs::Platform::Get<IFiles>(); }

const LogSource& Source() {
  static const LogSource source(TypeKey::Of<FileManager>());
  return source;
}

std::shared_ptr<IPersistentStore> Locations() {
  FileManagerFactory::OpenSettingStore(kLocationsStore);
  return FileManagerFactory::CreatePersistentStore(kLocationsStore);
}

bool IsSameOrBelow(const std::string& folder, const std::string& path) {
  const auto normal = [](const std::string& each) { return std::filesystem::path(each).lexically_normal().string(); };
  return RestBelow(normal(folder), normal(path)).has_value();
}

bool IsDirectoryPath(const std::string& path) {
  Files().Info(path);  // throws if the path does not exist
  return Files().IsFolder(path);
}

// Unreadable files and folders count as 0 bytes.
std::int64_t GetDiskUsageAtPath(const std::string& folder) {
  std::int64_t sum = 0;
  try {
    for (const FileInfo& file : Files().ListFiles(folder)) sum += file.Size;
    for (const std::string& inner : Files().ListFolders(folder)) sum += GetDiskUsageAtPath(inner);
  } catch (const IoException&) {
  }
  return sum;
}

}  // namespace

FileManager::FileManager(std::string basePath) : BasePath(std::move(basePath)) {
  if (BasePath.empty()) BasePath = qs::Platform::Get<Folders>().TemporaryCache;
}

std::string FileManager::FullPath(const std::string& path, bool relative) const {
  return relative && !BasePath.empty() ? JoinPath(BasePath, path) : path;
}

bool FileManager::Exists(const std::string& path, bool relative) { return Files().Exists(FullPath(path, relative)); }

void FileManager::Delete(const std::string& path, bool relative) { Files().Delete(FullPath(path, relative)); }

void FileManager::Write(const std::string& path, std::string_view content, bool relative) {
  Files().Write(FullPath(path, relative), content);
}

void FileManager::Replace(const std::string& path, std::string_view content, bool relative) {
  Files().Replace(FullPath(path, relative), content);
}

std::unique_ptr<std::iostream> FileManager::Write(const std::string& path, bool relative) {
  return Files().Open(FullPath(path, relative));
}

std::string FileManager::Read(const std::string& path, bool relative) { return Files().Read(FullPath(path, relative)); }

void FileManager::Copy(const std::string& from, const std::string& to, bool relative, bool overwrite) {
  Files().Copy(FullPath(from, relative), FullPath(to, relative), overwrite);
}

bool FileManager::IsDirectory(const std::string& path, bool relative) const {
  return IsDirectoryPath(FullPath(path, relative));
}

bool FileManager::IsFile(const std::string& path, bool relative) const {
  return Files().IsFile(FullPath(path, relative));
}

std::shared_ptr<IPromise<>> FileManager::WriteAsync(const std::string& path, std::string content, bool relative) const {
  return ToPromise(
      TaskThreading::RunOnThreadPool([files = qs::Platform::Share<IFiles>(), path = FullPath(path, relative),
                                      content = std::move(content)] { files->Write(path, content); }));
}

std::shared_ptr<IPromise<std::string>> FileManager::ReadAsync(const std::string& path, bool relative) const {
  return ToPromise(TaskThreading::RunOnThreadPool(
      [files = qs::Platform::Share<IFiles>(), path = FullPath(path, relative)] { return files->Read(path); }));
}

std::shared_ptr<IPromise<>> FileManager::Extract(const std::string& archive, const std::string& location,
                                                 bool relative) const {
  return UnzipperFactory::Extract(FullPath(archive, relative), FullPath(location, relative));
}

bool FileManager::IsOutOfSpace(const std::string& path, std::int64_t threshold) {
  const auto place = DiskUtil::GetDeviceInfo(path);
  return !place || place->Device.IsOutOfSpace(threshold);
}

std::optional<std::string> FileManager::FindPath(std::int64_t threshold, const std::string& preferredPath) {
  const auto preferred = DiskUtil::GetDeviceInfo(preferredPath);
  if (preferred && !preferred->Device.IsOutOfSpace(threshold)) return preferredPath;
  for (const StorageDevice& device : DiskUtil::GetStorageDevices()) {
    if (device.IsOutOfSpace(threshold)) continue;
    if (auto path = device.LookupAccessibleRedirection(preferred ? preferred->Relative : "")) return path;
  }
  return std::nullopt;
}

std::optional<std::string> FileManager::SuggestLocation(std::int64_t threshold, const std::string& preferredPath) {
  const auto hasRoom = [&](const std::string& path) { return DiskUsage::Instance().GetUsableSpace(path) > threshold; };
  if (hasRoom(preferredPath)) {
    Log::Debug(Source(), "preferred location suggested");
    return preferredPath;
  }

  const std::string internal = DiskUtil::InternalStoragePath();
  const std::string external = DiskUtil::ExternalStoragePath();
  std::string other;
  if (RestBelow(internal, preferredPath)) {
    other = SwitchLocation(preferredPath, internal, external);
    Log::Debug(Source(), "internalStorage {0}", internal);
  } else if (RestBelow(external, preferredPath)) {
    other = SwitchLocation(preferredPath, external, internal);
    Log::Debug(Source(), "externalStorage {0}", external);
  } else {
    Log::Debug(Source(), "Unknown base location");
    return std::nullopt;
  }

  const bool fits = hasRoom(other);
  Log::Debug(Source(), fits ? "ref location suggested" : "No space available");
  return fits ? std::optional(other) : std::nullopt;
}

std::string FileManager::SwitchLocation(const std::string& basePath, const std::string& oldLocation,
                                        const std::string& newLocation) {
  std::string_view rest = std::string_view(basePath).substr(std::min(oldLocation.size(), basePath.size()));
  if (rest.starts_with('/')) rest.remove_prefix(1);
  return rest.empty() ? newLocation : JoinPath(newLocation, rest);
}

FileManager::FreeSpace FileManager::QueryFreeSpace(const std::string& path) {
  const auto place = DiskUtil::GetDeviceInfo(path);
  return place ? FreeSpace{.Bytes = place->Device.Space.Free, .Location = place->Location} : FreeSpace();
}

bool FileManager::RegisterFileLocation(const std::string& id, const std::string& path, bool removeExisting) {
  const auto earlier = GetFileLocation(id);
  // Keep the old location if it contains the new one.
  if (removeExisting && earlier && !IsSameOrBelow(*earlier, path)) Files().Delete(*earlier);
  const auto store = Locations();
  store->Strings[kLocationPrefix + id] = path;
  store->Commit();
  return true;
}

std::optional<std::string> FileManager::GetFileLocation(const std::string& id) const {
  const auto store = Locations();
  const auto location = store->Strings.find(kLocationPrefix + id);
  return location == store->Strings.end() ? std::nullopt : location->second;
}

void FileManager::Purge(bool removeFiles) {
  const auto store = Locations();
  const auto isLocation = [](const auto& entry) { return entry.first.starts_with(kLocationPrefix); };
  for (const auto& entry : store->Strings) {
    if (removeFiles && isLocation(entry) && entry.second) Files().Delete(*entry.second);
  }
  std::erase_if(store->Strings, isLocation);
  store->Commit();
}

std::int64_t FileManager::GetDirectorySize(const std::string& path) {
  try {
    return GetDiskUsageAtPath(IsDirectoryPath(path) ? path : FolderOf(path));
  } catch (const IoException&) {
    Log::Warn(Source(), "Error while getting disk usage at path {0} - {1}", path, std::current_exception());
    return -1;
  }
}

std::int64_t FileManager::AppDiskUsage() {
  const auto& folders = qs::Platform::Get<Folders>();
  if (!_binarySize) _binarySize = GetDirectorySize(folders.InstalledData);
  return *_binarySize + GetDirectorySize(folders.Persistent) + GetDirectorySize(folders.TemporaryCache);
}

}  // namespace qs::device
