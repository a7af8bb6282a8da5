/*
 * Builds the shared product, transaction and error types from the JSON of the iOS purchasing
 * library. Identifiers decide whether there is anything to build: a product without one is
 * skipped, and a transaction without one becomes null. An error needs both a code and a domain,
 * and otherwise also becomes null. The single and the batch methods use the same reader for
 * errors.
 */
#include <memory>
#include <string_view>

#include "client/features/payments/bridges/impl/store_object_factories.h"
#include "client/features/payments/kit/json_parser.h"

namespace qs::payments {
namespace {

// The domain has to be checked first, because the same number means different things in each. Code
// 2 is ActionFailed in the first domain, while StoreKit uses 2 for a cancelled payment. StoreKit's
// errors are therefore told apart by name, and their number is ignored here.
ErrorType IosErrorType(const std::string& domain, int code, const std::string& codeString) {
  if (domain == "Kernwell") {
    if (code == 1 || code == 2 || code == 10) return ErrorType::ActionFailed;
    if (code == 20 || code == 30) return ErrorType::InvalidArgument;
    if (code == 31) return ErrorType::ItemAlreadyOwned;
    if (code == 99) return ErrorType::PaymentNotAllowed;
  } else if (domain == "SKErrorDomain") {
    if (codeString == "SKErrorClientInvalid") return ErrorType::NotSupported;
    if (codeString == "SKErrorPaymentCancelled") return ErrorType::UserCancelled;
    if (codeString == "SKErrorPaymentInvalid") return ErrorType::InvalidArgument;
    if (codeString == "SKErrorPaymentNotAllowed") return ErrorType::PaymentNotAllowed;
    if (codeString == "SKErrorStoreProductNotAvailable") return ErrorType::ProductNotAvailable;
  }
  return ErrorType::Unknown;
}

std::shared_ptr<const AppStoreTransaction> ReadIosTransaction(const Json& payment) {
  // This also ends the recursion below. A transaction "2" whose original is "1" gets "1" as its
  // OriginalTransaction, and "1", which has no original, gets null.
  if (payment["transactionIdentifier"].IsNull()) return nullptr;
  const auto transaction = std::make_shared<AppStoreTransaction>();
  transaction->TransactionId = Parser::Value<std::string>(payment, "transactionIdentifier");
  transaction->ProductId = Parser::Value<std::string>(payment, "productIdentifier");
  transaction->Receipt = Parser::Value<std::string>(payment, "appReceipt");
  transaction->OriginalTransaction = ReadIosTransaction(payment["originalTransaction"]);
  transaction->ReceiptProvider = AppStoreReceiptProvider::AppStore;
  transaction->OriginalJson = payment.ToString();
  const auto state = Parser::Value<std::string>(payment, "transactionState");
  // A deferred purchase waits for someone's approval, so it is Pending and not yet paid. Other
  // states, such as "restored", give Unknown.
  transaction->TransactionStatus = state == "purchased"  ? AppStoreTransactionStatus::Purchased
                                   : state == "deferred" ? AppStoreTransactionStatus::Pending
                                                         : AppStoreTransactionStatus::Unknown;
  return transaction;
}

AppStoreErrorPtr ReadIosError(const Json& error, const std::string& json) {
  // The test is for null and not for zero, so an error with code 0 still counts as an error.
  if (error["code"].IsNull() || error["domain"].IsNull()) return nullptr;
  const int code = Parser::Value<int>(error, "code");
  const auto type =
      IosErrorType(Parser::Value<std::string>(error, "domain"), code, Parser::Value<std::string>(error, "codeString"));
  return std::make_shared<AppStoreError>(Parser::Value<std::string>(error, "description"), type, json, code,
                                         ErrorContext::IosNative);
}

}  // namespace

AppStoreProducts IosStoreObjectFactory::CreateProducts(const std::string& json) const {
  return Parser::Read(json, [](const Json& items) {
    AppStoreProducts products;
    for (const Json& each : items.Items()) {
      if (each["productIdentifier"].IsNull()) continue;
      const auto price = Parser::Value<Decimal>(each, "price");
      products.push_back(std::make_shared<const AppStoreProduct>(AppStoreProduct{
          .ProductId = Parser::Value<std::string>(each, "productIdentifier"),
          .LocalizedPrice = price,
          .LocalizedPriceString = Parser::Value<std::string>(each, "currencySymbol") + price.ToString(),
          .LocalizedCurrencyCode = Parser::Value<std::string>(each, "currencyCode"),
          .LocalizedDescription = Parser::Value<std::string>(each, "localizedDescription"),
          .OriginalJson = each.ToString(),
          .AmountInMinorUnits = -1,
      }));
    }
    return products;
  });
}

std::shared_ptr<const AppStoreTransaction> IosStoreObjectFactory::CreateTransaction(const std::string& json) const {
  // The result is null if the answer holds no transaction identifier.
  return Parser::ToObject(json, ReadIosTransaction);
}

AppStoreErrorPtr IosStoreObjectFactory::CreateError(const std::string& json) const {
  return Parser::ToObject(json, [&](const Json& error) { return ReadIosError(error, json); });
}

AppStoreErrors IosStoreObjectFactory::CreateBatchError(const std::string& json) const {
  return Parser::ToObject(json, [](const Json& batch) {
    AppStoreErrors errors;
    // Each id in the batch gets an entry, and null marks a transaction that finished without an
    // error. Unlike in CreateError, no JSON text is passed along, only the description, the type
    // and the code.
    for (const auto& [transactionId, error] : batch.Members()) errors[transactionId] = ReadIosError(error, {});
    return errors;
  });
}

}  // namespace qs::payments
