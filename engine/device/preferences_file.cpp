/*
 * Keeps unsaved changes apart from the content of the file and merges the two only when saving.
 * Find looks among the changes first and then in Saved, which reads the file on each call but
 * parses it only if its text has changed. Save holds the mutex against other threads and a lock
 * file against other instances and processes.
 */
#include "engine/device/preferences_file.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "base/json.h"
#include "base/main_thread.h"
#include "engine/files/files.h"
#include "engine/log/engine_log.h"

namespace qs {
namespace {

// Stops users of the same file from saving at once. Failing to create the lock file is ignored: the save then fails
// too.
class SavingLock {
 public:
  // Waits until the present holder is done. The lock belongs to this opening of the file, so two
  // instances in one process exclude each other as well.
  explicit SavingLock(const std::string& path) : _descriptor(::open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {
    if (_descriptor >= 0) ::flock(_descriptor, LOCK_EX);
  }
  ~SavingLock() {
    // Closing releases the lock. The file stays, because a process waiting on a deleted file would
    // lock something that newcomers no longer open.
    if (_descriptor >= 0) ::close(_descriptor);
  }
  SavingLock(const SavingLock&) = delete;
  SavingLock& operator=(const SavingLock&) = delete;

 private:
  int _descriptor;
};

std::map<std::string, IPreferences::Value> Parse(const std::string& text) {
  std::map<std::string, IPreferences::Value> values;
  const Json document = Json::Parse(text);
  for (const auto& [key, value] : document.Members()) {
    if (value.IsNumber()) {
      values[key] = value.As<int>();
    } else {
      values[key] = value.As<std::string>();
    }
  }
  return values;
}

std::string ToText(const std::map<std::string, IPreferences::Value>& values) {
  JsonObject members;
  for (const auto& [key, value] : values) {
    members[key] = std::visit([](const auto& each) { return Json(each); }, value);
  }
  return Json(std::move(members)).ToString();
}

}  // namespace

PreferencesFile::PreferencesFile(std::shared_ptr<IFiles> files, std::string path)
    : _files(std::move(files)), _path(std::move(path)) {}

const PreferencesFile::Values& PreferencesFile::Saved() const {
  // A missing file counts as an empty object, so a first start is not reported as damage.
  std::string text = _files->IsFile(_path) ? _files->Read(_path) : "{}";
  if (text == _text) return _saved;
  // Remembered before parsing, so that a damaged file is copied and reported once and not at every
  // Find.
  _text = std::move(text);
  try {
    _saved = Parse(_text);
  } catch (const JsonException& failure) {
    _saved.clear();
    _files->Copy(_path, _path + ".damaged", true);
    // Posted, because a log listener may read a preference while the lock is still held here.
    MainThread::Post([text = _path + " is damaged and starts anew: " + failure.Message()] {
      WriteToEngineLog(LogKind::Error, text);
    });
  }
  return _saved;
}

std::optional<IPreferences::Value> PreferencesFile::Find(const std::string& key) const {
  const std::lock_guard lock(_lock);
  // A deleted key is a change without a value; returning it here hides the value that is still in
  // the file.
  if (const auto change = _changes.find(key); change != _changes.end()) return change->second;
  if (_deletesAll) return std::nullopt;
  const auto saved = Saved().find(key);
  return saved == _saved.end() ? std::nullopt : std::optional(saved->second);
}

void PreferencesFile::Set(const std::string& key, Value value) {
  const std::lock_guard lock(_lock);
  _changes[key] = std::move(value);
}

void PreferencesFile::Delete(const std::string& key) {
  const std::lock_guard lock(_lock);
  _changes[key] = std::nullopt;
}

void PreferencesFile::DeleteAll() {
  const std::lock_guard lock(_lock);
  // Earlier changes would be deleted anyway. A later Set is kept, since SaveChanges applies the
  // changes after the deletion.
  _changes.clear();
  _deletesAll = true;
}

bool PreferencesFile::Save() {
  // The mutex is released before the handler logs, so a log listener can read preferences.
  try {
    const std::lock_guard lock(_lock);
    if (!_changes.empty() || _deletesAll) SaveChanges();
    return true;
  } catch (const IoException& failure) {
    WriteToEngineLog(LogKind::Error, "The preferences were not saved. " + failure.Message());
    return false;
  }
}

void PreferencesFile::SaveChanges() {
  const SavingLock alone(_path + ".lock");
  // Read only once the lock is held, so that keys another process has just saved are merged and
  // not overwritten.
  Values values = _deletesAll ? Values() : Saved();
  for (const auto& [key, value] : _changes) {
    if (value) {
      values[key] = *value;
    } else {
      values.erase(key);
    }
  }
  _files->Replace(_path, ToText(values));
  // Reached only if Replace did not throw; otherwise the changes wait for the next Save.
  _changes.clear();
  _deletesAll = false;
}

}  // namespace qs
