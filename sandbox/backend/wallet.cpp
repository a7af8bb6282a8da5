#include <algorithm>

#include "client/core/network/meridial_error.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/charms.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

class Wallet final : public Feature {
 public:
  explicit Wallet(Backend& backend) : Feature(backend) {
    backend.OnAnnounced("event_action_triggered", [this](const Json& event) {
      for (const Json& each : event["rewards"].Items()) Credit(each);
    });
    backend.Route("GET /trade/actions",
                  [this](const Request& request) { return ListTrades(request.List("display_types[]")); });
    backend.Route("POST /trade/actions/perform",
                  [this](const Request& request) { return Trade(request.JsonBody()["actions_to_perform"].Items()); });
  }

 private:
  // The client's wallets add these three reward types as soon as the event arrives.
  void Credit(const Json& reward) {
    const std::string type = reward["type"].Or("");
    if (type == "coins" || type == "gems" || type == "zarnel") _player.Add(type, reward["value"].Or<std::int64_t>(0));
  }

  JsonArray AllTrades() const {
    JsonArray trades = _trades;
    for (const Json& each : _backend.Get<Charms>().TradeActions()) trades.push_back(each);
    return trades;
  }

  ScriptedAnswer ListTrades(const std::vector<std::string>& displayTypes) const {
    JsonArray actions = AllTrades();
    std::erase_if(actions,
                  [&](const Json& each) { return !std::ranges::count(displayTypes, each["display_type"].Or("")); });
    return Success(JsonObject{{"actions", std::move(actions)}});
  }

  ScriptedAnswer Trade(const JsonArray& requested) {
    using network::MeridialError;
    const JsonArray trades = AllTrades();
    JsonArray rewards;
    for (const Json& request : requested) {
      const auto action = std::ranges::find_if(trades, [&](const Json& each) { return each["id"] == request["id"]; });
      if (action == trades.end()) return Refusal(MeridialError::InvalidArguments, "No such trade action");
      if (_backend.Get<Charms>().HasAllUses(*action)) continue;  // its fragments wait until there is room
      if (!Take((*action)["costs"].Items())) {
        return Refusal(MeridialError::NotEnoughBalanceToPerformOperation, "The player cannot pay for this");
      }
      Grant(*action, rewards);
    }
    return Success(JsonObject{{"user", _player.ToJson()}, {"rewards", std::move(rewards)}});
  }

  // An action costs one currency or some items. The item that stands for a payment is only shown, not used up.
  bool Take(const JsonArray& costs) {
    auto& items = _backend.Get<AllocatedItems>();
    const auto isPaid = [&](const Json& cost) {
      return cost["type"] == "allocated_item"
                 ? items.Has(cost["value"]["allocated_item_id"].ToString())
                 : _player.Spend(cost["subtype"].Or(""), cost["amount"].As<std::int64_t>());
    };
    if (!std::ranges::all_of(costs, isPaid)) return false;
    for (const Json& each : costs) {
      if (each["value"]["usage_type"] == "single_use") items.Remove(each["value"]["allocated_item_id"].ToString());
    }
    return true;
  }

  // Orbs wait until the client collects them; the rewards of the progress pack and those for the keys of an ended tower
  // are paid at once.
  // Diamonds spent on the premium mission count as the purchase of coins that unlocks it.
  void Grant(const Json& action, JsonArray& rewards) {
    if (action["display_type"].Or("").starts_with("charms")) {
      return rewards.push_back(_backend.Get<Charms>().Grant(action));
    }
    if (action["display_type"] == "premium_mission") _backend.Get<Missions>().Advance({{"coins_bought", 1}});
    auto& paying = _backend.Get<Rewards>();
    const std::string id = action["id"].ToString();
    for (const Json& each : action["rewards"].Items()) {
      const bool isForKeys = action["display_type"] == "jackpot_tower_trade" && each["type"] != "reward_pack";
      if (isForKeys || action["display_type"] == "mission_pack") {
        rewards.push_back(paying.Pay("trade", id, each));
      } else {
        rewards.push_back(paying.Grant("trade_action_urv_diamonds", id, each));
      }
    }
  }

  const JsonArray _trades = _backend.File("answers/trade/actions.json")["actions"].Items();
};

const FeatureOf<Wallet> kWallet;

}  // namespace
}  // namespace qs::sandbox
