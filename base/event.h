#pragma once

#include <algorithm>
#include <iterator>
#include <memory>
#include <utility>
#include <vector>

#include "base/callback.h"

namespace qs {

enum class Duplicates { Keep, Refuse };

// An ordered list of callbacks. Raising uses a snapshot of the list: a listener added meanwhile is not called, and one
// removed meanwhile is still called. Listeners whose object is destroyed are skipped. An exception skips the remaining
// listeners and propagates to the caller.
template <Duplicates kDuplicates, class... Args>
class CallbackList {
 public:
  using Listener = Callback<Args...>;
  using Listeners = std::vector<Listener>;

  CallbackList& operator+=(Listener listener) {
    Add(std::move(listener));
    return *this;
  }
  CallbackList& operator-=(const Listener& listener) {
    Remove(listener);
    return *this;
  }

  // Returns false if the listener is empty, or is a duplicate and this list refuses duplicates.
  bool Add(Listener listener) {
    if (!listener) return false;
    if (kDuplicates == Duplicates::Refuse && Contains(listener)) return false;
    auto next = std::make_shared<Listeners>();
    next->reserve(_listeners ? _listeners->size() + 1 : 1);
    if (_listeners) {
      std::copy_if(_listeners->begin(), _listeners->end(), std::back_inserter(*next),
                   [](const Listener& each) { return !each.IsDead(); });
    }
    next->push_back(std::move(listener));
    Replace(std::move(next));
    return true;
  }

  // If several listeners are equal, removes the one added last.
  bool Remove(const Listener& listener) {
    if (!Contains(listener)) return false;
    auto next = std::make_shared<Listeners>(*_listeners);
    next->erase(std::find(next->rbegin(), next->rend(), listener).base() - 1);
    Replace(next->empty() ? nullptr : std::move(next));
    return true;
  }

  void Clear() { _listeners.reset(); }

  bool Contains(const Listener& listener) const {
    return _listeners && std::find(_listeners->begin(), _listeners->end(), listener) != _listeners->end();
  }

  std::size_t Count() const {
    return _listeners ? std::count_if(_listeners->begin(), _listeners->end(),
                                      [](const Listener& each) { return !each.IsDead(); })
                      : 0;
  }
  bool IsEmpty() const { return Count() == 0; }

  // Returns an immutable snapshot, for callers that call the listeners themselves. Null if the list is empty.
  std::shared_ptr<const Listeners> Snapshot() const { return _listeners; }

  void operator()(Args... args) const {
    const auto listeners = _listeners;
    if (!listeners) return;
    for (const Listener& each : *listeners) each(args...);
  }

 private:
  // Releasing the old list may destroy listeners, whose destructors may change or destroy this list.
  void Replace(std::shared_ptr<const Listeners> next) { _listeners.swap(next); }

  std::shared_ptr<const Listeners> _listeners;
};

template <class... Args>
using Event = CallbackList<Duplicates::Keep, Args...>;

}  // namespace qs
