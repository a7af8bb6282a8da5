/*
 * Records each request and returns a task that stays pending until the test completes its source.
 * Asked and Lists grow together, one entry per list request, while Sold and Trades record the
 * performed actions and their pending answers. The static helpers build the JSON that the answers
 * are read from.
 */
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "api/runtime/reader.h"
#include "api/trade/client.h"
#include "base/completion_source.h"

namespace qs::wallet {

// The backend's trades. The requests wait until the test answers them.
struct HeldTradeApi final : Object, api::trade::ITradeActionsApi, api::trade::ITradeActionsPerformApi {
  using Interfaces = TypeList<ITradeActionsApi, ITradeActionsPerformApi>;
  using List = std::shared_ptr<api::trade::ITradeActionsResponse>;
  using Performed = std::shared_ptr<api::trade::ITradeActionPerformResponse>;

  // The token is ignored, so cancelling a caller does not complete its request here.
  Task<List> TradeActionsGet(std::vector<std::string> displayTypes, CancellationToken) override {
    Asked.push_back(std::move(displayTypes));
    return Lists.emplace_back().GetTask();
  }
  Task<Performed> TradeActionsPerformPost(api::trade::TradeActionPerformRequest request, std::optional<int> id,
                                          CancellationToken) override {
    // Thrown straight from the call, before anything is recorded, so a wrong call leaves no trace
    // in Sold or Trades.
    if (id) throw Exception("A trade names its actions in the body");
    // One entry per action but one source per request: performing two actions together adds two
    // ids and a single pending trade.
    for (const auto& each : *request.ActionsToPerform) Sold.push_back(each->Id);
    return Trades.emplace_back().GetTask();
  }

  // These answer the latest request.
  void AnswerList(const std::string& actions) {
    // Needs at least one request. To answer an older one, complete its source in Lists directly.
    Lists.back().TrySetResult(api::Read<api::trade::TradeActionsResponse>(R"({"actions": [)" + actions + "]}"));
  }
  void AnswerTrade(const std::string& json) {
    Trades.back().TrySetResult(api::Read<api::trade::TradeActionPerformResponse>(json));
  }

  // An action that sells the given rewards.
  static std::string Action(int id, const std::string& displayType, int cost, const std::string& rewards) {
    // The strings go in unescaped, so they must not contain quotes. The rewards are placed between
    // the brackets as they are: "" gives "rewards": [].
    return R"({"id": )" + std::to_string(id) + R"(, "display_type": ")" + displayType +
           R"(", "costs": [{"type": "currency", "subtype": "diamonds", "amount": )" + std::to_string(cost) +
           R"(}], "rewards": [)" + rewards + "]}";
  }
  static std::string Orb(int packId, const std::string& assetId, const std::string& name) {
    return R"({"type": "reward_pack", "value": {"reward_pack_id": )" + std::to_string(packId) + R"(, "asset_id": ")" +
           assetId + R"(", "name": ")" + name + R"("}})";
  }

  std::vector<std::vector<std::string>> Asked;
  std::vector<int> Sold;  // the ids of the performed actions
  // A deque leaves earlier sources where they are when more are appended, and a test can complete
  // them in any order.
  std::deque<CompletionSource<List>> Lists;
  std::deque<CompletionSource<Performed>> Trades;
};

}  // namespace qs::wallet
