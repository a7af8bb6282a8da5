#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "api/runtime/reader.h"
#include "base/json.h"
#include "client/core/network/push/data_subscription.h"

namespace qs::network::push {

// Describes the payload type of a push event.
struct EventData {
  DataType Type;
  // Returns null for an empty payload.
  std::shared_ptr<const void> (*Read)(const Json& payload);
  std::string_view Outdates = {};  // the route that fetches what the event changes: see IMissedResponses

  // Parses the payload as Record and delivers it to the subscribers of T.
  template <class T, class Record = std::remove_const_t<T>>
  static EventData Of(std::string_view outdates = {}) {
    return {DataType::Of<T>(),
            [](const Json& payload) -> std::shared_ptr<const void> {
              return std::shared_ptr<const T>(api::FromJson<Record>(payload));
            },
            outdates};
  }
};

// Maps the events of a push channel to payload types and registers their handlers:
//
//   listener.Subscribe<IBoxTriggered>("box_triggered", {this, &BoxModel::OnBoxTriggered});
//
//   void OnBoxTriggered(std::shared_ptr<IBoxTriggered> box);
class IWebSocketDataListener {
 public:
  template <class T>
  using Handler = typename IDataSubscriptionOf<T>::Handler;

  virtual ~IWebSocketDataListener() = default;

  virtual void MapDataEvent(std::string eventName, const EventData& data) = 0;
  template <class T, class Record = std::remove_const_t<T>>
  void MapDataEvent(std::string eventName, std::string_view outdates = {}) {
    MapDataEvent(std::move(eventName), EventData::Of<T, Record>(outdates));
  }

  template <class T>
  void Subscribe(Handler<T> handler) {
    SubscriptionOf<T>()->Subscribe(std::move(handler));
  }
  template <class T>
  void Unsubscribe(const Handler<T>& handler) {
    SubscriptionOf<T>()->Unsubscribe(handler);
  }

  template <class T>
  void Subscribe(std::string eventName, Handler<T> handler) {
    MapDataEvent<T>(std::move(eventName));
    Subscribe<T>(std::move(handler));
  }

 private:
  template <class T>
  std::shared_ptr<IDataSubscriptionOf<T>> SubscriptionOf() {
    return std::static_pointer_cast<IDataSubscriptionOf<T>>(GetSubscription(DataType::Of<T>()));
  }
  virtual std::shared_ptr<IDataSubscription> GetSubscription(const DataType& type) = 0;
};

// Delivers the messages of a push channel to their subscribers.
class IWebSocketDataPublisher : public IWebSocketDataListener {
 public:
  // An unmapped event is ignored.
  virtual void Publish(const std::string& eventName, const Json& payload) = 0;
};

}  // namespace qs::network::push
