/*
 * Implements cooperative cancellation around one state shared by sources, tokens and
 * registrations. Registering stores a callback under an id, cancelling drains the stored callbacks
 * on the calling thread, and disposing a registration removes its callback or waits for it to
 * return. One mutex guards the flags and the list, but it is released while a callback runs, so
 * callbacks may use the same state again.
 */
#include "base/cancellation.h"

#include <condition_variable>
#include <mutex>
#include <thread>
#include <utility>

#include "base/exception.h"

namespace qs {

namespace detail {

class CancellationState {
 public:
  bool IsCancelled() const {
    const std::lock_guard lock(_lock);
    return _cancelled;
  }

  // Returns 0 if already cancelled; the caller must then run the callback itself.
  long Add(std::function<void()>& callback) {
    const std::lock_guard lock(_lock);
    if (_cancelled) return 0;
    const long id = ++_lastId;
    // After disposal an id is still handed out but nothing is stored, so a later Remove finds no
    // entry and returns.
    if (!_disposed) _callbacks.push_back({id, std::move(callback)});
    return id;
  }

  void Remove(long id) {
    std::function<void()> dropped;  // destroyed after unlocking: destructors of its captures may take the lock
    std::unique_lock lock(_lock);
    for (auto each = _callbacks.begin(); each != _callbacks.end(); ++each) {
      if (each->first != id) continue;
      dropped = std::move(each->second);
      _callbacks.erase(each);
      return;
    }
    // On the cancelling thread, a callback may be disposing its own registration, and waiting for
    // itself would deadlock.
    if (_cancelling != std::this_thread::get_id()) {
      _changed.wait(lock, [&] { return _running != id; });
    }
  }

  void Cancel() {
    std::exception_ptr failure;
    std::unique_lock lock(_lock);
    if (_disposed) throw ObjectDisposedException("The CancellationTokenSource has been disposed.");
    if (_cancelled) return;
    // Set before the first unlock, so that Add refuses new callbacks and the list can only shrink
    // during the loop.
    _cancelled = true;
    _cancelling = std::this_thread::get_id();
    while (!_callbacks.empty()) {
      // Ids 1, 2 and 3 run as 3, 2, 1. Each leaves the list before the unlock, because a callback
      // may remove others.
      auto [id, callback] = std::move(_callbacks.back());
      _callbacks.pop_back();
      _running = id;
      lock.unlock();
      try {
        callback();
      } catch (...) {
        if (!failure) failure = std::current_exception();
      }
      // Destroys the captures without the lock and before _running is reset, so that a waiting
      // Remove returns only after they are gone.
      callback = nullptr;
      lock.lock();
      _running = 0;
      _changed.notify_all();
    }
    lock.unlock();
    if (failure) std::rethrow_exception(failure);
  }

  void Dispose() {
    // Declared before the lock, so destroyed after its release: dropping a link can wait for a
    // callback that is itself waiting for this lock in Cancel.
    std::vector<std::pair<long, std::function<void()>>> callbacks;
    std::vector<CancellationRegistration> links;
    const std::lock_guard lock(_lock);
    _disposed = true;
    callbacks.swap(_callbacks);
    links.swap(Links);
  }

  std::vector<CancellationRegistration> Links;

 private:
  mutable std::mutex _lock;
  std::condition_variable _changed;
  std::vector<std::pair<long, std::function<void()>>> _callbacks;
  std::thread::id _cancelling;
  long _running = 0;
  long _lastId = 0;
  bool _cancelled = false;
  bool _disposed = false;
};

}  // namespace detail

CancellationRegistration::CancellationRegistration(std::shared_ptr<detail::CancellationState> state, long id)
    : _state(std::move(state)), _id(id) {}

CancellationRegistration::CancellationRegistration(CancellationRegistration&& other) noexcept
    : _state(std::move(other._state)), _id(other._id) {}

CancellationRegistration& CancellationRegistration::operator=(CancellationRegistration&& other) noexcept {
  if (this != &other) {
    Dispose();
    _state = std::move(other._state);
    _id = other._id;
  }
  return *this;
}

void CancellationRegistration::Dispose() {
  if (const auto state = std::exchange(_state, nullptr)) state->Remove(_id);
}

bool CancellationToken::IsCancelled() const { return _state && _state->IsCancelled(); }

void CancellationToken::ThrowIfCancelled() const {
  if (IsCancelled()) throw OperationCancelledException();
}

CancellationRegistration CancellationToken::Register(std::function<void()> callback) const {
  if (!_state) return {};
  if (const long id = _state->Add(callback)) return {_state, id};
  // Add returned 0 without moving the callback, so it can still be called.
  callback();
  return {};
}

CancellationSource::CancellationSource() : _state(std::make_shared<detail::CancellationState>()) {}

CancellationSource::CancellationSource(const std::vector<CancellationToken>& linked) : CancellationSource() {
  for (const CancellationToken& each : linked) {
    // Weak, so that a linked token does not keep this state alive. If that token is already
    // cancelled, Register runs the lambda at once and this source starts out cancelled.
    const std::weak_ptr<detail::CancellationState> weak = _state;
    auto link = each.Register([weak] {
      if (const auto state = weak.lock()) state->Cancel();
    });
    _state->Links.push_back(std::move(link));
  }
}

void CancellationSource::Cancel() {
  const auto alive = _state;  // a callback may destroy this source
  alive->Cancel();
}

bool CancellationSource::IsCancelled() const { return _state->IsCancelled(); }
CancellationToken CancellationSource::Token() const { return CancellationToken(_state); }
void CancellationSource::Dispose() { _state->Dispose(); }

}  // namespace qs
