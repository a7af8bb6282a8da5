#pragma once

#include <memory>

namespace qs {

class Engine;
class IWebSocketConnectionFactory;
class IWebTransport;

// Installs what carries requests and websockets, real or a test's, and lets it hand over its news at the start of each
// frame of the engine.
void UseNetwork(Engine& engine, std::shared_ptr<IWebTransport> requests,
                std::shared_ptr<IWebSocketConnectionFactory> sockets);

}  // namespace qs
