#pragma once

#include <exception>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "base/event.h"

namespace qs {

class Engine;
class RecordingLog;

// Collects the client's unhandled errors and compares them with those that the test expects.
class ErrorWatch : public Object {
 public:
  explicit ErrorWatch(std::shared_ptr<RecordingLog> log);
  ~ErrorWatch() override;

  void Watch(Engine& engine);
  void Expect(std::string words) { _expected.push_back(std::move(words)); }

  // The errors since the last call. Later calls no longer see them.
  std::vector<std::string> Take();
  // The errors that were not expected, and the expected ones that never came.
  std::vector<std::string> Faults();

 private:
  void Note(const std::string& where, const std::exception_ptr& failure);
  void NoteTask(std::exception_ptr failure) { Note("A task failed and nobody awaited it: ", failure); }
  void NoteHook(std::exception_ptr failure) { Note("A hook or a routine failed: ", failure); }

  std::shared_ptr<RecordingLog> _log;
  mutable std::mutex _lock;
  std::vector<std::string> _failures;
  std::vector<std::string> _expected;
};

}  // namespace qs
