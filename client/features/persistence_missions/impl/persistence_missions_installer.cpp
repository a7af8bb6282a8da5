#include "client/features/persistence_missions/impl/persistence_completed_popup_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::persistence_missions {
namespace {

const popups::HandlerSlot kHandlers[] = {
    {"PersistenceCompletedPopupHandler", popups::MakeHandler<PersistenceCompletedPopupHandler>},
};

}  // namespace
}  // namespace qs::persistence_missions
