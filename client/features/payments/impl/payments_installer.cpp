/*
 * Lists the popup handler for payments in a table, pairing its name with its factory.
 */
#include "client/features/payments/impl/resume_payment_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::payments {
namespace {

const popups::HandlerSlot kHandlers[] = {
    {"ResumePaymentHandler", popups::MakeHandler<ResumePaymentHandler>},
};

}  // namespace
}  // namespace qs::payments
