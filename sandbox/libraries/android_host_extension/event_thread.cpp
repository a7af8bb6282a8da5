/*
 * Queues events under a lock and passes them one by one to the callback on a detached thread,
 * which holds no lock meanwhile, so a slow callback does not hold up senders.
 */
#include "sandbox/libraries/android_host_extension/event_thread.h"

#include <thread>

namespace host_extension {

EventThread::EventThread() { std::thread(&EventThread::Run, this).detach(); }

void EventThread::SetCallback(Callback callback) {
  const std::lock_guard lock(_lock);
  _callback = callback;
}

void EventThread::Send(std::string eventName, std::string payload) {
  const std::lock_guard lock(_lock);
  _events.emplace_back(std::move(eventName), std::move(payload));
  _changed.notify_all();
}

void EventThread::Clear() {
  const std::lock_guard lock(_lock);
  _events.clear();
  _changed.notify_all();
}

void EventThread::Finish() {
  std::unique_lock lock(_lock);
  // The last event leaves the queue before its callback runs, so an empty queue alone does not
  // mean that it was sent. Called from the callback itself, this would wait forever.
  _changed.wait(lock, [&] { return _events.empty() && !_isSending; });
}

void EventThread::Run() {
  std::unique_lock lock(_lock);
  while (true) {
    _changed.wait(lock, [&] { return !_events.empty(); });
    const auto [eventName, payload] = std::move(_events.front());
    _events.pop_front();
    const Callback callback = _callback;
    _isSending = true;
    lock.unlock();  // the application may make a call meanwhile
    if (callback) callback(eventName.c_str(), payload.c_str());
    lock.lock();
    _isSending = false;
    _changed.notify_all();
  }
}

}  // namespace host_extension
