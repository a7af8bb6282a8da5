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

// Records as backends list them: RecordList<IBonus> is what an answer's member Bonuses is.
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

// What the handlers of a type are given: a list to look at, anything else to share.
template <class T>
using Routed = typename detail::Routed<T>::Type;

// A handler of published data failed. The failure is the inner one.
class DataRouterException : public ExceptionOf<DataRouterException> {
 public:
  DataRouterException(TypeKey type, std::exception_ptr failure)
      : ExceptionOf("Uncaught error routing data of type " + type.FullName(), std::move(failure)) {}
};

// The bus on which the backend's data reaches the features. Whoever publishes names a type, and exactly those who
// subscribed to that type are called, inside the call and in the order in which they subscribed:
//
//   _dataRouter.Subscribe<IPlayer>({this, &CoinWallet::OnPlayer});          // void OnPlayer(std::shared_ptr<IPlayer>)
//   _dataRouter.Subscribe<RecordList<ILevel>>({this, &Levels::OnLevels});   // void OnLevels(const RecordList<ILevel>&)
//   _dataRouter.Publish<IPlayer>(answer->User);
//
// The type is always named, since `Player` and `IPlayer` are two. What a handler throws ends the delivery and is itself
// published, as DataRouterException; what a handler of that one throws reaches the publisher. Main thread only.
class IDataRouterService {
 public:
  // One that subscribes twice is called twice.
  template <class T>
  void Subscribe(Callback<Routed<T>> handler) {
    HandlersOf<T>() += std::move(handler);
  }
  template <class T>
  void Unsubscribe(const Callback<Routed<T>>& handler) {
    HandlersOf<T>() -= handler;
  }

  template <class T>
  void Publish(Routed<T> data) {
    std::exception_ptr failure;
    try {
      return HandlersOf<T>()(data);
    } catch (...) {
      failure = std::current_exception();
    }
    const auto type = TypeKey::Of<std::remove_const_t<T>>();
    HandlersOf<DataRouterException>()(std::make_shared<DataRouterException>(type, failure));
  }

  // Publishes a record as a Target when it is one, and says so: TryPublish<ICoinsReward>(reward).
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

// The one that the client shares; tests use it as it is.
class DataRouterService final : public Object, public IDataRouterService {
 public:
  void UnsubscribeAll() { _handlers.clear(); }
  template <class T>
  void UnsubscribeAll() {
    HandlersOf<T>().Clear();
  }
};

}  // namespace qs::network
