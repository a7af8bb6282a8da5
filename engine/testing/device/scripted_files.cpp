#include "engine/testing/device/scripted_files.h"

#include "engine/files/path.h"

namespace qs {

void ScriptedFiles::Fail(Action action, const std::string& fileName, int times) {
  const std::lock_guard lock(_lock);
  _failures[{action, fileName}] = times;
}

std::vector<std::string> ScriptedFiles::Changes() const {
  const std::lock_guard lock(_lock);
  return _changes;
}

void ScriptedFiles::ForgetChanges() {
  const std::lock_guard lock(_lock);
  _changes.clear();
}

void ScriptedFiles::Obey(Action action, const std::string& path) const {
  const std::lock_guard lock(_lock);
  const auto failure = _failures.find({action, FileNameOf(path)});
  if (failure == _failures.end() || failure->second == 0) return;
  --failure->second;
  throw IoException("The test lets " + path + " fail.");
}

void ScriptedFiles::Note(std::string change) {
  const std::lock_guard lock(_lock);
  _changes.push_back(std::move(change));
}

std::string ScriptedFiles::Read(const std::string& path) const {
  Obey(Action::Read, path);
  return LocalFiles::Read(path);
}

void ScriptedFiles::Write(const std::string& path, std::string_view content) {
  Obey(Action::Write, path);
  LocalFiles::Write(path, content);
  Note("Write " + FileNameOf(path));
}

void ScriptedFiles::Replace(const std::string& path, std::string_view content) {
  Obey(Action::Write, path);
  LocalFiles::Replace(path, content);
  Note("Replace " + FileNameOf(path));
}

void ScriptedFiles::Append(const std::string& path, std::string_view content) {
  Obey(Action::Write, path);
  LocalFiles::Append(path, content);
  Note("Append " + FileNameOf(path));
}

void ScriptedFiles::Copy(const std::string& from, const std::string& to, bool overwrite) {
  Obey(Action::Copy, from);
  LocalFiles::Copy(from, to, overwrite);
  Note("Copy " + FileNameOf(from) + " " + FileNameOf(to));
}

void ScriptedFiles::Move(const std::string& from, const std::string& to) {
  Obey(Action::Move, from);
  LocalFiles::Move(from, to);
  Note("Move " + FileNameOf(from) + " " + FileNameOf(to));
}

void ScriptedFiles::Delete(const std::string& path) {
  Obey(Action::Delete, path);
  LocalFiles::Delete(path);
  Note("Delete " + FileNameOf(path));
}

DiskSpace ScriptedFiles::Space(const std::string& path) const {
  return FixedSpace ? *FixedSpace : LocalFiles::Space(path);
}

}  // namespace qs
