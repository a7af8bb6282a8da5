#pragma once

#include <memory>
#include <string>

#include "client/core/device/persistent_store.h"
#include "client/core/device/persistent_store_manager.h"

namespace qs {
class Json;
}

namespace qs::device {

// A store saved as one JSON string under its name, in the preferences or in a keychain.
class PersistentStore final : public IPersistentStore {
 public:
  // The key of the default store. Installed clients already have their data under it.
  static constexpr const char* kDefaultName = "Orvane.Kernwell.Infrastructure.FileManagement.Impl.PersistentStore";

  // Loads the last committed state. If the stored text is unreadable, it is backed up and the store starts empty.
  static std::shared_ptr<PersistentStore> Create(const std::string& name, const StoreProtection& protection);

  // Whether the default store was ever opened on this device.
  static bool IsPresent();

  PersistentStore(std::string name, StoreProtection protection);

  void Commit() override;

  std::string Write() const;
  // Adds the document's entries. Returns false and adds nothing if the document has another version.
  bool Read(const Json& document);

 private:
  std::string Encode(const std::string& document) const;
  std::string Decode(const std::string& stored) const;
  std::string FindStored() const;
  void Put(const std::string& key, const std::string& text) const;
  void PutAside(const std::string& stored) const;

  const std::string _name;
  const StoreProtection _protection;
};

}  // namespace qs::device
