#pragma once

#include <memory>

namespace qs {

class Engine;
class IWebSocketConnectionFactory;
class IWebTransport;

// Installs the transports for requests and websockets, real or fake, and polls them at the start of each frame.
void UseNetwork(Engine& engine, std::shared_ptr<IWebTransport> requests,
                std::shared_ptr<IWebSocketConnectionFactory> sockets);

}  // namespace qs
