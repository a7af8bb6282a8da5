#pragma once

#include <cstddef>
#include <exception>
#include <memory>
#include <utility>
#include <vector>

#include "base/promise.h"

namespace qs {

// Combines promises that each have a key. Reports each value as it arrives, all values after the last one, and the
// first failure. After a failure the other values are still reported, but Then listeners are never called.
//
//   _icons = MultiPromise(_downloads.GetIcons(sectors));
//   _icons.AnyCompleted({this, &SectorList::ShowIcon}).AnyFail({this, &SectorList::OfferReload});
//
// Copies share the same state.
template <class TKey, class TPromiseValue>
class MultiPromise {
 public:
  using Members = std::vector<std::pair<TKey, std::shared_ptr<IPromise<TPromiseValue>>>>;
  using Results = std::vector<std::pair<TKey, TPromiseValue>>;

  explicit MultiPromise(Members members = {}) : _members(std::move(members)), _state(std::make_shared<State>()) {
    _state->Missing = _members.size();
    for (const auto& [key, promise] : _members) {
      promise->Then([state = _state, key](TPromiseValue value) { state->Add(key, std::move(value)); });
      promise->Fail([state = _state](std::exception_ptr failure) { state->Fail(std::move(failure)); });
    }
  }

  // Called with all results, in the order of their arrival.
  MultiPromise& Then(Callback<const Results&> listener) {
    if (_state->Missing == 0) {
      listener(_state->Collected);
    } else {
      _state->OnAll += std::move(listener);
    }
    return *this;
  }

  // The listener is also called immediately for each result that has already arrived.
  MultiPromise& AnyCompleted(Callback<TKey, TPromiseValue> listener) {
    const auto state = _state;
    for (std::size_t i = 0; i < state->Collected.size(); ++i) {
      const auto [key, value] = state->Collected[i];
      listener(key, value);
    }
    state->OnAny += std::move(listener);
    return *this;
  }

  MultiPromise& AnyFail(Callback<std::exception_ptr> listener) {
    if (_state->HasFailed) {
      listener(_state->Failure);
    } else {
      _state->OnFail += std::move(listener);
    }
    return *this;
  }

  // Removes all listeners of the member promises, including those that other code added. Keeps the results so far.
  void RemoveAllListeners() {
    const Members members = _members;
    for (const auto& [key, promise] : members) promise->RemoveAllListeners();
  }

 private:
  // Shared with the members' listeners, which may outlive the MultiPromise.
  struct State {
    void Add(const TKey& key, TPromiseValue value) {
      Collected.emplace_back(key, value);
      const bool isLast = --Missing == 0;  // checked first: a listener may resolve the next promise
      OnAny(key, std::move(value));
      if (isLast) OnAll(Collected);
    }
    void Fail(std::exception_ptr failure) {
      if (HasFailed) return;
      HasFailed = true;
      Failure = failure;
      OnFail(std::move(failure));
    }

    Results Collected;
    std::size_t Missing = 0;
    std::exception_ptr Failure;
    bool HasFailed = false;
    Event<const Results&> OnAll;
    Event<TKey, TPromiseValue> OnAny;
    Event<std::exception_ptr> OnFail;
  };

  Members _members;
  std::shared_ptr<State> _state;
};

}  // namespace qs
