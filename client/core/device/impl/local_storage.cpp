#include "client/core/device/impl/local_storage.h"

#include "base/not_implemented_exception.h"
#include "client/core/device/persistent_store.h"
#include "engine/device/protected_text.h"

namespace qs::device {
namespace {

constexpr const char* kBearerToken = "jwt_token";
constexpr const char* kNoReals = "The local storage keeps no real numbers.";

}  // namespace

int LocalStorage::GetInt(const std::string& key, int otherwise) const {
  const auto entry = _persistentStore->Numbers.find(key);
  return entry == _persistentStore->Numbers.end() ? otherwise : static_cast<int>(entry->second);
}

void LocalStorage::SetInt(const std::string& key, int value) { _persistentStore->Numbers[key] = value; }

float LocalStorage::GetFloat(const std::string&, float) const { throw NotImplementedException(kNoReals); }

void LocalStorage::SetFloat(const std::string&, float) { throw NotImplementedException(kNoReals); }

std::string LocalStorage::GetString(const std::string& key, const std::string& otherwise) const {
  const auto entry = _persistentStore->Strings.find(key);
  if (entry == _persistentStore->Strings.end()) return otherwise;
  if (key != kBearerToken || !entry->second) return entry->second.value_or("");
  return RevealAndProtect(*entry->second).value_or(otherwise);  // the next commit saves it
}

void LocalStorage::SetString(const std::string& key, const std::string& value) {
  _persistentStore->Strings[key] = key == kBearerToken ? Protect(value) : value;
}

void LocalStorage::DeleteKey(const std::string& key) {
  _persistentStore->Strings.erase(key);
  _persistentStore->Reals.erase(key);
  _persistentStore->Numbers.erase(key);
}

bool LocalStorage::HasKey(const std::string& key) const {
  return _persistentStore->Strings.contains(key) || _persistentStore->Numbers.contains(key) ||
         _persistentStore->Reals.contains(key);
}

void LocalStorage::Save() { _persistentStore->Commit(); }

}  // namespace qs::device
