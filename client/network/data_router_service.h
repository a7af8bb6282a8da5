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

// Records of one kind, as backends list them.
template <class T>
using RecordList = std::vector<std::shared_ptr<T>>;

// What those who subscribed to T are given: a record, such as an IPlayer, to share, and anything else to look at.
template <class T>
using Routed = std::conditional_t<std::is_const_v<T>, const std::shared_ptr<T>&, const T&>;

// What a subscriber threw.
class DataRouterException : public ExceptionOf<DataRouterException> {
 public:
  DataRouterException(TypeKey data, std::exception_ptr inner)
      : ExceptionOf("Uncaught error routing data of type " + data.FullName(), std::move(inner)) {}
};

// Brings what backends send to the features that need it. Data is told apart by its type, exactly as both sides name it.
//
//   _router.Subscribe<IInitData>({this, &LobbyModel::OnInitData});          void OnInitData(std::shared_ptr<IInitData>);
//   _router.Subscribe<RecordList<IBonus>>({this, &BonusModel::OnBonuses});  void OnBonuses(const RecordList<IBonus>&);
//   _router.Publish<IPlayer>(answer->User);
//
// Each subscriber is called inside Publish, in the order of subscription. One that throws ends the delivery, and
// DataRouterException is published instead of reaching the publisher. Main thread only.
class DataRouterService final : public Object {
 public:
  template <class T>
  void Subscribe(Callback<Routed<T>> subscriber) {
    SubscribersOf<T>() += std::move(subscriber);
  }
  template <class T>
  void Unsubscribe(const Callback<Routed<T>>& subscriber) {
    SubscribersOf<T>() -= subscriber;
  }

  template <class T>
  void Publish(Routed<T> data) {
    std::exception_ptr failure;
    try {
      return SubscribersOf<T>()(data);
    } catch (...) {
      failure = std::current_exception();
    }
    SubscribersOf<DataRouterException>()(DataRouterException(TypeKey::Of<std::remove_const_t<T>>(), failure));
  }

  // Publishes a record as the more special one that it may be, and tells whether it is.
  template <class Target, class T>
  bool TryPublish(const std::shared_ptr<T>& data) {
    const auto special = std::dynamic_pointer_cast<Target>(data);
    if (special) Publish<Target>(special);
    return special != nullptr;
  }

 private:
  template <class T>
  Event<Routed<T>>& SubscribersOf() {
    auto& subscribers = _subscribers[TypeKey::Of<T>()];
    if (!subscribers) subscribers = std::make_shared<Event<Routed<T>>>();
    return *static_cast<Event<Routed<T>>*>(subscribers.get());
  }

  std::unordered_map<TypeKey, std::shared_ptr<void>> _subscribers;
};
using IDataRouterService = DataRouterService;

}  // namespace qs::network
