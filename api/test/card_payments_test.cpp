/*
 * Drives the Adyen client over a scripted HTTP client and compares the headers, query and body it
 * sends and the records it reads back. The answer is scripted before the call, and Sent then holds
 * the latest request.
 */
#include <gtest/gtest.h>

#include "api/card_payments/client.h"
#include "api/test/scripted_client.h"

namespace qs::api::card_payments {
namespace {

TEST(CardPaymentsContracts, SendASessionWithTheTokenOfTheCaller) {
  const auto http = std::make_shared<ScriptedClient>();
  const std::shared_ptr<IAdyenApi> api = Make<AdyenApi>(http, std::make_shared<Configuration>());
  // The key "more" belongs to no member and must not disturb the reading.
  http->Answer = R"({"amount": {"currency": "EUR", "value": 5}, "id": "s1", "sessionData": "TOP-SECRET", "more": 1})";
  const AdyenSession session{.Amount = std::make_shared<IAdyenAmount>(AdyenAmount{.Currency = "EUR", .Value = 5}),
                             .CountryCode = "DE"};
  const auto answer = api->GetSession("mine", session).Result();
  EXPECT_EQ(http->Sent->RelativeUrl, "/payments/adyen/sessions");
  // Two tokens travel in one request: the caller's "mine" in the header and the configured
  // "secret" in the query. Neither replaces the other.
  EXPECT_EQ(http->Sent->Headers(), (NameValues{{"Content-Type", "application/json"}, {"api_token", "mine"}}));
  EXPECT_EQ(http->Sent->QueryParameters(), (NameValues{{"api_token", "secret"}}));
  // A request writes members that were not set as null instead of leaving them out.
  EXPECT_EQ(http->Sent->Body, R"({"amount":{"currency":"EUR","value":5},"countryCode":"DE","merchantAccount":null,)"
                              R"("reference":null,"returnUrl":null})");
  EXPECT_EQ(answer->Amount->Value, 5);
  EXPECT_EQ(answer->SessionData, "TOP-SECRET");
  // The member holds the session data, but the printed record must not show it, or it would end up
  // wherever records are printed.
  EXPECT_EQ(answer->ToString().find("TOP-SECRET"), std::string::npos);

  Spawn(api->SendEmailReceipt("", {.Email = "a@b.test"}));
  // An empty token leaves out the api_token header altogether; no empty header is sent.
  EXPECT_EQ(http->Sent->Headers(), (NameValues{{"Content-Type", "application/json"}}));
  EXPECT_EQ(http->Sent->Body, R"({"email":"a@b.test","session_id":null})");
}

TEST(CardPaymentsContracts, ReadTheSettings) {
  const auto http = std::make_shared<ScriptedClient>();
  const std::shared_ptr<IAdyenApi> api = Make<AdyenApi>(http, std::make_shared<Configuration>());
  http->Answer = R"({"client_key": "key", "is_3Dsecure_enabled": true, "environment": "test"})";
  const auto settings = api->GetSettings().Result();
  // This call has neither a body nor a token argument, so even Content-Type is absent.
  EXPECT_FALSE(http->Sent->Headers() || http->Sent->HasData());
  EXPECT_EQ(settings->ClientKey + settings->VarEnvironment, "keytest");
  // Two members have nearly the same name. The key is_3Dsecure_enabled must set the first and
  // leave the second false.
  EXPECT_TRUE(settings->Is3DsecureEnabled && !settings->Var3dsecureEnabled);
}

}  // namespace
}  // namespace qs::api::card_payments
