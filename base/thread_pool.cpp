/*
 * Runs queued work on a shared set of threads, ordered by due time. Run and RunLater hand the work
 * to one Pool, whose threads sleep until the earliest piece is due, take it out under the lock and
 * run it unlocked. Failures are posted to the main thread. At exit, a static object stops the pool
 * and joins its threads.
 */
#include "base/thread_pool.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <exception>
#include <map>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "base/main_thread.h"

namespace qs {
namespace {

using SteadyClock = std::chrono::steady_clock;
using Work = std::function<void()>;

constexpr TimeSpan kLongestDelay(36'500 * TimeSpan::kTicksPerDay);  // the clock overflows after about 300 years
constexpr unsigned kLeastThreads = 4;                               // some threads only wait for the disk

class Pool {
 public:
  ThreadPool::Ticket Add(SteadyClock::time_point due, Work work) {
    const std::lock_guard lock(_lock);
    if (_isStopped) return 0;
    const ThreadPool::Ticket ticket = ++_lastTicket;
    // The ticket breaks ties, so work with the same due time starts in the order it was queued.
    _waiting.emplace(std::pair(due, ticket), std::move(work));
    KeepWatch();
    _changed.notify_one();
    return ticket;
  }

  void Remove(ThreadPool::Ticket ticket) {
    Work dropped;  // destroyed after unlocking: destructors of its captures may take the lock
    const std::lock_guard lock(_lock);
    // The map is sorted by due time, so finding a ticket takes a full search. Work that has begun
    // is no longer in the map and is left alone.
    const auto found = std::ranges::find_if(_waiting, [&](const auto& each) { return each.first.second == ticket; });
    if (found == _waiting.end()) return;
    dropped = std::move(found->second);
    _waiting.erase(found);
    _finished.notify_all();
  }

  // Must not be called from work on the pool: that work counts as running, so the wait would not
  // end.
  void WaitUntilIdle() {
    std::unique_lock lock(_lock);
    _finished.wait(lock, [this] { return _running == 0 && !IsWorkDue(); });
  }

  void SetSequential(bool isSequential) {
    const std::lock_guard lock(_lock);
    _isSequential = isSequential;
    _changed.notify_all();
  }

  void Stop() {
    {
      const std::lock_guard lock(_lock);
      _isStopped = true;
    }
    _changed.notify_all();
    // Joined without the lock, since the threads need it to leave their loop. Once _isStopped is
    // set, no thread is added, so the list no longer changes.
    for (auto& thread : _threads) thread.join();
  }

 private:
  // Starts a thread if none is idle, so that queued work does not have to wait for running work.
  void KeepWatch() {
    if (_idle == 0 && _threads.size() < _mostThreads) _threads.emplace_back(&Pool::RunThread, this);
  }

  bool IsWorkDue() const { return !_waiting.empty() && _waiting.begin()->first.first <= SteadyClock::now(); }

  // The thread that runs the current work takes the next piece itself.
  bool MustLeaveWorkToOther() const { return _isSequential && _running > 0; }

  void RunThread() {
    std::unique_lock lock(_lock);
    while (!_isStopped) {
      if (!IsWorkDue() || MustLeaveWorkToOther()) {
        Wait(lock);
        continue;
      }
      Work next = std::move(_waiting.extract(_waiting.begin()).mapped());
      // A thread that was notified but has not woken still counts as idle, so two quick calls of
      // Add may rely on the same one. This starts another for the remaining work or its due time.
      if (!_waiting.empty()) KeepWatch();
      ++_running;
      lock.unlock();
      Do(next);
      // Destroys the captures while unlocked, since their destructors may call the pool, and
      // before _running drops, so that WaitUntilIdle covers them.
      next = nullptr;
      lock.lock();
      --_running;
      _finished.notify_all();
    }
  }

  void Wait(std::unique_lock<std::mutex>& lock) {
    ++_idle;
    // In sequential mode the next piece may be overdue; wait_until would then return at once and
    // the thread would spin.
    if (_waiting.empty() || MustLeaveWorkToOther()) {
      _changed.wait(lock);
    } else {
      // Copied, because the entry may be removed while the lock is released.
      const auto due = _waiting.begin()->first.first;
      _changed.wait_until(lock, due);
    }
    --_idle;
  }

  static void Do(const Work& work) {
    try {
      work();
    } catch (...) {
      // An exception that left the thread function would end the program.
      MainThread::Post([failure = std::current_exception()] { std::rethrow_exception(failure); });
    }
  }

  std::mutex _lock;
  std::condition_variable _changed;
  std::condition_variable _finished;
  std::map<std::pair<SteadyClock::time_point, ThreadPool::Ticket>, Work> _waiting;  // earliest due time first
  std::vector<std::thread> _threads;
  // hardware_concurrency may return 0 when the number is unknown.
  const unsigned _mostThreads = std::max(kLeastThreads, std::thread::hardware_concurrency());
  unsigned _idle = 0;
  unsigned _running = 0;
  ThreadPool::Ticket _lastTicket = 0;
  bool _isSequential = false;
  bool _isStopped = false;
};

// Never destroyed, since other code may still queue work while the program exits.
Pool& ThePool() {
  static Pool& pool = *new Pool();
  static const struct Stopper {
    ~Stopper() { pool.Stop(); }
  } stopper;
  return pool;
}

}  // namespace

ThreadPool::Ticket ThreadPool::RunLater(TimeSpan delay, std::function<void()> work) {
  const std::chrono::microseconds micros(std::min(delay, kLongestDelay).Ticks() / 10);
  return ThePool().Add(SteadyClock::now() + micros, std::move(work));
}

void ThreadPool::Cancel(Ticket ticket) { ThePool().Remove(ticket); }

void ThreadPool::WaitUntilIdle() { ThePool().WaitUntilIdle(); }

void ThreadPool::SetSequential(bool isSequential) { ThePool().SetSequential(isSequential); }

}  // namespace qs
