/*
 * Keeps the main thread's id and a locked queue of actions. Post adds to the queue from any
 * thread; Drain counts the entries, then takes and runs them one by one. The lock is free while an
 * action runs, so the action may post.
 */
#include "base/main_thread.h"

#include <atomic>
#include <deque>
#include <mutex>
#include <thread>

namespace qs {
namespace {

struct Queue {
  std::mutex Lock;
  std::deque<Action> Actions;
};

// Never destroyed, since a worker may still post while the program ends.
Queue& Posted() {
  static Queue& queue = *new Queue();
  return queue;
}

std::atomic<std::thread::id> recorded = std::this_thread::get_id();

Action TakeNext() {
  const std::lock_guard lock(Posted().Lock);
  // Drain's count can be too high by now, if an action it ran called Clear or Drain.
  if (Posted().Actions.empty()) return nullptr;
  Action next = std::move(Posted().Actions.front());
  Posted().Actions.pop_front();
  return next;
}

}  // namespace

void MainThread::Record() { recorded = std::this_thread::get_id(); }

bool MainThread::IsCurrent() { return recorded == std::this_thread::get_id(); }

void MainThread::Post(Action action) {
  const std::lock_guard lock(Posted().Lock);
  Posted().Actions.push_back(std::move(action));
}

// On the main thread the action overtakes those already queued.
void MainThread::Run(Action action) { IsCurrent() ? action() : Post(std::move(action)); }

void MainThread::Drain() {
  std::size_t count;
  {
    const std::lock_guard lock(Posted().Lock);
    count = Posted().Actions.size();
  }
  // The count is fixed beforehand, or an action that posts itself again would keep this loop
  // running forever.
  for (; count > 0; --count) TakeNext()();
}

void MainThread::Clear() {
  std::deque<Action> dropped;  // destroyed without the lock, since what they captured may post
  const std::lock_guard lock(Posted().Lock);
  dropped.swap(Posted().Actions);
}

}  // namespace qs
