#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/event.h"
#include "client/core/network/push/log_level.h"
#include "client/core/network/push/messaging_event_service.h"
#include "client/core/wiring/model.h"

namespace qs::network::push {

// The main push channel. Messages for this player and for all players are published on the data router.
class IVantorWebsocketService : public IMessagingEventService, public IDisposable {
 public:
  Event<> Connected;
  Event<> Disconnected;
  Event<> Reconnected;  // raised after every Connected except the first after Initialize

  // Called for every init response. Closes any previous connection.
  virtual void Initialize(std::shared_ptr<api::init::IWebSocketConfiguration> configuration) = 0;

  virtual push::LogLevel LogLevel() const = 0;
  virtual void SetLogLevel(push::LogLevel level) = 0;

  // Neither method waits for the result.
  virtual void Connect() = 0;
  virtual void Disconnect() = 0;
};

}  // namespace qs::network::push
