#pragma once

#include <memory>
#include <string>

#include "client/core/device/persistent_store.h"

namespace qs::device {

class IKeychainManager;

// How a store protects its document. By default the document is saved unencrypted in the preferences.
struct StoreProtection {
  std::string Key;  // enciphers the document, with the 16 bytes of Iv
  std::string Iv;
  std::shared_ptr<IKeychainManager> Keychain;  // if set, holds the document instead of the preferences
};

// The stores of this process. An empty name selects the default store, which most features use.
class IPersistentStoreManager {
 public:
  virtual ~IPersistentStoreManager() = default;

  // Returns an open store. Throws KeyNotFoundException if it has not been opened.
  virtual std::shared_ptr<IPersistentStore> CreatePersistentStore(const std::string& name = {}) = 0;

  // Does nothing if the store is already open. Call it before CreatePersistentStore.
  virtual void OpenSettingStore(const std::string& name = {}, const StoreProtection& protection = {}) = 0;
};

}  // namespace qs::device
