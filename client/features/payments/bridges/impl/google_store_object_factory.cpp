/*
 * Reads the JSON that the Google Play bridge delivers and builds the shared product, transaction
 * and error types from it. Products come as an array, a transaction as one object, and a batch as
 * an object with one error per transaction. Single and batch errors go through the same reader, in
 * which an empty object means success and becomes a null pointer.
 */
#include <memory>

#include "client/features/payments/bridges/impl/store_object_factories.h"
#include "client/features/payments/kit/json_parser.h"

namespace qs::payments {
namespace {

// Play Billing's code for success, 0, has no case here, so it gives Unknown like any unlisted
// code. Success is recognised earlier, by an error object without members.
ErrorType GoogleErrorType(int responseCode) {
  switch (responseCode) {
    case -3:   // SERVICE_TIMEOUT
    case -1:   // SERVICE_DISCONNECTED
    case 2:    // SERVICE_UNAVAILABLE
    case 3:    // BILLING_UNAVAILABLE
    case 6:    // RESULT_ERROR
    case 8:    // ITEM_NOT_OWNED
    case 102:  // ORDER_ID_NOT_FOUND
      return ErrorType::ActionFailed;
    case -2:  // FEATURE_NOT_SUPPORTED
      return ErrorType::NotSupported;
    case 1:  // USER_CANCELED
      return ErrorType::UserCancelled;
    case 4:  // ITEM_UNAVAILABLE
      return ErrorType::ProductNotAvailable;
    case 5:  // DEVELOPER_ERROR
      return ErrorType::InvalidArgument;
    case 7:  // ITEM_ALREADY_OWNED
      return ErrorType::ItemAlreadyOwned;
    case 101:  // PURCHASE_PRODUCT_ID_NOT_FOUND
      return ErrorType::PaymentNotAllowed;
    case 104:  // PURCHASE_CLIENT_IS_NOT_READY
      return ErrorType::PurchaseClientNotReady;
    default:
      return ErrorType::Unknown;
  }
}

// The price comes in millionths of the currency unit, and the division is done in Decimal to keep
// the fraction: 4990000 becomes 4.99. The text for display is the store's own and is not rebuilt
// from that number.
std::shared_ptr<const AppStoreProduct> ReadGoogleProduct(const Json& product) {
  return std::make_shared<const AppStoreProduct>(AppStoreProduct{
      .ProductId = Parser::Need<std::string>(product, "productId"),
      .LocalizedPrice = Parser::Need<Decimal>(product, "priceAmountMicros") / 1'000'000,
      .LocalizedPriceString = Parser::Need<std::string>(product, "formattedPrice"),
      .LocalizedCurrencyCode = Parser::Need<std::string>(product, "priceCurrencyCode"),
      .LocalizedDescription = Parser::Need<std::string>(product, "description"),
      .OriginalJson = Parser::Need<std::string>(product, "originalJson"),
      .AmountInMinorUnits = -1,
  });
}

AppStoreErrorPtr ReadGoogleError(const Json& error, const std::string& json) {
  // Callers must read null as "no error", not as a failure to parse.
  if (error.Members().empty()) return nullptr;
  const int responseCode = Parser::Value<int>(error, "responseCode");
  return std::make_shared<AppStoreError>(Parser::Value<std::string>(error, "debugMessage"),
                                         GoogleErrorType(responseCode), json, responseCode,
                                         ErrorContext::GooglePlayNative);
}

}  // namespace

AppStoreProducts GoogleStoreObjectFactory::CreateProducts(const std::string& json) const {
  return Parser::Read(json, [](const Json& items) {
    AppStoreProducts products;
    for (const Json& each : items.Items()) products.push_back(ReadGoogleProduct(each));
    return products;
  });
}

std::shared_ptr<const AppStoreTransaction> GoogleStoreObjectFactory::CreateTransaction(const std::string& json) const {
  return Parser::ToObject(json, [](const Json& payment) {
    const auto transaction = std::make_shared<AppStoreTransaction>();
    transaction->TransactionId = Parser::Value<std::string>(payment, "orderId");
    // Only the first product of a purchase is taken, even if it lists several.
    transaction->ProductId = payment["productIds"][0].As<std::string>();
    // Play signs exactly this text, so it has to stay unchanged. Parsing it and writing it out
    // again could alter spaces or the order of keys, and the signature would no longer match.
    transaction->Receipt = Parser::Value<std::string>(payment, "originalJson");
    transaction->ReceiptSignature = Parser::Value<std::string>(payment, "signature");
    transaction->ReceiptProvider = AppStoreReceiptProvider::GooglePlay;
    transaction->OriginalJson = transaction->Receipt;
    const int state = Parser::Value<int>(payment, "purchaseState");
    // These are Play Billing's numbers for a purchase: 1 is paid and 2 still waits for payment.
    // Anything else must not count as bought and gives Unknown.
    transaction->TransactionStatus = state == 1   ? AppStoreTransactionStatus::Purchased
                                     : state == 2 ? AppStoreTransactionStatus::Pending
                                                  : AppStoreTransactionStatus::Unknown;
    return std::shared_ptr<const AppStoreTransaction>(transaction);
  });
}

AppStoreErrorPtr GoogleStoreObjectFactory::CreateError(const std::string& json) const {
  return Parser::ToObject(json, [&](const Json& error) { return ReadGoogleError(error, json); });
}

AppStoreErrors GoogleStoreObjectFactory::CreateBatchError(const std::string& json) const {
  return Parser::ToObject(json, [](const Json& batch) {
    AppStoreErrors errors;
    for (const auto& [transactionId, error] : batch.Members()) {
      // Finished transactions stay in the map with a null error. For example, {"a": {}, "b":
      // {"responseCode": 8}} gives null for "a" and ActionFailed for "b". Each error keeps its own
      // JSON, not that of the whole batch.
      errors[transactionId] = ReadGoogleError(error, error.ToString());
    }
    return errors;
  });
}

}  // namespace qs::payments
