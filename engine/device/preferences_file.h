#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>

#include "engine/device/preferences.h"

namespace qs {

class IFiles;

// Preferences in one JSON file. Several instances may share a file, even across processes: each sees what the others
// have saved, and saves only the keys that it changed itself.
class PreferencesFile final : public IPreferences {
 public:
  PreferencesFile(std::shared_ptr<IFiles> files, std::string path);

  std::optional<Value> Find(const std::string& key) const override;
  void Set(const std::string& key, Value value) override;
  void Delete(const std::string& key) override;
  void DeleteAll() override;
  bool Save() override;

 private:
  using Values = std::map<std::string, Value>;

  // The caller must hold the lock.
  const Values& Saved() const;
  void SaveChanges();

  const std::shared_ptr<IFiles> _files;
  const std::string _path;

  mutable std::mutex _lock;
  mutable std::string _text;  // the file as it was read last
  mutable Values _saved;
  std::map<std::string, std::optional<Value>> _changes;
  bool _deletesAll = false;  // applied before _changes
};

}  // namespace qs
