/*
 * Checks how the three factories read the JSON of their stores, without a client, bridge or
 * thread. The ToLine overloads flatten a product, transaction or error into one line joined by
 * "|", so a single comparison covers many fields. ProductsOf, TransactionOf and ErrorOf take the
 * factory as a template argument. The typed tests hold the rules shared by all stores, and the
 * remaining tests fix the format, defaults and error mapping of each one.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/enum_name.h"
#include "base/not_implemented_exception.h"
#include "client/features/payments/bridges/impl/store_object_factories.h"
#include "engine/testing/log_lines.h"

namespace qs::payments {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The expected lines below depend on this field order. The last field is -1 in all of them, as
// none of the sample answers sets an amount in minor units.
std::string ToLine(const AppStoreProduct& product) {
  return product.ProductId + "|" + product.LocalizedPrice.ToString() + "|" + product.LocalizedPriceString + "|" +
         product.LocalizedCurrencyCode + "|" + product.LocalizedDescription + "|" + product.OriginalJson + "|" +
         std::to_string(product.AmountInMinorUnits);
}

// OriginalTransaction is not part of the line, so a test that cares about it must look at it
// separately.
std::string ToLine(const AppStoreTransaction* transaction) {
  if (!transaction) return "none";
  return transaction->TransactionId + "|" + transaction->ProductId + "|" + transaction->Receipt + "|" +
         transaction->ReceiptSignature + "|" + EnumName(transaction->ReceiptProvider) + "|" +
         transaction->OriginalJson + "|" + EnumName(transaction->TransactionStatus);
}

// Starts with the message and ends with the original JSON, so tests can compare either end alone
// with starts_with or ends_with.
std::string ToLine(const AppStoreErrorPtr& error) {
  if (!error) return "none";
  return error->Message() + "|" + EnumName(error->Type) + "|" + std::to_string(error->PlatformErrorCode) + "|" +
         EnumName(error->Context) + "|" + error->OriginalJson;
}

template <class Factory>
std::vector<std::string> ProductsOf(const std::string& json) {
  std::vector<std::string> lines;
  for (const auto& each : Factory().CreateProducts(json)) lines.push_back(ToLine(*each));
  return lines;
}
// The temporary shared pointer lives until the end of the full expression, so the raw pointer
// stays valid while ToLine reads it.
template <class Factory>
std::string TransactionOf(const std::string& json) {
  return ToLine(Factory().CreateTransaction(json).get());
}
template <class Factory>
std::string ErrorOf(const std::string& json) {
  return ToLine(Factory().CreateError(json));
}

template <class Factory>
class EveryStore : public testing::Test {};
using Factories = testing::Types<GoogleStoreObjectFactory, AmazonStoreObjectFactory, IosStoreObjectFactory>;
TYPED_TEST_SUITE(EveryStore, Factories);

// An empty text, white space and {} all mean that the store had nothing to say. This holds for
// products too, although Google Play and iOS send them as an array.
TYPED_TEST(EveryStore, GivesNothingForAnEmptyAnswer) {
  for (const char* each : {"", " \n", "{}"}) {
    EXPECT_THAT(ProductsOf<TypeParam>(each), IsEmpty());
    EXPECT_EQ(TransactionOf<TypeParam>(each), "none");
    EXPECT_EQ(ErrorOf<TypeParam>(each), "none");
  }
}

TYPED_TEST(EveryStore, RefusesWhatItCannotRead) {
  // The first and last are not JSON at all; "[]" and "null" are valid JSON but not objects. Both
  // kinds end in the same error.
  for (const char* each : {"{", "[]", "null", "text"}) {
    try {
      TypeParam().CreateError(each);
      // Reached only if CreateError returned instead of throwing.
      ADD_FAILURE() << each;
    } catch (const AppStoreError& error) {
      // ToLine takes a pointer, so the caught error is copied. The line shows that the refused
      // text is kept in the error, with code 0 and the context Bridge.
      EXPECT_EQ(ToLine(std::make_shared<AppStoreError>(error)),
                "Unable to parse json|ParsingException|0|Bridge|" + std::string(each));
      // The cause of the parse failure has to stay attached.
      EXPECT_NE(error.Inner(), nullptr);
    }
  }
}

TEST(GooglePlayAnswers, HoldProducts) {
  const std::string coins = R"({"productId": "coins", "priceAmountMicros": 1000000, "formattedPrice": "1,00 €",
      "priceCurrencyCode": "EUR", "description": "Many", "originalJson": "json"})";
  // 1000000 millionths become 1, without trailing zeros, while the formatted price is passed on
  // untouched. The original JSON is the text of the member "originalJson", not the answer itself.
  EXPECT_THAT(ProductsOf<GoogleStoreObjectFactory>("[" + coins + "]"), ElementsAre("coins|1|1,00 €|EUR|Many|json|-1"));
  // One incomplete product makes the whole list fail, even though the first one is readable.
  EXPECT_THROW(ProductsOf<GoogleStoreObjectFactory>("[" + coins + R"(, {"productId": "gems"}])"), AppStoreError);
}

TEST(GooglePlayAnswers, HoldATransaction) {
  // Of several product ids the first is kept. The member "originalJson" fills both the receipt and
  // the original JSON, which is why "j" appears twice.
  EXPECT_EQ(
      TransactionOf<GoogleStoreObjectFactory>(
          R"({"orderId": "t1", "productIds": ["a", "b"], "signature": "s", "originalJson": "j", "purchaseState": 1})"),
      "t1|a|j|s|GooglePlay|j|Purchased");
  // A missing order id, signature or original JSON becomes an empty text. State 2 means that the
  // purchase is still pending.
  EXPECT_EQ(TransactionOf<GoogleStoreObjectFactory>(R"({"productIds": ["a"], "purchaseState": 2})"),
            "|a|||GooglePlay||Pending");
  EXPECT_THROW(TransactionOf<GoogleStoreObjectFactory>(R"({"orderId": "t1", "productIds": []})"), AppStoreError);
}

TEST(GooglePlayAnswers, HoldAnErrorCode) {
  using enum ErrorType;
  // Codes without a meaning of their own map to Unknown. That includes 0: an answer carrying it
  // still yields an error object, not null.
  const std::pair<int, ErrorType> types[] = {{-3, ActionFailed}, {-2, NotSupported},           {-1, ActionFailed},
                                             {0, Unknown},       {1, UserCancelled},           {2, ActionFailed},
                                             {3, ActionFailed},  {4, ProductNotAvailable},     {5, InvalidArgument},
                                             {6, ActionFailed},  {7, ItemAlreadyOwned},        {8, ActionFailed},
                                             {100, Unknown},     {101, PaymentNotAllowed},     {102, ActionFailed},
                                             {103, Unknown},     {104, PurchaseClientNotReady}};
  for (const auto& [code, type] : types) {
    const std::string json = R"({"debugMessage": "why", "responseCode": )" + std::to_string(code) + "}";
    EXPECT_EQ(ErrorOf<GoogleStoreObjectFactory>(json),
              "why|" + EnumName(type) + "|" + std::to_string(code) + "|GooglePlayNative|" + json);
  }
  // In a batch, {} marks a transaction that finished without an error: its id is present and its
  // value is null.
  const auto batch =
      GoogleStoreObjectFactory().CreateBatchError(R"({"t1": {}, "t2": {"debugMessage": "why", "responseCode": 8}})");
  EXPECT_EQ(ToLine(batch.at("t1")), "none");
  // The original JSON of a batch entry is written anew from the parsed object and so has no
  // spaces, whereas CreateError keeps its input text as it came.
  EXPECT_EQ(ToLine(batch.at("t2")), R"(why|ActionFailed|8|GooglePlayNative|{"debugMessage":"why","responseCode":8})");
}

// "b" comes before "a" in the answer and must stay there, so the products may not be sorted by
// key. The shared currency code is copied to each product, and a missing description becomes
// empty.
TEST(AmazonAnswers, HoldProductsInOrder) {
  EXPECT_THAT(ProductsOf<AmazonStoreObjectFactory>(R"({"isoCurrencyCode": "USD", "productData": {
                  "b": {"sku": "b", "price": "$1.99", "description": "Many"}, "a": {"sku": "a", "price": "$2"}}})"),
              ElementsAre(R"(b|1.99|$1.99|USD|Many|{"sku":"b","price":"$1.99","description":"Many"}|-1)",
                          R"(a|2|$2|USD||{"sku":"a","price":"$2"}|-1)"));
  // A product without a price member is refused, unlike one whose price cannot be understood.
  EXPECT_THROW(ProductsOf<AmazonStoreObjectFactory>(R"({"productData": {"a": {"sku": "a"}}})"), AppStoreError);
}

TEST(AmazonAnswers, HoldPricesInManyForms) {
  // With both separators present, the later one marks the decimals: "1.234,56 €" is 1234.56. A
  // lone comma marks decimals before two digits, as in "1,99", but thousands before three, as in
  // "¥1,200". The full stop of "kr." is not part of the number, and "$.99" gets a leading zero.
  const std::pair<const char*, const char*> prices[] = {
      {"$1.99", "1.99"},    {"$1,234.56", "1234.56"},  {"1,99", "1.99"},
      {"1,99 €", "1.99"},   {"1.234,56 €", "1234.56"}, {"1 234,5 €", "1234.5"},
      {"1,99 kr.", "1.99"}, {"¥1,200", "1200"},        {"1.234.567,89", "1234567.89"},
      {"199 kr.", "199"},   {"$.99", "0.99"}};
  for (const auto& [text, price] : prices) {
    // Only the price is given, so neither the sku nor the currency code is required.
    const auto products =
        AmazonStoreObjectFactory().CreateProducts(R"({"productData": {"a": {"price": ")" + std::string(text) + "\"}}}");
    EXPECT_EQ(products.at(0)->LocalizedPrice.ToString(), price) << text;
  }
  // A price text that holds no clear number does not fail the fetch. The product is kept with the
  // price -1.
  for (const char* each : {"3/4", "free", ""}) {
    // Created inside the loop, so that each text is counted on its own: two warnings apiece.
    const LogLines warnings(LogLevel::Warn);
    const auto products =
        AmazonStoreObjectFactory().CreateProducts(R"({"productData": {"a": {"price": ")" + std::string(each) + "\"}}}");
    EXPECT_EQ(products.at(0)->LocalizedPrice, -1) << each;
    EXPECT_EQ(warnings().size(), 2u);
  }
}

TEST(AmazonAnswers, HoldATransaction) {
  const std::string paid =
      R"({"receipt": {"receiptId": "t1", "sku": "a", "requestStatus": "SUCCESSFUL"}, "userData": {"userId": "u"}})";
  // The receipt is not the store's answer but a small JSON object built from the user id and the
  // receipt id. There is no signature, hence the empty field.
  EXPECT_EQ(TransactionOf<AmazonStoreObjectFactory>(paid),
            R"(t1|a|{"user_id":"u","receipt_id":"t1"}||Amazon|)" + paid + "|Purchased");
  const std::string owned =
      R"({"receipt": {"receiptId": "t1", "sku": "a", "requestStatus": "ALREADY_PURCHASED"}, "userData": {"userId": "u"}})";
  // An item that is already owned is still read as a transaction, but it does not count as
  // Purchased.
  EXPECT_TRUE(TransactionOf<AmazonStoreObjectFactory>(owned).ends_with("|Unknown"));
  EXPECT_THROW(TransactionOf<AmazonStoreObjectFactory>(R"({"receipt": {"receiptId": "t1"}})"), AppStoreError);
}

TEST(AmazonAnswers, HoldAnErrorStatus) {
  using enum ErrorType;
  // The comparison is case-sensitive: "FAILED" is ActionFailed, while "failed" is Unknown.
  const std::pair<const char*, ErrorType> types[] = {{"INVALID_SKU", ActionFailed},
                                                     {"ILLEGAL_ARGUMENT", InvalidArgument},
                                                     {"ALREADY_PURCHASED", ActionFailed},
                                                     {"JSON_EXCEPTION", ParsingException},
                                                     {"FAILED", ActionFailed},
                                                     {"UNFULFILLED_PURCHASE", ActionFailed},
                                                     {"NOT_SUPPORTED", NotSupported},
                                                     {"failed", Unknown}};
  for (const auto& [status, type] : types) {
    // The store's status is accepted under either spelling of the member.
    for (const char* member : {"requestStatus", "REQUEST_STATUS"}) {
      const std::string json = "{\"" + std::string(member) + "\": \"" + status + "\"}";
      // Without an error message the status itself serves as the message. The parentheses are
      // needed: they build a std::string first, as two character pointers cannot be added.
      EXPECT_EQ(ErrorOf<AmazonStoreObjectFactory>(json), status + ("|" + EnumName(type)) + "|0|AmazonNative|" + json);
    }
  }
  EXPECT_TRUE(ErrorOf<AmazonStoreObjectFactory>(R"({"requestStatus": "FAILED", "errorMessage": "why"})")
                  .starts_with("why|ActionFailed"));
  EXPECT_THROW(AmazonStoreObjectFactory().CreateBatchError("{}"), NotImplementedException);
}

// A product without an identifier is skipped and the others are kept. The price keeps its written
// digits, so "$" and 1.50 give "$1.50" rather than "$1.5".
TEST(IosAnswers, HoldProducts) {
  EXPECT_THAT(ProductsOf<IosStoreObjectFactory>(R"([{"price": 1}, {"productIdentifier": "a", "price": 1.50,
                  "currencySymbol": "$", "currencyCode": "USD", "localizedDescription": "Many"}])"),
              ElementsAre("a|1.50|$1.50|USD|Many|"
                          R"({"productIdentifier":"a","price":1.50,"currencySymbol":"$","currencyCode":"USD",)"
                          R"("localizedDescription":"Many"}|-1)"));
}

// The original transaction is read by the same rules as the outer one: its missing members become
// empty, and "deferred" becomes Pending.
TEST(IosAnswers, HoldATransaction) {
  const auto transaction = IosStoreObjectFactory().CreateTransaction(
      R"({"transactionIdentifier":"t2","productIdentifier":"a","appReceipt":"r","transactionState":"purchased",)"
      R"("originalTransaction":{"transactionIdentifier":"t1","transactionState":"deferred"}})");
  EXPECT_TRUE(ToLine(transaction.get()).starts_with("t2|a|r||AppStore|{"));
  EXPECT_EQ(transaction->TransactionStatus, AppStoreTransactionStatus::Purchased);
  EXPECT_EQ(ToLine(transaction->OriginalTransaction.get()),
            R"(t1||||AppStore|{"transactionIdentifier":"t1","transactionState":"deferred"}|Pending)");
  // Without an identifier there is no transaction, even if a receipt came along.
  EXPECT_EQ(TransactionOf<IosStoreObjectFactory>(R"({"transactionIdentifier": null, "appReceipt": "r"})"), "none");
}

TEST(IosAnswers, HoldAnErrorOfADomain) {
  using enum ErrorType;
  // The domain decides which member counts. The first one goes by the number and ignores the code
  // string, so its row with code 3 is Unknown despite a known string. SKErrorDomain goes by the
  // string: its rows share code 1 yet differ in type. Any such string under "Other" stays Unknown.
  const std::tuple<const char*, int, const char*, ErrorType> types[] = {
      {"Kernwell", 1, "", ActionFailed},
      {"Kernwell", 2, "", ActionFailed},
      {"Kernwell", 10, "", ActionFailed},
      {"Kernwell", 20, "", InvalidArgument},
      {"Kernwell", 30, "", InvalidArgument},
      {"Kernwell", 31, "", ItemAlreadyOwned},
      {"Kernwell", 99, "", PaymentNotAllowed},
      {"Kernwell", 3, "SKErrorPaymentCancelled", Unknown},
      {"SKErrorDomain", 1, "SKErrorClientInvalid", NotSupported},
      {"SKErrorDomain", 1, "SKErrorPaymentCancelled", UserCancelled},
      {"SKErrorDomain", 1, "SKErrorPaymentInvalid", InvalidArgument},
      {"SKErrorDomain", 1, "SKErrorPaymentNotAllowed", PaymentNotAllowed},
      {"SKErrorDomain", 1, "SKErrorStoreProductNotAvailable", ProductNotAvailable},
      {"Other", 1, "SKErrorPaymentCancelled", Unknown}};
  for (const auto& [domain, code, codeString, type] : types) {
    const std::string json = R"({"description": "why", "domain": ")" + std::string(domain) + R"(", "code": )" +
                             std::to_string(code) + R"(, "codeString": ")" + codeString + "\"}";
    EXPECT_EQ(ErrorOf<IosStoreObjectFactory>(json),
              "why|" + EnumName(type) + "|" + std::to_string(code) + "|IosNative|" + json);
  }
  // A code alone, with no domain or description, counts as no error.
  EXPECT_EQ(ErrorOf<IosStoreObjectFactory>(R"({"code": 1})"), "none");
  const auto batch = IosStoreObjectFactory().CreateBatchError(R"({"t1": {"code": 31, "domain": "Kernwell"}})");
  // An entry of a batch gets its type and code as usual, but its original JSON stays empty, unlike
  // on Google Play.
  EXPECT_EQ(ToLine(batch.at("t1")), "|ItemAlreadyOwned|31|IosNative|");
}

}  // namespace
}  // namespace qs::payments
