#include "client/features/payments/impl/resume_payment_handler.h"
#include "client/features/store/store_model.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::payments {
namespace {

const popups::HandlerSlot kHandlers[] = {
    {"ResumePaymentHandler", popups::MakeHandler<ResumePaymentHandler, store::IStoreModel>},
};

}  // namespace
}  // namespace qs::payments
