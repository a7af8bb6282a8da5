#pragma once

#include "base/object.h"
#include "client/core/device/file_manager_factory.h"
#include "client/core/device/persistent_store_manager.h"

namespace qs::device {

// Injectable access to the process-wide stores.
class PersistentStoreManager final : public Object, public IPersistentStoreManager {
 public:
  std::shared_ptr<IPersistentStore> CreatePersistentStore(const std::string& name) override {
    return FileManagerFactory::CreatePersistentStore(name);
  }
  void OpenSettingStore(const std::string& name, const StoreProtection& protection) override {
    FileManagerFactory::OpenSettingStore(name, protection);
  }
};

}  // namespace qs::device
