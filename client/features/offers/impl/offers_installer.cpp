/*
 * Lists what the offers feature adds to the program: the bindings for the free-spins API and the
 * service on top of it, and the handler for spins that the player cannot afford.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/offers/impl/balance_insufficient_handler.h"
#include "client/features/offers/impl/free_spin_service.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::offers {
namespace {

// FreeSpinService injects the API that the step before it binds.
const CompositionStep kSteps[] = {
    {"FreeSpinsApi", BindSingle<api::free_spins::IFreeSpinsApi, api::free_spins::FreeSpinsApi>},
    {"FreeSpinService", BindSingle<IFreeSpinService, FreeSpinService>},
};

const popups::HandlerSlot kHandlers[] = {
    {"BalanceInsufficientHandler", popups::MakeHandler<BalanceInsufficientHandler>},
};

}  // namespace
}  // namespace qs::offers
