#include "client/core/device/file_manager_factory.h"

#include <map>
#include <utility>

#include "base/exception.h"
#include "base/log/log.h"
#include "client/core/device/impl/file_manager.h"
#include "client/core/device/impl/one_per_device.h"
#include "client/core/device/impl/persistent_store.h"
#include "engine/device/preferences.h"

namespace qs::device {
namespace {

// The default store has no name.
using Stores = std::map<std::string, std::shared_ptr<IPersistentStore>>;

Stores& OpenStores() { return OnePerDevice<Stores, IPreferences>(); }

}  // namespace

void FileManagerFactory::OpenSettingStore(const std::string& name, const StoreProtection& protection) {
  Stores& stores = OpenStores();
  if (stores.contains(name)) return;
  StoreProtection own = protection;
  if (name.empty()) own.Keychain = nullptr;  // the default store never uses the keychain
  stores[name] = PersistentStore::Create(name, own);
}

std::shared_ptr<IPersistentStore> FileManagerFactory::CreatePersistentStore(const std::string& name) {
  const auto found = OpenStores().find(name);
  if (found != OpenStores().end()) return found->second;
  throw KeyNotFoundException(name.empty() ? "No default store present" : "The store " + name + " was never opened");
}

void FileManagerFactory::ClearPersistentStore(IPersistentStore& store) {
  store.Numbers.clear();
  store.Reals.clear();
  store.Strings.clear();
  store.Commit();
}

void FileManagerFactory::WipeAllPersistentData() {
  Log::Info(nullptr, "Wiping all persistent data...");
  for (const auto& [name, store] : OpenStores()) ClearPersistentStore(*store);
}

std::shared_ptr<IFileManager> FileManagerFactory::CreateFileManager(const std::string& preferredPath) {
  return Make<FileManager>(preferredPath);
}

bool FileManagerFactory::IsOutOfSpace(const std::string& path, std::int64_t threshold) {
  return FileManager::IsOutOfSpace(path, threshold);
}

std::optional<std::string> FileManagerFactory::FindPath(std::int64_t threshold, const std::string& preferredPath) {
  return FileManager::FindPath(threshold, preferredPath);
}

}  // namespace qs::device
