#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "client/core/device/persistent_store_manager.h"

namespace qs::device {

class IFileManager;

// The stores and file managers, for code that no container constructs.
class FileManagerFactory {
 public:
  // As in IPersistentStoreManager.
  static void OpenSettingStore(const std::string& name = {}, const StoreProtection& protection = {});
  static std::shared_ptr<IPersistentStore> CreatePersistentStore(const std::string& name = {});

  static void ClearPersistentStore(IPersistentStore& store);
  // Empties every open store. Those that were not opened since the start keep their data.
  static void WipeAllPersistentData();

  // Its relative paths lie below the preferred one; below the temporary cache when that is empty.
  static std::shared_ptr<IFileManager> CreateFileManager(const std::string& preferredPath);
  // As in FileManager.
  static bool IsOutOfSpace(const std::string& path, std::int64_t threshold);
  static std::optional<std::string> FindPath(std::int64_t threshold, const std::string& preferredPath);
};

}  // namespace qs::device
