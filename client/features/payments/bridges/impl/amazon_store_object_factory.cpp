/*
 * Turns the JSON answers of the Amazon store into the products, transactions and errors that the
 * payments code shares between stores. Each factory method hands its text to the parser together
 * with a function that reads the parsed answer, and the helpers before them classify statuses,
 * read prices and insist on nested objects. The methods keep no state, so the order of calls does
 * not matter.
 */
#include <memory>
#include <string_view>

#include "base/log/log.h"
#include "base/not_implemented_exception.h"
#include "client/features/payments/bridges/impl/store_object_factories.h"
#include "client/features/payments/kit/json_parser.h"

namespace qs::payments {
namespace {

// The match is exact and case-sensitive. An empty or unlisted status gives Unknown.
ErrorType AmazonErrorType(std::string_view status) {
  if (status == "ILLEGAL_ARGUMENT") return ErrorType::InvalidArgument;
  if (status == "JSON_EXCEPTION") return ErrorType::ParsingException;
  if (status == "NOT_SUPPORTED") return ErrorType::NotSupported;
  for (const char* each : {"INVALID_SKU", "ALREADY_PURCHASED", "FAILED", "UNFULFILLED_PURCHASE"}) {
    if (status == each) return ErrorType::ActionFailed;
  }
  return ErrorType::Unknown;
}

// The store gives a price only as a text, such as "$1,234.56", "1.234,56 €" or "1,99 kr.".
Decimal ReadLocalizedPrice(const std::string& text) {
  std::string price = text;
  // This works byte by byte. In UTF-8 no byte of a sign such as € equals an ASCII digit or
  // separator, so the whole sign goes. The full stop of "kr." survives, and the loop below removes
  // it: "1,99 kr." becomes "1,99." and then "1,99".
  std::erase_if(price,
                [](char each) { return std::string_view("0123456789,./").find(each) == std::string_view::npos; });
  while (price.ends_with('.')) price.pop_back();

  std::string decimals;
  // Without a separator this is npos and decimalCount wraps around, so the condition has to test
  // for npos before it reads price[comma].
  const std::size_t comma = price.find_last_not_of("0123456789");
  const std::size_t decimalCount = price.size() - comma - 1;
  // A last comma with one or two digits after it marks decimals: "1.234,56" splits into "1.234"
  // and ".56", and loses its dot to give "1234.56". In "1,234" three digits follow, so that comma
  // only groups thousands.
  if (comma != price.npos && price[comma] == ',' && (decimalCount == 1 || decimalCount == 2)) {
    decimals = "." + price.substr(comma + 1);
    price.resize(comma);
    std::erase(price, '.');
  }
  // The decimals must be cut off before this, or "1,99" would turn into 199. "1,234.56" arrives
  // here whole and becomes "1234.56".
  std::erase(price, ',');
  try {
    return Decimal::Parse(price + decimals);
  } catch (const FormatException& failure) {
    Log::Warn(nullptr, "Localised Price format is not recognized: {0}", text);
    Log::Warn(nullptr, failure.Message());
    // An unreadable price does not drop the product: it keeps the store's text for display, and -1
    // cannot be confused with a price of zero.
    return -1;
  }
}

const Json& NeedObject(const Json& answer, std::string_view name) {
  const Json& object = answer[name];
  if (!object.IsObject()) throw JsonException("There is no object \"" + std::string(name) + "\".");
  return object;
}

}  // namespace

AppStoreProducts AmazonStoreObjectFactory::CreateProducts(const std::string& json) const {
  return Parser::ToObject(json, [](const Json& answer) {
    // The currency stands once at the top of the answer and applies to all of its products.
    const auto currencyCode = Parser::Value<std::string>(answer, "isoCurrencyCode");
    AppStoreProducts products;
    for (const auto& [sku, product] : answer["productData"].Members()) {
      const auto price = Parser::Need<std::string>(product, "price");
      products.push_back(std::make_shared<const AppStoreProduct>(AppStoreProduct{
          .ProductId = Parser::Value<std::string>(product, "sku"),
          .LocalizedPrice = ReadLocalizedPrice(price),
          .LocalizedPriceString = price,
          .LocalizedCurrencyCode = currencyCode,
          .LocalizedDescription = Parser::Value<std::string>(product, "description"),
          .OriginalJson = product.ToString(),
          .AmountInMinorUnits = -1,
      }));
    }
    return products;
  });
}

std::shared_ptr<const AppStoreTransaction> AmazonStoreObjectFactory::CreateTransaction(const std::string& json) const {
  return Parser::ToObject(json, [&](const Json& answer) {
    const Json& receipt = NeedObject(answer, "receipt");
    const Json& user = NeedObject(answer, "userData");
    const auto transaction = std::make_shared<AppStoreTransaction>();
    transaction->TransactionId = Parser::Value<std::string>(receipt, "receiptId");
    transaction->ProductId = Parser::Value<std::string>(receipt, "sku");
    // The receipt is a small JSON object built from two parts of the answer, the user's id and the
    // receipt's id. The full answer stays in OriginalJson.
    transaction->Receipt =
        Json(JsonObject{{"user_id", user["userId"]}, {"receipt_id", receipt["receiptId"]}}).ToString();
    transaction->ReceiptProvider = AppStoreReceiptProvider::Amazon;
    transaction->OriginalJson = json;
    transaction->TransactionStatus = Parser::Value<std::string>(receipt, "requestStatus") == "SUCCESSFUL"
                                         ? AppStoreTransactionStatus::Purchased
                                         : AppStoreTransactionStatus::Unknown;
    return std::shared_ptr<const AppStoreTransaction>(transaction);
  });
}

AppStoreErrorPtr AmazonStoreObjectFactory::CreateError(const std::string& json) const {
  return Parser::ToObject(json, [&](const Json& error) {
    auto status = Parser::Value<std::string>(error, "requestStatus");
    // The status can come under either spelling of the key. It also serves as the message if there
    // is none, so a bare "FAILED" gives the message "FAILED" and the type ActionFailed.
    if (status.empty()) status = Parser::Value<std::string>(error, "REQUEST_STATUS");
    auto message = Parser::Value<std::string>(error, "errorMessage");
    if (message.empty()) message = status;
    return AppStoreErrorPtr(
        std::make_shared<AppStoreError>(message, AmazonErrorType(status), json, 0, ErrorContext::AmazonNative));
  });
}

AppStoreErrors AmazonStoreObjectFactory::CreateBatchError(const std::string&) const {
  throw NotImplementedException("This store finishes one transaction at a time.");
}

}  // namespace qs::payments
