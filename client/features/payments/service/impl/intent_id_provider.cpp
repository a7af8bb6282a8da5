#include "client/features/payments/service/impl/intent_id_provider.h"

#include "base/exception.h"
#include "engine/log/engine_log.h"

namespace qs::payments {

void IntentIdProvider::SetIntentId(const std::optional<std::string>& id) {
  if (!id) {
    const std::string message = "'SetIntentId' was called but no valid id was provided";
    WriteToEngineLog(LogKind::Error, message);
    throw InvalidOperationException(message);
  }
  _intentId = id;
}

}  // namespace qs::payments
