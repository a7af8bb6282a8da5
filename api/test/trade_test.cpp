/*
 * Checks that the trade clients put an argument in the request only when the caller gave one. Both
 * clients share one scripted HTTP client, so each request must be checked before the next one
 * replaces it.
 */
#include <gtest/gtest.h>

#include "api/test/scripted_client.h"
#include "api/trade/client.h"

namespace qs::api::trade {
namespace {

TEST(TradeClients, SendOnlyTheArgumentsThatWereGiven) {
  const auto http = std::make_shared<ScriptedClient>();
  const auto configuration = std::make_shared<Configuration>();
  const std::shared_ptr<ITradeActionsApi> list = Make<TradeActionsApi>(http, configuration);
  const std::shared_ptr<ITradeActionsPerformApi> perform = Make<TradeActionsPerformApi>(http, configuration);
  // Flattens the latest request into one line, keeping the order and duplicates of the query. It
  // dereferences the query list, so the request must have one.
  const auto sent = [&] {
    std::string line = http->Sent->Method + ' ' + http->Sent->RelativeUrl;
    for (const auto& [name, value] : *http->Sent->QueryParameters()) line += ' ' + name + '=' + value;
    return line;
  };

  Spawn(list->TradeActionsGet({}));
  EXPECT_EQ(sent(), "GET /trade/actions api_token=secret");
  Spawn(list->TradeActionsGet({"b", "a"}));
  EXPECT_EQ(sent(), "GET /trade/actions display_types[]=b display_types[]=a api_token=secret");

  TradeActionPerformRequest request;
  request.ActionsToPerform = {
      {std::make_shared<TradeActionPerformRequestItem>(TradeActionPerformRequestItem{.Id = 17})}};
  // The scripted answer is still the default {}, so User is read as null.
  EXPECT_EQ(perform->TradeActionsPerformPost(request, std::nullopt).Result()->User, nullptr);
  EXPECT_EQ(sent(), "POST /trade/actions/perform api_token=secret");
  EXPECT_EQ(http->Sent->Body, R"({"actions_to_perform":[{"id":17}]})");
  // Zero counts as given, unlike nullopt, so id=0 is sent.
  Spawn(perform->TradeActionsPerformPost(request, 0));
  EXPECT_EQ(sent(), "POST /trade/actions/perform id=0 api_token=secret");
}

}  // namespace
}  // namespace qs::api::trade
