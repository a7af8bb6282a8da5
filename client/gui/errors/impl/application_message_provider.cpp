#include "client/core/errors/application_message_provider.h"

#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "engine/engine.h"

namespace qs::errors {
namespace {

// Stops forwarding log messages when the application quits.
class ApplicationMessageProvider final : public Object, public IApplicationMessageProvider {
 public:
  ApplicationMessageProvider() {
    _log.MessageReceived += {this, &ApplicationMessageProvider::OnMessage};
    Engine::Current().Quitting += {this, &ApplicationMessageProvider::OnQuitting};
  }

 private:
  void OnMessage(const LogMessage& message) { LogMessageReceived(message.Text, message.Stack, message.Kind); }
  void OnQuitting() {
    _log.MessageReceived -= {this, &ApplicationMessageProvider::OnMessage};
    Engine::Current().Quitting -= {this, &ApplicationMessageProvider::OnQuitting};
  }

  IEngineLog& _log = Inject<IEngineLog>();
};

const CompositionStep kApplicationMessageProviderStep(
    "ApplicationMessageProvider", BindSingle<IApplicationMessageProvider, ApplicationMessageProvider>);

}  // namespace
}  // namespace qs::errors
