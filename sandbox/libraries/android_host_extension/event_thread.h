#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <string>
#include <utility>

namespace host_extension {

// Sends the game's events to the application in order, from a thread of its own. Thread-safe.
class EventThread {
 public:
  using Callback = void (*)(const char* eventName, const char* payload);

  EventThread();

  // The last callback counts.
  void SetCallback(Callback callback);
  void Send(std::string eventName, std::string payload);
  // Drops what has not been sent yet.
  void Clear();
  // Returns once everything has been sent.
  void Finish();

 private:
  void Run();

  std::mutex _lock;
  std::condition_variable _changed;
  std::deque<std::pair<std::string, std::string>> _events;
  Callback _callback = nullptr;
  bool _isSending = false;
};

}  // namespace host_extension
