#pragma once

#include <algorithm>
#include <iterator>
#include <memory>
#include <utility>
#include <vector>

#include "base/callback.h"

namespace qs {

enum class Duplicates { Keep, Refuse };

// An ordered list of callbacks. Raising calls them as they stood when it began: one added meanwhile waits for the
// next time, one removed meanwhile is still called, and one whose object is gone is skipped. An exception ends the
// call and reaches whoever raised.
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

  // Returns false when the list refused it: it is empty, or an equal one is there already.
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

  // Takes out the one added last, where there are several equal ones.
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

  // The list as it stands, for callers with rules of their own. Never changed afterwards; none when empty.
  std::shared_ptr<const Listeners> Snapshot() const { return _listeners; }

  void operator()(Args... args) const {
    const auto listeners = _listeners;
    if (!listeners) return;
    for (const Listener& each : *listeners) each(args...);
  }

 private:
  // What only the old list held ends here, and may change this list again or destroy it.
  void Replace(std::shared_ptr<const Listeners> next) { _listeners.swap(next); }

  std::shared_ptr<const Listeners> _listeners;
};

template <class... Args>
using Event = CallbackList<Duplicates::Keep, Args...>;

}  // namespace qs
