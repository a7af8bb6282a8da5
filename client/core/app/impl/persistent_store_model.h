/*
 * Declares the key-value model over a device store. It is open to derived classes, which can pick
 * another store by name or pass in one they already have through the protected constructors.
 */
#pragma once

#include <memory>
#include <string>

#include "client/core/app/persistent_store_model.h"
#include "client/core/device/persistent_store.h"
#include "client/core/wiring/model.h"

namespace qs::app {

class PersistentStoreModel : public Model, public IPersistentStoreModel {
 public:
  using IPersistentStoreModel::AddOrUpdateKeyAndValue;

  // The container can build the model this way, without a name.
  PersistentStoreModel() : PersistentStoreModel(std::string()) {}

  bool AddOrUpdateKeyAndValue(const std::string& key, const std::string& value) override;
  bool AddOrUpdateKeyAndValue(const std::string& key, std::int64_t value) override;
  bool AddOrUpdateKeyAndValue(const std::string& key, double value) override;
  bool GetValueWithKey(const std::string& key, std::string& value) override;
  bool GetValueWithKey(const std::string& key, std::int64_t& value) override;
  bool GetValueWithKey(const std::string& key, double& value) override;
  bool RemoveKey(const std::string& key) override;
  bool ContainsKey(const std::string& key) override;

 protected:
  // Uses the store with that name, or the default store if the name is empty.
  explicit PersistentStoreModel(const std::string& persistentStoreName);
  // Every construction ends here, and this path opens nothing itself.
  explicit PersistentStoreModel(std::shared_ptr<device::IPersistentStore> store) : _store(std::move(store)) {}

 private:
  // Private here, so callers reach it through the interface with the object already turned into
  // JSON.
  bool AddOrUpdateObject(const std::string& key, const std::string& json) override;

  // Set once and used by every method without a check, so it must not be null.
  const std::shared_ptr<device::IPersistentStore> _store;
};

}  // namespace qs::app
