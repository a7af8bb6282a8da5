#pragma once

#include "base/container.h"
#include "client/core/errors/application_message_provider.h"

namespace qs::errors {

// Stops forwarding log messages when the application quits.
class ApplicationMessageProvider final : public Object, public IApplicationMessageProvider {
 public:
  ApplicationMessageProvider();

 private:
  void OnMessage(const LogMessage& message) { LogMessageReceived(message.Text, message.Stack, message.Kind); }
  void OnQuitting() { Retire(); }

  IEngineLog& _log = Inject<IEngineLog>();
};

}  // namespace qs::errors
