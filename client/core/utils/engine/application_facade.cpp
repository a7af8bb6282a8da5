/*
 * Keeps the one set of services in a function-local optional that Initialize fills, Instance reads
 * and Clear empties.
 */
#include "client/core/utils/engine/application_facade.h"

#include <optional>
#include <utility>

#include "base/exception.h"

namespace qs::utils {
namespace {

std::optional<ApplicationFacade>& Stored() {
  static std::optional<ApplicationFacade> instance;
  return instance;
}

}  // namespace

Event<> ApplicationFacade::Initialised;

void ApplicationFacade::Initialize(ApplicationFacade services) {
  // Stored before the event, so that listeners can already call Instance.
  Stored() = std::move(services);
  Initialised();
}

ApplicationFacade& ApplicationFacade::Instance() {
  if (!Stored()) throw InvalidOperationException("GameManagers is not initialized!");
  return *Stored();
}

// Empties the slot before the services are released at the end of the scope.
void ApplicationFacade::Clear() { const auto dropped = std::exchange(Stored(), std::nullopt); }

}  // namespace qs::utils
