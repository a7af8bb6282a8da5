/*
 * Lists in two tables what the feature adds to the program: the bindings of its model and its
 * popup command, and the handler for completed missions.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/persistence_missions/impl/open_persistence_game_popup_command.h"
#include "client/features/persistence_missions/impl/persistence_completed_popup_handler.h"
#include "client/features/persistence_missions/impl/persistence_model.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::persistence_missions {
namespace {

// The command holds no mission data, so it can be transient.
const CompositionStep kSteps[] = {
    {"PersistenceModel", BindModel<IPersistenceModel, PersistenceModel>},
    {"OpenPersistenceGamePopupCommand",
     BindTransient<IOpenPersistenceGamePopupCommand, OpenPersistenceGamePopupCommand>},
};

// The handler injects IPersistenceModel in its constructor, so the binding above must be in place
// before the handler is made.
const popups::HandlerSlot kHandlers[] = {
    {"PersistenceCompletedPopupHandler", popups::MakeHandler<PersistenceCompletedPopupHandler>},
};

}  // namespace
}  // namespace qs::persistence_missions
