#pragma once

#include <memory>
#include <string>

#include "client/core/device/persistent_store.h"

namespace qs::device {

class IKeychainManager;

// How a store keeps its document from others. By default it lies in the preferences as it is.
struct StoreProtection {
  std::string Key;  // enciphers the document, with the 16 bytes of Iv
  std::string Iv;
  std::shared_ptr<IKeychainManager> Keychain;  // takes the document in place of the preferences
};

// The stores of this process. One without a name is the default store, in which most features keep their facts.
class IPersistentStoreManager {
 public:
  virtual ~IPersistentStoreManager() = default;

  // The open store. Throws KeyNotFoundException for one that nobody has opened.
  virtual std::shared_ptr<IPersistentStore> CreatePersistentStore(const std::string& name = {}) = 0;

  // Changes nothing when it is open already. Call it before CreatePersistentStore.
  virtual void OpenSettingStore(const std::string& name = {}, const StoreProtection& protection = {}) = 0;
};

}  // namespace qs::device
