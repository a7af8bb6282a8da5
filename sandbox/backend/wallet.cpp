#include <algorithm>

#include "client/core/network/meridial_error.h"
#include "sandbox/backend/feature.h"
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
    backend.Route("POST /trade/actions/perform", [this](const Request& request) {
      return Trade(request.JsonBody()["actions_to_perform"].Items().at(0)["id"]);
    });
  }

 private:
  // The client's wallets add these three reward types as soon as the event arrives.
  void Credit(const Json& reward) {
    const std::string type = reward["type"].Or("");
    if (type == "coins" || type == "gems" || type == "zarnel") _player.Add(type, reward["value"].Or<std::int64_t>(0));
  }

  ScriptedAnswer ListTrades(const std::vector<std::string>& displayTypes) const {
    JsonArray actions = _trades;
    std::erase_if(actions,
                  [&](const Json& each) { return !std::ranges::count(displayTypes, each["display_type"].Or("")); });
    return Success(JsonObject{{"actions", std::move(actions)}});
  }

  // Each action costs one currency. Its rewards wait until the client collects them.
  ScriptedAnswer Trade(const Json& id) {
    using network::MeridialError;
    const auto action = std::ranges::find_if(_trades, [&](const Json& each) { return each["id"] == id; });
    if (action == _trades.end()) return Refusal(MeridialError::InvalidArguments, "No such trade action");
    const Json& cost = (*action)["costs"].Items().at(0);
    if (!_player.Spend(cost["subtype"].Or(""), cost["amount"].As<std::int64_t>())) {
      return Refusal(MeridialError::NotEnoughBalanceToPerformOperation, "The balance is too low");
    }
    const bool isOrb = (*action)["display_type"] == "urv_reward_pack";
    const char* const source = isOrb ? "trade_action_urv_diamonds" : "trade";
    JsonArray rewards;
    for (const Json& each : (*action)["rewards"].Items()) {
      rewards.push_back(_backend.Get<Rewards>().Grant(source, id.ToString(), each));
    }
    return Success(JsonObject{{"user", _player.ToJson()}, {"rewards", std::move(rewards)}});
  }

  const JsonArray _trades = _backend.File("answers/trade/actions.json")["actions"].Items();
};

const FeatureOf<Wallet> kWallet;

}  // namespace
}  // namespace qs::sandbox
