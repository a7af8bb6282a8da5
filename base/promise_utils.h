#pragma once

#include <exception>
#include <memory>
#include <string>
#include <utility>

#include "base/promise.h"

namespace qs {

// Promises whose outcome is known already.

inline std::shared_ptr<IPromise<>> FulfilledPromise() {
  auto promise = Make<Promise<>>();
  promise->Dispatch();
  return promise;
}

template <class T>
std::shared_ptr<IPromise<T>> FulfilledPromise(T value) {
  auto promise = Make<Promise<T>>();
  promise->Dispatch(std::move(value));
  return promise;
}

template <class... Ts>
std::shared_ptr<IPromise<Ts...>> FailedPromise(std::exception_ptr failure) {
  auto promise = Make<Promise<Ts...>>();
  promise->ReportFail(std::move(failure));
  return promise;
}

template <class... Ts>
std::shared_ptr<IPromise<Ts...>> FailedPromise(std::string message) {
  return FailedPromise<Ts...>(std::make_exception_ptr(Exception(std::move(message))));
}

// Runs the action immediately. An exception fails the promise.
template <class F>
std::shared_ptr<IPromise<>> TryCatch(F action) {
  try {
    action();
  } catch (...) {
    return FailedPromise(std::current_exception());
  }
  return FulfilledPromise();
}

// Forwards the progress and failure of one promise to another.
inline void FollowWithoutValue(const std::shared_ptr<BasePromise>& follower, BasePromise& followed) {
  followed.Progress([follower](float progress) { follower->ReportProgress(progress); });
  followed.Fail([follower](std::exception_ptr failure) { follower->ReportFail(std::move(failure)); });
}

// Forwards the progress and outcome of one promise to another. Values are dropped if the follower takes none.
template <class... Ts, class... Followed>
void Follow(const std::shared_ptr<Promise<Ts...>>& follower, Promise<Followed...>& followed) {
  followed.Then([follower](const Followed&... values) {
    if constexpr (sizeof...(Ts) == 0) {
      follower->Dispatch();
    } else {
      follower->Dispatch(values...);
    }
  });
  FollowWithoutValue(follower, followed);
}

// Returns a promise that follows the given one without its value. Aborting it does not affect the given one.
template <class... Ts>
std::shared_ptr<IPromise<>> Wrap(const std::shared_ptr<Promise<Ts...>>& promise) {
  auto wrapper = Make<Promise<>>();
  Follow(wrapper, *promise);
  return wrapper;
}

}  // namespace qs
