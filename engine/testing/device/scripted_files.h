#pragma once

#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/files/local_files.h"

namespace qs {

// Real files that fail when they are told to, and remember what was changed.
//
//   files.Fail(ScriptedFiles::Action::Write, "PaymentsLedger");
class ScriptedFiles final : public LocalFiles {
 public:
  enum class Action { Read, Write, Copy, Move, Delete };

  // The next so many actions of the kind on files of that name fail.
  void Fail(Action action, const std::string& fileName, int times = 1);

  // Instead of the device's own.
  std::optional<DiskSpace> FixedSpace;

  // "Write PaymentsLedger", "Copy PaymentsLedger PaymentsLedger.bak": those that went well, in order.
  std::vector<std::string> Changes() const;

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
