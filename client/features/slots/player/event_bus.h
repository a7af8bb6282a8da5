#pragma once

#include <utility>

#include "base/container.h"
#include "client/core/network/data_router.h"

namespace qs::slots {

// How the games' players exchange backend data with the client. As with the data router, always name the type:
//   _publisher.Publish<IPlayer>(response->User);
class IPublisher {
 public:
  virtual ~IPublisher() = default;

  template <class T>
  void Publish(network::Routed<T> payload) {
    Router().Publish<T>(payload);
  }

 private:
  virtual network::IDataRouterService& Router() = 0;
};

class ISubscriber {
 public:
  virtual ~ISubscriber() = default;

  template <class T>
  void Subscribe(Callback<network::Routed<T>> listener) {
    Router().Subscribe<T>(std::move(listener));
  }
  template <class T>
  void Unsubscribe(const Callback<network::Routed<T>>& listener) {
    Router().Unsubscribe<T>(listener);
  }

 private:
  virtual network::IDataRouterService& Router() = 0;
};

class IEventBus : public IPublisher, public ISubscriber {};

// Connects the players to the client's data router, so that a spin's response reaches the wallets.
class DataRouterWrapper final : public Object, public IEventBus {
 public:
  using Interfaces = TypeList<IPublisher, ISubscriber, IEventBus>;

 private:
  network::IDataRouterService& Router() override { return _dataRouterService; }

  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
};

// A bus for a player that runs apart from the client. An exception from a listener propagates to the publisher.
class EventBus final : public Object, public IEventBus {
 public:
  using Interfaces = TypeList<IPublisher, ISubscriber, IEventBus>;

  EventBus() {
    _router.Subscribe<network::DataRouterException>(
        [](const auto& failure) { std::rethrow_exception(failure->Inner()); });
  }

 private:
  network::IDataRouterService& Router() override { return _router; }

  network::DataRouterService _router;
};

}  // namespace qs::slots
