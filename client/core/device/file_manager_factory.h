#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "client/core/device/persistent_store_manager.h"

namespace qs::device {

class IFileManager;

// Access to the stores and file managers for code that is not created by a container.
class FileManagerFactory {
 public:
  // As in IPersistentStoreManager.
  static void OpenSettingStore(const std::string& name = {}, const StoreProtection& protection = {});
  static std::shared_ptr<IPersistentStore> CreatePersistentStore(const std::string& name = {});

  static void ClearPersistentStore(IPersistentStore& store);
  // Empties every open store. Those that were not opened since the start keep their data.
  static void WipeAllPersistentData();

  // The manager's base folder is the preferred path, or the temporary cache if that path is empty.
  static std::shared_ptr<IFileManager> CreateFileManager(const std::string& preferredPath);
  // As in FileManager.
  static bool IsOutOfSpace(const std::string& path, std::int64_t threshold);
  static std::optional<std::string> FindPath(std::int64_t threshold, const std::string& preferredPath);
};

}  // namespace qs::device
