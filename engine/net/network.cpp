/*
 * Registers both transports with the platform and polls them from the engine's Begin moment.
 */
#include "engine/net/network.h"

#include "engine/engine.h"
#include "engine/net/web_socket.h"
#include "engine/net/web_transport.h"
#include "engine/platform.h"

namespace qs {

void UseNetwork(Engine& engine, std::shared_ptr<IWebTransport> requests,
                std::shared_ptr<IWebSocketConnectionFactory> sockets) {
  // Registration comes before the lambdas, which move the pointers into themselves.
  Platform::Use(requests);
  Platform::Use(sockets);
  engine.At(Moment::Begin) += [requests = std::move(requests)] { requests->Poll(); };
  engine.At(Moment::Begin) += [sockets = std::move(sockets)] { sockets->Poll(); };
}

}  // namespace qs
