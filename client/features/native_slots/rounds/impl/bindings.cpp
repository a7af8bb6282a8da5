/*
 * Connects the interfaces of round play with their classes in the container. This has to run
 * before a player is created, because its constructor injects ITolvarSpinServiceFactory.
 */
#include "client/features/native_slots/rounds/bindings.h"

#include "api/tolvar/client.h"
#include "client/core/wiring/installer.h"
#include "client/features/native_slots/rounds/impl/tolvar_player.h"
#include "client/features/native_slots/rounds/impl/tolvar_spin_service.h"

namespace qs::native_slots {

void BindTolvarRounds(Container& container) {
  BindSingle<api::tolvar::ITolvarApi, api::tolvar::TolvarApi>(container);
  BindSingle<ITolvarSpinServiceFactory, TolvarSlotServiceFactory>(container);
  BindSingle<ITolvarPlayerFactory, TolvarPlayerFactory>(container);
}

}  // namespace qs::native_slots
