#pragma once

#include <map>
#include <mutex>

#include "engine/device/preferences.h"

namespace qs {

// Preferences in memory.
class FakePreferences final : public IPreferences {
 public:
  std::optional<Value> Find(const std::string& key) const override;
  void Set(const std::string& key, Value value) override;
  void Delete(const std::string& key) override;
  void DeleteAll() override;
  bool Save() override;

  // Simulates a killed process: discards all changes since the last Save.
  void LoseUnsaved();
  std::map<std::string, Value> All() const {
    const std::lock_guard lock(_lock);
    return _values;
  }

 private:
  mutable std::mutex _lock;
  std::map<std::string, Value> _values;
  std::map<std::string, Value> _saved;
};

}  // namespace qs
