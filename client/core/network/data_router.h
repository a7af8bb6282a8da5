#pragma once

#include <exception>
#include <memory>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "base/event.h"
#include "base/exception.h"
#include "base/type_key.h"

namespace qs::network {

// A list of backend records: for example, a response's Bonuses member is a RecordList<IBonus>.
template <class T>
using RecordList = std::vector<std::shared_ptr<const T>>;

namespace detail {
template <class T>
struct Routed {
  using Type = const std::shared_ptr<const T>&;
};
template <class T>
struct Routed<std::vector<T>> {
  using Type = const std::vector<T>&;
};
}  // namespace detail

// The argument type of a handler: a const reference for a list, a shared_ptr for anything else.
template <class T>
using Routed = typename detail::Routed<T>::Type;

// A handler of published data threw. Its exception is the inner exception.
class DataRouterException : public ExceptionOf<DataRouterException> {
 public:
  DataRouterException(TypeKey type, std::exception_ptr failure)
      : ExceptionOf("Uncaught error routing data of type " + type.FullName(), std::move(failure)) {}
};

// The bus that delivers backend data to the features. The publisher names a type, and only the subscribers of exactly
// that type are called, synchronously and in subscription order:
//
//   _dataRouter.Subscribe<IPlayer>({this, &CoinWallet::OnPlayer});          // void OnPlayer(std::shared_ptr<IPlayer>)
//   _dataRouter.Subscribe<RecordList<ILevel>>({this, &Levels::OnLevels});   // void OnLevels(const RecordList<ILevel>&)
//   _dataRouter.Publish<IPlayer>(answer->User);
//
// Always name the type, because `Player` and `IPlayer` are different types. An exception from a handler stops the
// delivery and is published as a DataRouterException; an exception from its handlers propagates to the publisher. Main
// thread only.
class IDataRouterService {
 public:
  // A handler that is subscribed twice is called twice.
  template <class T>
  void Subscribe(Callback<Routed<T>> handler) {
    HandlersOf<T>() += std::move(handler);
  }
  template <class T>
  void Unsubscribe(const Callback<Routed<T>>& handler) {
    HandlersOf<T>() -= handler;
  }

  // Does nothing if the record is null, because the response did not bring it.
  template <class T>
  void Publish(Routed<T> data) {
    if constexpr (requires { data == nullptr; }) {
      if (!data) return;
    }
    std::exception_ptr failure;
    try {
      return HandlersOf<T>()(data);
    } catch (...) {
      failure = std::current_exception();
    }
    const auto type = TypeKey::Of<std::remove_const_t<T>>();
    HandlersOf<DataRouterException>()(std::make_shared<DataRouterException>(type, failure));
  }

  // Publishes the record if it is a Target, and returns whether it was: TryPublish<ICoinsReward>(reward).
  template <class Target, class T>
  bool TryPublish(const std::shared_ptr<T>& data) {
    const auto target = std::dynamic_pointer_cast<const Target>(data);
    if (target) Publish<Target>(target);
    return target != nullptr;
  }

 protected:
  IDataRouterService() = default;
  IDataRouterService(const IDataRouterService&) = delete;

  template <class T>
  Event<Routed<T>>& HandlersOf() {
    auto& handlers = _handlers[TypeKey::Of<T>()];
    if (!handlers) handlers = std::make_shared<Event<Routed<T>>>();
    return *static_cast<Event<Routed<T>>*>(handlers.get());
  }

  std::unordered_map<TypeKey, std::shared_ptr<void>> _handlers;
};

// The client's shared implementation. Tests use it too, instead of a fake.
class DataRouterService final : public Object, public IDataRouterService {
 public:
  void UnsubscribeAll() { _handlers.clear(); }
  template <class T>
  void UnsubscribeAll() {
    HandlersOf<T>().Clear();
  }
};

}  // namespace qs::network
