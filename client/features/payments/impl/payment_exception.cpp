/*
 * Gives the reason of a payment failure as the inner exception's message if there is one,
 * otherwise as the exception's own message.
 */
#include "client/features/payments/payment_exception.h"

namespace qs::payments {

IAppStoreLogger::Payload PaymentException::GetPayload() const {
  return {{"reason", Inner() ? MessageOf(Inner()) : Message()}, {"intentId", IntentId}, {"productId", ProductId}};
}

std::string GetMessage(const std::exception_ptr& exception) {
  const auto* outer = As<Exception>(exception);
  return MessageOf(outer && outer->Inner() ? outer->Inner() : exception);
}

}  // namespace qs::payments
