/*
 * Flattens each purchase record into one debug line of keys and values. Values pass through
 * masking first: those under a secret key or written by the store are replaced whole, and the
 * others go through MaskSecrets.
 */
#include "client/features/payments/service/impl/app_store_logger_fake.h"

#include <vector>

#include "base/log/log.h"
#include "base/text.h"
#include "client/core/network/secret_mask.h"
#include "client/features/payments/payment_exception.h"

namespace qs::payments {
namespace {

// The store's own texts can contain the receipt outside JSON, where MaskSecrets does not find it.
bool IsWrittenByStore(const std::string& eventName, const std::string& key) {
  return key == "transactionJson" || (key == "reason" && eventName.starts_with("AppStore-"));
}

}  // namespace

AppStoreLoggerFake::AppStoreLoggerFake() { Log::Debug(this, "Using AppStoreLoggerFake"); }

void AppStoreLoggerFake::RecordEvent(const std::string& channel, const std::string& eventName, const Payload& payload) {
  std::vector<std::string> entries;
  for (const auto& [key, value] : payload) {
    // A "reason" in an event that starts with "AppStore-" is replaced whole, while the same key in
    // a "PaymentsService-" event keeps its text apart from what MaskSecrets finds.
    const bool isSecret = network::IsSecret(key) || IsWrittenByStore(eventName, key);
    entries.push_back("key:" + key + " value:" + (isSecret ? network::kMask : network::MaskSecrets(value)));
  }
  // An empty channel is written as the word "channel".
  Log::Debug(this, "AppStoreLoggerFake > RecordEvent > channel:" + (channel.empty() ? "channel" : channel) +
                       " eventName:" + eventName + " eventPayload:" + Join(entries, ";"));
}

void AppStoreLoggerFake::RecordPaymentException(const std::string&, const std::exception_ptr& exception) {
  // The exception's message can quote the store too, so it is masked as well.
  Log::Debug(this, "AppStoreLoggerFake > RecordPaymentException > " + network::MaskSecrets(GetMessage(exception)));
}

}  // namespace qs::payments
