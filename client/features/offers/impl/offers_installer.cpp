#include "client/features/offers/impl/balance_insufficient_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::offers {
namespace {

const popups::HandlerSlot kHandlers[] = {
    {"BalanceInsufficientHandler", popups::MakeHandler<BalanceInsufficientHandler>},
};

}  // namespace
}  // namespace qs::offers
