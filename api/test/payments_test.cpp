/*
 * Checks the payment calls and the records they exchange. The request tests run a call through one
 * of three APIs built on the same scripted client, then compare either the line made by Sent or
 * the exact body. The last test reads literal JSON and looks at the record types chosen, at
 * unknown texts and at absent values.
 */
#include <gmock/gmock.h>

#include "api/payments/client.h"
#include "api/shared/records.h"
#include "api/test/scripted_client.h"

namespace qs::api::payments {
namespace {

using testing::StartsWith;

class PaymentsContracts : public testing::Test {
 protected:
  // The last request, with its form and query.
  std::string Sent() const {
    // Form entries are joined with a colon and query entries with an equals sign, so the line
    // shows where each parameter went. The form may be absent, but the query must be there, as it
    // is in these calls through the token.
    std::string line = _http->Sent->Method + ' ' + _http->Sent->RelativeUrl;
    for (const auto& [name, value] : _http->Sent->FormParameters().value_or(NameValues()))
      line += ' ' + name + ':' + value;
    for (const auto& [name, value] : *_http->Sent->QueryParameters()) line += ' ' + name + '=' + value;
    return line;
  }

  // The three APIs share this client, so Sent shows the latest request whichever of them made it.
  const std::shared_ptr<ScriptedClient> _http = std::make_shared<ScriptedClient>();
  const std::shared_ptr<Configuration> _configuration = std::make_shared<Configuration>();
  const std::shared_ptr<IIntentsApi> _intents = Make<IntentsApi>(_http, _configuration);
  const std::shared_ptr<IPaymentsApi> _payments = Make<PaymentsApi>(_http, _configuration);
  const std::shared_ptr<IUnSeenPaymentsApi> _unseen = Make<UnSeenPaymentsApi>(_http, _configuration);
};

TEST_F(PaymentsContracts, NameTheRequestsAndTheirParameters) {
  // Without a reason the parameter is left out; the calls below show the text that each reason is
  // sent as.
  Spawn(_intents->RemovePurchaseIntent("7", std::nullopt));
  EXPECT_EQ(Sent(), "DELETE /purchase_intent intent_id=7 api_token=secret");
  Spawn(_intents->RemovePurchaseIntent("7", IncompletePurchaseReason::Cancelled));
  EXPECT_EQ(Sent(), "DELETE /purchase_intent intent_id=7 reason=cancelled api_token=secret");
  Spawn(_intents->RemovePurchaseIntent("7", IncompletePurchaseReason::Failed));
  EXPECT_EQ(Sent(), "DELETE /purchase_intent intent_id=7 reason=failed api_token=secret");
  // The types are sent as form entries, one for each, and the empty second list adds nothing.
  Spawn(_payments->LoadCatalogs({"general", "orbs"}, {}));
  EXPECT_EQ(Sent(), "POST /payments/catalogs types[]:general types[]:orbs api_token=secret");
  Spawn(_payments->GetPaymentTransaction("t", "2"));
  EXPECT_EQ(Sent(), "GET /payments/transaction transaction_id=t provider=2 api_token=secret");
  Spawn(_unseen->GetUnseenPayment());
  EXPECT_EQ(Sent(), "GET /payments/unseen_payments api_token=secret");
  // Although this is a POST, the ids travel in the query, which is why the request has no body.
  Spawn(_unseen->UpdateUnseenPayment({"a", "b"}));
  EXPECT_EQ(Sent(), "POST /payments/update_unseen_payments transaction_id[]=a transaction_id[]=b api_token=secret");
  EXPECT_FALSE(_http->Sent->HasData());
}

TEST_F(PaymentsContracts, WriteEveryMemberOfARequest) {
  Spawn(_intents->RegisterPurchaseIntent({.StoreProductId = "s", .ProductId = "p", .CatalogId = ""}));
  // The body is compared as text, so the order of the members counts too. The empty catalog id
  // stays an empty text, while unset members become null.
  EXPECT_EQ(_http->Sent->Body,
            R"({"store_product_id":"s","product_id":"p","catalog_id":"","offer_id":null,"currency":null,"amount":null,)"
            R"("additional_info":null})");
  Spawn(_intents->PurchaseIntentUpsalePost({.StoreProductId = "s", .UpsaleSetPackId = 4}));
  EXPECT_EQ(_http->Sent->Body, R"({"store_product_id":"s","upsale_set_pack_id":4})");
  Spawn(_payments->CreatePayment(
      {.Amount = 1.99f, .ProviderId = static_cast<int>(PaymentsProvider::Amazon), .ReceiptData = "r"}));
  // The provider is set from an integer but written with a fraction, 5 as 5.0. The float 1.99
  // keeps its short form.
  EXPECT_EQ(_http->Sent->Body,
            R"({"amount":1.99,"provider_id":5.0,"product_id":null,"catalog_id":null,"currency":null,)"
            R"("transaction_id":null,"purchased_at":null,"receipt_signature":null,"receipt_data":"r","offer_id":null,)"
            R"("intent_id":null})");
  Spawn(_payments->ProcessUnconsumedPayment(
      {.ProviderId = static_cast<int>(PaymentsProvider::GooglePlay), .Currency = ""}));
  // This record puts offer_id first and has no amount, unlike the one above.
  EXPECT_EQ(_http->Sent->Body,
            R"({"offer_id":null,"provider_id":2.0,"product_id":null,"catalog_id":null,"currency":"",)"
            R"("transaction_id":null,"purchased_at":null,"receipt_signature":null,"receipt_data":null,)"
            R"("intent_id":null})");
}

TEST_F(PaymentsContracts, ReadProductsAndTransactionsByTheirType) {
  const auto catalog = Read<Catalog>(R"({"skin_type": "new", "products": [
    {"type": "upsale_offer", "multiplier": 1.5, "upsale_awards": [{"possible_enhancements": [{"type": "new"}]}]},
    {"type": "coins", "multiplier": 1.5}, {"old_game_amount": 0}]})");
  EXPECT_EQ(catalog->SaleId, std::nullopt);
  const auto& products = *catalog->Products;
  // A cast to a reference throws if the record is of another type, so this line also checks the
  // choice made from the type upsale_offer.
  const auto& offer = dynamic_cast<const UpsaleOffer&>(*products.at(0));
  // An unknown enhancement type falls back to Unknown, so its entry stays in the list.
  EXPECT_EQ(offer.UpsaleAwards.at(0)->PossibleEnhancements.at(0)->Type, EnhancementType::Unknown);
  // The text of a derived record begins with that of its base, nested inside. The coins product,
  // whose type selects no special record, prints as a plain Product.
  EXPECT_THAT(offer.ToString(), StartsWith("class UpsaleOffer {\n  class Product {\n    Id: \n"));
  EXPECT_THAT(products.at(1)->ToString(), StartsWith("class Product {"));
  EXPECT_EQ(products.at(1)->OldGameAmount, std::nullopt);
  EXPECT_EQ(products.at(2)->OldGameAmount, 0);

  const auto data = Read<PaymentsConsumedData>(
      R"({"upsale_payment": {"type": "sale", "awards_info": []}, "payment": {"transaction_was": true,
          "purchased_at": 2200000000, "localised_price": {"amount": 1.10}}, "bundle_items": ["gems"]})");
  EXPECT_TRUE(data->UpsalePayment->AwardsInfo);
  EXPECT_TRUE(data->Payment->TransactionWas);
  EXPECT_EQ(data->Payment->PurchasedAt, 2200000000);  // a time after 2038
  // The price keeps its digits as written; a binary floating-point value would lose the final
  // zero.
  EXPECT_EQ(data->Payment->LocalisedPrice->Amount.ToString(), "1.10");
  EXPECT_FALSE(Read<UpsalePaymentTransaction>("{}")->AwardsInfo);
}

}  // namespace
}  // namespace qs::api::payments
