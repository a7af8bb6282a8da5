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
  // Below the temporary cache when no other folder is preferred.
  explicit FileManager(std::string basePath = {});

  std::string BasePath;

  bool Exists(const std::string& path, bool relative) override;
  void Delete(const std::string& path, bool relative) override;
  void Write(const std::string& path, std::string_view content, bool relative) override;
  std::unique_ptr<std::iostream> Write(const std::string& path, bool relative) override;
  std::string Read(const std::string& path, bool relative) override;
  void Copy(const std::string& from, const std::string& to, bool relative, bool overwrite) override;

  // Fails where there is nothing.
  bool IsDirectory(const std::string& path, bool relative) const;
  bool IsFile(const std::string& path, bool relative) const;

  // On another thread. The promises are resolved on the main one.
  std::shared_ptr<IPromise<>> WriteAsync(const std::string& path, std::string content, bool relative) const;
  std::shared_ptr<IPromise<std::string>> ReadAsync(const std::string& path, bool relative) const;
  // Unpacks an archive into a folder.
  std::shared_ptr<IPromise<>> Extract(const std::string& archive, const std::string& location, bool relative) const;

  // Whether the device that holds the folder has no more room than the threshold.
  bool IsOutOfSpace(std::int64_t threshold) const { return IsOutOfSpace(BasePath, threshold); }
  static bool IsOutOfSpace(const std::string& path, std::int64_t threshold);
  // The preferred folder or, when its device has no room, the same one on the first device that has.
  std::optional<std::string> FindPath(std::int64_t threshold) const { return FindPath(threshold, BasePath); }
  static std::optional<std::string> FindPath(std::int64_t threshold, const std::string& preferredPath);
  // The preferred folder or, when there is no room, the same one on the other of the internal and external storage.
  static std::optional<std::string> SuggestLocation(std::int64_t threshold, const std::string& preferredPath);
  static std::string SwitchLocation(const std::string& basePath, const std::string& oldLocation,
                                    const std::string& newLocation);
  struct FreeSpace {
    std::int64_t Bytes = 0;
    std::string Location;  // where the device that holds the path is mounted
  };
  static FreeSpace QueryFreeSpace(const std::string& path);

  // Remembers where something lies, from one start to the next. Registered anew, what lay at the earlier place can go.
  bool RegisterFileLocation(const std::string& id, const std::string& path, bool removeExisting);
  std::optional<std::string> GetFileLocation(const std::string& id) const;
  // Forgets all of them.
  void Purge(bool removeFiles);

  // In bytes, -1 where that cannot be told.
  std::int64_t DirectorySize() const { return GetDirectorySize(BasePath); }
  // Of the folder, or of the one that holds the file.
  static std::int64_t GetDirectorySize(const std::string& path);
  // What the application takes: as installed, its data and its cache.
  std::int64_t AppDiskUsage();

 private:
  std::string FullPath(const std::string& path, bool relative) const;

  std::optional<std::int64_t> _binarySize;  // it changes with an update only
};

}  // namespace qs::device
