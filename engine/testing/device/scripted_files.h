#pragma once

#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/files/local_files.h"

namespace qs {

// Real files with failures that the test can inject, and a record of the changes.
//
//   files.Fail(ScriptedFiles::Action::Write, "PaymentsLedger");
class ScriptedFiles final : public LocalFiles {
 public:
  enum class Action { Read, Write, Copy, Move, Delete };

  // Makes the next `times` actions of this kind fail on files of that name.
  void Fail(Action action, const std::string& fileName, int times = 1);

  // If set, reported instead of the real disk space.
  std::optional<DiskSpace> FixedSpace;

  // The successful changes, in order: "Write PaymentsLedger", "Copy PaymentsLedger PaymentsLedger.bak".
  std::vector<std::string> Changes() const;
  void ForgetChanges();

  std::string Read(const std::string& path) const override;
  void Write(const std::string& path, std::string_view content) override;
  void Replace(const std::string& path, std::string_view content) override;
  void Append(const std::string& path, std::string_view content) override;
  void Copy(const std::string& from, const std::string& to, bool overwrite) override;
  void Move(const std::string& from, const std::string& to) override;
  void Delete(const std::string& path) override;
  DiskSpace Space(const std::string& path) const override;

 private:
  void Obey(Action action, const std::string& path) const;
  void Note(std::string change);

  mutable std::mutex _lock;
  mutable std::map<std::pair<Action, std::string>, int> _failures;
  std::vector<std::string> _changes;
};

}  // namespace qs
