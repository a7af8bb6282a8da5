/*
 * Subscribes to the engine log and to the engine's quitting event on construction, so creating the
 * object starts the forwarding.
 */
#include "client/gui/errors/impl/application_message_provider.h"

#include "engine/engine.h"

namespace qs::errors {

ApplicationMessageProvider::ApplicationMessageProvider() {
  _log.MessageReceived += {this, &ApplicationMessageProvider::OnMessage};
  Engine::Current().Quitting += {this, &ApplicationMessageProvider::OnQuitting};
}

}  // namespace qs::errors
