#include "engine/testing/device/fake_preferences.h"

namespace qs {

std::optional<IPreferences::Value> FakePreferences::Find(const std::string& key) const {
  const std::lock_guard lock(_lock);
  const auto found = _values.find(key);
  return found == _values.end() ? std::nullopt : std::optional(found->second);
}

void FakePreferences::Set(const std::string& key, Value value) {
  const std::lock_guard lock(_lock);
  _values[key] = std::move(value);
}

void FakePreferences::Delete(const std::string& key) {
  const std::lock_guard lock(_lock);
  _values.erase(key);
}

void FakePreferences::DeleteAll() {
  const std::lock_guard lock(_lock);
  _values.clear();
}

bool FakePreferences::Save() {
  const std::lock_guard lock(_lock);
  _saved = _values;
  return true;
}

void FakePreferences::LoseUnsaved() {
  const std::lock_guard lock(_lock);
  _values = _saved;
}

}  // namespace qs
