#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "base/time.h"

namespace qs {
class IFiles;
}

namespace qs::script_rendering {

// Writes the messages of a game's page to files on the device, with their times, so that they can be examined later.
// Secrets in them are masked. The recording is complete when the recorder is destroyed.
class QvxRecorder {
 public:
  static constexpr int kMessagesPerFile = 240;

  QvxRecorder(const std::string& serverUrl, const std::string& gameName);
  ~QvxRecorder();

  void SaveFrame(std::string_view message);

 private:
  struct MessageInfo {
    std::int64_t Id = 0;
    std::string Message;
    double Duration = 0;  // milliseconds since the first message
    std::string Time;
    float Fps = 0;
  };
  struct Batch {
    std::int64_t Number = 0;
    std::vector<MessageInfo> Messages;
  };

  void HandOver();
  void ReportSize() const;
  void SaveBatches();
  void Save(const Batch& batch) const;

  const std::shared_ptr<IFiles> _files;
  std::string _folder;
  std::int64_t _messageCount = 0;
  DateTime _start;
  std::vector<MessageInfo> _messages;

  // Batches wait here for the thread that saves them.
  std::mutex _lock;
  std::condition_variable _changed;
  std::deque<Batch> _toWrite;
  bool _isComplete = false;
  std::thread _thread;
};

}  // namespace qs::script_rendering
