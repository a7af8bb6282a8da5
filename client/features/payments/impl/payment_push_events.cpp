/*
 * Ties each of two WebSocket push events to the API type of its data, as constants local to this
 * source file.
 */
#include "api/payments/forward.h"
#include "client/core/network/push/push_event.h"

namespace qs::payments {
namespace {

using network::push::PushEvent;
using network::push::SupportedWebSocketEvents;

const PushEvent<api::payments::IPaymentsConsumedData> received(SupportedWebSocketEvents::PaymentReceived);
const PushEvent<api::payments::IUnseenPaymentsMessage> unseen(SupportedWebSocketEvents::UnseenPayments);

}  // namespace
}  // namespace qs::payments
