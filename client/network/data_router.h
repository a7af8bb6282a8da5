#pragma once

#include <exception>
#include <memory>
#include <type_traits>
#include <unordered_map>
#include <utility>

#include "base/event.h"
#include "base/exception.h"

namespace qs::network {

// A handler of published data failed. The failure is the inner one.
class DataRouterException : public ExceptionOf<DataRouterException> {
 public:
  DataRouterException(TypeKey type, std::exception_ptr failure)
      : ExceptionOf("Uncaught error routing data of type " + type.FullName(), std::move(failure)) {}
};

// The handlers of one type of data, in the order in which they subscribed. One that subscribed twice is called twice.
template <class T>
class Router {
 public:
  using Value = std::shared_ptr<const T>;
  using Handler = Callback<const Value&>;

  void Subscribe(Handler handler) { _actions += std::move(handler); }
  void Unsubscribe(const Handler& handler) { _actions -= handler; }  // the one that was added last
  void UnsubscribeAll() { _actions.Clear(); }

  void Publish(const Value& value) const { _actions(value); }

  // Stops at the first handler that throws, and gives back what it threw.
  bool TryPublish(const Value& value, std::exception_ptr& failure) const {
    try {
      Publish(value);
      return true;
    } catch (...) {
      failure = std::current_exception();
      return false;
    }
  }

 private:
  Event<const Value&> _actions;
};

// A router for each type that was ever named.
class RouterCollection {
 public:
  template <class T>
  Router<T>& Get() {
    auto& router = _collection[TypeKey::Of<T>()];
    if (!router) router = std::make_shared<Router<T>>();
    return *static_cast<Router<T>*>(router.get());
  }
  template <class T>
  Router<T>* Find() const {
    const auto found = _collection.find(TypeKey::Of<T>());
    return found != _collection.end() ? static_cast<Router<T>*>(found->second.get()) : nullptr;
  }
  void Clear() { _collection.clear(); }

 private:
  std::unordered_map<TypeKey, std::shared_ptr<void>> _collection;
};

// The bus on which the backend's data reaches the features. Whoever publishes names a type, and exactly those who
// subscribed to that type are called, inside the call:
//
//   _dataRouter.Subscribe<IPlayer>({this, &CoinWallet::OnPlayer});    // void OnPlayer(const std::shared_ptr<IPlayer>&)
//   _dataRouter.Publish<IPlayer>(answer->User);
//
// The type is always named, since `Player` and `IPlayer` are two. What a handler throws ends the delivery and is itself
// published, as DataRouterException; what a handler of that one throws reaches the publisher. Main thread only.
class IDataRouterService {
 public:
  template <class T>
  using Value = std::type_identity_t<std::shared_ptr<const T>>;
  template <class T>
  using Handler = Callback<const Value<T>&>;

  virtual ~IDataRouterService() = default;

  template <class T>
  void Subscribe(Handler<T> handler) {
    Routers().Get<T>().Subscribe(std::move(handler));
  }
  template <class T>
  void Unsubscribe(const Handler<T>& handler) {
    if (auto* router = Routers().Find<T>()) router->Unsubscribe(handler);
  }

  template <class T>
  void Publish(const Value<T>& value) {
    std::exception_ptr failure;
    if (Routers().Get<T>().TryPublish(value, failure)) return;
    Routers().Get<DataRouterException>().Publish(std::make_shared<DataRouterException>(TypeKey::Of<T>(), failure));
  }

  // Publishes the value as a Target when it is one, and says so: TryPublish<ICoinsReward>(reward).
  template <class Target, class T>
  bool TryPublish(const std::shared_ptr<T>& value) {
    const auto target = std::dynamic_pointer_cast<const Target>(value);
    if (target) Publish<Target>(target);
    return target != nullptr;
  }

 private:
  virtual RouterCollection& Routers() = 0;
};

class DataRouterService final : public Object, public IDataRouterService {
 public:
  void UnsubscribeAll() { _routers.Clear(); }
  template <class T>
  void UnsubscribeAll() {
    if (auto* router = _routers.Find<T>()) router->UnsubscribeAll();
  }

 private:
  RouterCollection& Routers() override { return _routers; }

  RouterCollection _routers;
};

}  // namespace qs::network
