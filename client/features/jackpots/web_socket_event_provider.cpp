/*
 * Registers WebSocketEventProvider with the container through a composition step, which is a
 * constant at namespace scope.
 */
#include "client/features/jackpots/web_socket_event_provider.h"

#include "client/core/wiring/composition.h"

namespace qs::jackpots {
namespace {

const CompositionStep kWebSocketEventProviderStep("WebSocketEventProvider", [](Container& container) {
  container.Bind<WebSocketEventProvider>();
});

}  // namespace
}  // namespace qs::jackpots
