#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "base/object.h"
#include "base/promise.h"
#include "client/core/device/file_manager.h"

namespace qs::device {

class FileManager final : public Object, public IFileManager {
 public:
  // An empty base path selects the temporary cache.
  explicit FileManager(std::string basePath = {});

  std::string BasePath;

  bool Exists(const std::string& path, bool relative) override;
  void Delete(const std::string& path, bool relative) override;
  void Write(const std::string& path, std::string_view content, bool relative) override;
  void Replace(const std::string& path, std::string_view content, bool relative) override;
  std::unique_ptr<std::iostream> Write(const std::string& path, bool relative) override;
  std::string Read(const std::string& path, bool relative) override;
  void Copy(const std::string& from, const std::string& to, bool relative, bool overwrite) override;

  // IsDirectory throws if the path does not exist.
  bool IsDirectory(const std::string& path, bool relative) const;
  bool IsFile(const std::string& path, bool relative) const;

  // Both run on a worker thread. The promises are resolved on the main thread.
  std::shared_ptr<IPromise<>> WriteAsync(const std::string& path, std::string content, bool relative) const;
  std::shared_ptr<IPromise<std::string>> ReadAsync(const std::string& path, bool relative) const;
  // Unpacks an archive into a folder.
  std::shared_ptr<IPromise<>> Extract(const std::string& archive, const std::string& location, bool relative) const;

  // Whether the free space on the folder's device is at or below the threshold.
  bool IsOutOfSpace(std::int64_t threshold) const { return IsOutOfSpace(BasePath, threshold); }
  static bool IsOutOfSpace(const std::string& path, std::int64_t threshold);
  // Returns the preferred folder or, if its device is full, the same folder on the first device with enough space.
  std::optional<std::string> FindPath(std::int64_t threshold) const { return FindPath(threshold, BasePath); }
  static std::optional<std::string> FindPath(std::int64_t threshold, const std::string& preferredPath);
  // Returns the preferred folder or, if space is short, the same folder on the other storage (internal or external).
  static std::optional<std::string> SuggestLocation(std::int64_t threshold, const std::string& preferredPath);
  static std::string SwitchLocation(const std::string& basePath, const std::string& oldLocation,
                                    const std::string& newLocation);
  struct FreeSpace {
    std::int64_t Bytes = 0;
    std::string Location;  // where the device that holds the path is mounted
  };
  static FreeSpace QueryFreeSpace(const std::string& path);

  // Stores a path under an id, across starts. removeExisting deletes the files at the id's previous path.
  bool RegisterFileLocation(const std::string& id, const std::string& path, bool removeExisting);
  std::optional<std::string> GetFileLocation(const std::string& id) const;
  // Removes all registered locations.
  void Purge(bool removeFiles);

  // In bytes; -1 if the size cannot be determined.
  std::int64_t DirectorySize() const { return GetDirectorySize(BasePath); }
  // For a file, returns the size of the folder that contains it.
  static std::int64_t GetDirectorySize(const std::string& path);
  // The total size of the installed application, its data and its cache.
  std::int64_t AppDiskUsage();

 private:
  std::string FullPath(const std::string& path, bool relative) const;

  std::optional<std::int64_t> _binarySize;  // cached: only an update changes it
};

}  // namespace qs::device
