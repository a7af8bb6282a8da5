/*
 * Saves strings, integers and reals under keys, each kind in its own section of one store, and
 * commits after every change. The typed overloads only choose the section and leave the work to
 * Put and Find. Objects are stored as indented JSON text in the string section.
 */
#include "client/core/app/impl/persistent_store_model.h"

#include "base/json.h"
#include "client/core/device/file_manager_factory.h"

namespace qs::app {
namespace {

std::shared_ptr<device::IPersistentStore> Open(const std::string& name) {
  device::FileManagerFactory::OpenSettingStore(name);
  return device::FileManagerFactory::CreatePersistentStore(name);
}

// An empty key is refused before anything is written or committed.
template <class Section, class Value>
bool Put(device::IPersistentStore& store, Section& section, const std::string& key, const Value& value) {
  if (key.empty()) return false;
  section[key] = value;
  store.Commit();
  return true;
}

// Overwrites the caller's value even on a miss, with an empty or zero one, so the result is the
// way to tell a stored 0 from a missing key.
template <class Section, class Value>
bool Find(const Section& section, const std::string& key, Value& value) {
  const auto found = section.find(key);
  value = found != section.end() ? found->second : Value();
  return found != section.end();
}

// The line start holds the line break and the indentation, and grows by two spaces per level. For
// {"a":[1]} the name is indented by two spaces and the 1 by four. Empty arrays and objects take
// the last branch and stay on one line.
void WriteIndented(const Json& json, const std::string& lineStart, std::string& text) {
  const std::string innerStart = lineStart + "  ";
  // Empty before the first element and a comma afterwards, so no comma trails the last one.
  const char* separator = "";
  if (!json.Items().empty()) {
    text += '[';
    for (const Json& item : json.Items()) {
      text += separator + innerStart;
      WriteIndented(item, innerStart, text);
      separator = ",";
    }
    text += lineStart + ']';
  } else if (!json.Members().empty()) {
    text += '{';
    for (const auto& [name, value] : json.Members()) {
      text += separator + innerStart + Json(name).ToString() + ": ";
      WriteIndented(value, innerStart, text);
      separator = ",";
    }
    text += lineStart + '}';
  } else {
    text += json.ToString();
  }
}

}  // namespace

PersistentStoreModel::PersistentStoreModel(const std::string& persistentStoreName)
    : PersistentStoreModel(Open(persistentStoreName)) {}

bool PersistentStoreModel::AddOrUpdateKeyAndValue(const std::string& key, const std::string& value) {
  // An empty text is refused, and a value already stored under the key stays.
  return !value.empty() && Put(*_store, _store->Strings, key, value);
}
bool PersistentStoreModel::AddOrUpdateKeyAndValue(const std::string& key, std::int64_t value) {
  return Put(*_store, _store->Numbers, key, value);
}
bool PersistentStoreModel::AddOrUpdateKeyAndValue(const std::string& key, double value) {
  return Put(*_store, _store->Reals, key, value);
}
bool PersistentStoreModel::AddOrUpdateObject(const std::string& key, const std::string& json) {
  std::string indented;
  WriteIndented(Json::Parse(json), "\n", indented);
  return AddOrUpdateKeyAndValue(key, indented);
}

bool PersistentStoreModel::GetValueWithKey(const std::string& key, std::string& value) {
  // An entry that holds no text still counts as found and yields an empty string.
  std::optional<std::string> text;
  const bool isThere = Find(_store->Strings, key, text);
  value = text.value_or("");
  return isThere;
}
bool PersistentStoreModel::GetValueWithKey(const std::string& key, std::int64_t& value) {
  return Find(_store->Numbers, key, value);
}
bool PersistentStoreModel::GetValueWithKey(const std::string& key, double& value) {
  return Find(_store->Reals, key, value);
}

bool PersistentStoreModel::RemoveKey(const std::string& key) {
  // Erases from the first section that has the key, in the order strings, numbers, reals. The
  // result is true even if no section had it.
  if (!_store->Strings.erase(key) && !_store->Numbers.erase(key)) _store->Reals.erase(key);
  _store->Commit();
  return true;
}

bool PersistentStoreModel::ContainsKey(const std::string& key) {
  return _store->Strings.contains(key) || _store->Numbers.contains(key) || _store->Reals.contains(key);
}

}  // namespace qs::app
