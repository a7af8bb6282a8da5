#pragma once

#include <memory>
#include <string>

#include "client/core/device/persistent_store.h"
#include "client/core/device/persistent_store_manager.h"

namespace qs {
class Json;
}

namespace qs::device {

// A store that lies as one JSON text under its name: in the preferences, or in a keychain.
class PersistentStore final : public IPersistentStore {
 public:
  // Where the default store lies. Installed clients have their data there.
  static constexpr const char* kDefaultName = "Orvane.Kernwell.Infrastructure.FileManagement.Impl.PersistentStore";

  // As it was last committed. One whose text cannot be read starts empty, and the text is put aside.
  static std::shared_ptr<PersistentStore> Create(const std::string& name, const StoreProtection& protection);

  // Whether the default store was ever opened on this device.
  static bool IsPresent();

  PersistentStore(std::string name, StoreProtection protection);

  void Commit() override;

  std::string Write() const;
  // Adds what the document holds. False when it is of another version, which this one leaves alone.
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
