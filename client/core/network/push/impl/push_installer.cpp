/*
 * Binds the socket client factory, the data publisher, the push service and the messaging model in
 * the container, as two named composition steps.
 */
#include "client/core/network/push/impl/messaging_model.h"
#include "client/core/network/push/impl/vantor_websocket_data_publisher.h"
#include "client/core/network/push/impl/vantor_websocket_service.h"
#include "client/core/network/push/impl/web_socket_client_factory.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::network::push {
namespace {

class VantorWebsocketInstaller final : public Installer {
  void BindServices() override {
    Single<IWebSocketClientFactory, WebSocketClientFactory>();
    AllInterfaces<VantorWebsocketDataPublisher>();
    AllInterfaces<VantorWebsocketService>();
  }
};

// MessagingModel injects IVantorWebsocketService, which the first step binds.
const CompositionStep kSteps[] = {
    {"VantorWebsocketInstaller", Install<VantorWebsocketInstaller>},
    {"MessagingModel", BindAllInterfaces<MessagingModel>},
};

}  // namespace
}  // namespace qs::network::push
