#pragma once

#include <exception>
#include <memory>
#include <utility>
#include <vector>

#include "base/event.h"
#include "base/exception.h"
#include "client/core/network/data_router.h"

namespace qs::network::push {

// Some handlers of a push message threw; the others received the data.
class PublishingException : public ExceptionOf<PublishingException> {
 public:
  explicit PublishingException(std::vector<std::exception_ptr> failures)
      : ExceptionOf("Errors occurred while publishing data", failures.front()), Failures(std::move(failures)) {}

  const std::vector<std::exception_ptr> Failures;
};

// The subscribers of one data type, with the type erased for publishers.
class IDataSubscription {
 public:
  virtual ~IDataSubscription() = default;
  virtual void Publish(const std::shared_ptr<const void>& data) = 0;
};

template <class T>
class IDataSubscriptionOf : public IDataSubscription {
 public:
  using Handler = Callback<const std::shared_ptr<const T>&>;

  virtual void Subscribe(Handler handler) = 0;
  virtual void Unsubscribe(const Handler& handler) = 0;
};

// Keeps its own list of handlers, without duplicates. If one handler throws, the others still receive the data.
template <class T>
class DataSubscription final : public IDataSubscriptionOf<T> {
 public:
  using Handler = typename IDataSubscriptionOf<T>::Handler;

  void Subscribe(Handler handler) override { _actions += std::move(handler); }
  void Unsubscribe(const Handler& handler) override { _actions -= handler; }

  void Publish(const std::shared_ptr<const void>& data) override {
    const auto actions = _actions.Snapshot();
    if (!actions) return;
    std::vector<std::exception_ptr> failures;
    for (const Handler& each : *actions) {
      try {
        each(std::static_pointer_cast<const T>(data));
      } catch (...) {
        failures.push_back(std::current_exception());
      }
    }
    if (!failures.empty()) throw PublishingException(std::move(failures));
  }

 private:
  CallbackList<Duplicates::Refuse, const std::shared_ptr<const T>&> _actions;
};

// Uses the data router's handlers.
template <class T>
class RoutedSubscription final : public IDataSubscriptionOf<T> {
 public:
  using Handler = typename IDataSubscriptionOf<T>::Handler;

  explicit RoutedSubscription(IDataRouterService& dataRouter) : _dataRouterService(dataRouter) {}

  void Subscribe(Handler handler) override { _dataRouterService.Subscribe<T>(std::move(handler)); }
  void Unsubscribe(const Handler& handler) override { _dataRouterService.Unsubscribe<T>(handler); }
  void Publish(const std::shared_ptr<const void>& data) override {
    _dataRouterService.Publish<T>(std::static_pointer_cast<const T>(data));
  }

 private:
  IDataRouterService& _dataRouterService;
};

// Identifies a data type at run time, and lets a publisher create the kind of subscription that it needs.
struct DataType {
  TypeKey Key;
  std::shared_ptr<IDataSubscription> (*MakeSubscription)();
  std::shared_ptr<IDataSubscription> (*MakeRouted)(IDataRouterService& dataRouter);

  template <class T>
  static DataType Of() {
    return {TypeKey::Of<T>(),
            []() -> std::shared_ptr<IDataSubscription> { return std::make_shared<DataSubscription<T>>(); },
            [](IDataRouterService& dataRouter) -> std::shared_ptr<IDataSubscription> {
              return std::make_shared<RoutedSubscription<T>>(dataRouter);
            }};
  }
};

}  // namespace qs::network::push
