#pragma once

#include <algorithm>
#include <memory>
#include <mutex>
#include <utility>
#include <vector>

#include "base/callback.h"

namespace qs {

// The listeners of an event that any thread may raise while other threads subscribe and unsubscribe. While it is
// subscribed, a listener's object may be destroyed only on the raising thread.
template <class... Args>
class LockedEvent {
 public:
  using Listener = Callback<Args...>;
  using Listeners = std::vector<Listener>;

  LockedEvent& operator+=(Listener listener) {
    Change([&](Listeners& listeners) { listeners.push_back(std::move(listener)); });
    return *this;
  }
  // If several listeners are equal, removes the one added last.
  LockedEvent& operator-=(const Listener& listener) {
    Change([&](Listeners& listeners) {
      const auto last = std::find(listeners.rbegin(), listeners.rend(), listener);
      if (last != listeners.rend()) listeners.erase(last.base() - 1);
    });
    return *this;
  }

  // Returns an immutable snapshot of the list.
  std::shared_ptr<const Listeners> Snapshot() const {
    const std::lock_guard lock(_lock);
    return _listeners;
  }

 private:
  template <class Edit>
  void Change(Edit edit) {
    const std::lock_guard lock(_lock);
    auto changed = std::make_shared<Listeners>(*_listeners);
    edit(*changed);
    _listeners = std::move(changed);
  }

  mutable std::mutex _lock;
  std::shared_ptr<const Listeners> _listeners = std::make_shared<Listeners>();
};

}  // namespace qs
