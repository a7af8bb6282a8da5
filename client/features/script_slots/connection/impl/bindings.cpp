/*
 * Registers the connection's services in the container: one analytics service for all who resolve
 * it, and a new keyboard provider for each.
 */
#include "client/features/script_slots/connection/bindings.h"

#include "client/core/wiring/installer.h"
#include "client/features/script_slots/connection/impl/pellacor_analytics_service.h"
#include "client/features/script_slots/connection/impl/pellacor_keyed_input_provider.h"

namespace qs::script_slots {

void BindPellacorConnection(Container& container) {
  BindSingle<IPellacorAnalyticsService, PellacorAnalyticsService>(container);
  // A provider keeps its own field and session flag.
  BindTransient<IPellacorKeyboardProvider, PellacorKeyedInputProvider>(container);
}

}  // namespace qs::script_slots
