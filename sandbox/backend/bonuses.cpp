#include <algorithm>
#include <cmath>

#include "client/core/network/meridial_error.h"
#include "sandbox/backend/missions.h"

namespace qs::sandbox {
namespace {

using network::MeridialError;

// Lists the bonuses of answers/bonuses/status.json. Those with a "time_left" can be collected whenever it is 0.
class Bonuses final : public Feature {
 public:
  explicit Bonuses(Backend& backend) : Feature(backend) {
    for (const Json& each : backend.File("answers/bonuses/status.json")["bonuses"].Items()) {
      _bonuses[each["type"].Or("")] = each;
      if (!each["time_left"].IsNull()) _secondsLeft[each["type"].Or("")] = each["time_left"].As<double>();
    }

    backend.AddTo("/init", [this](const Request&) { return Status(); });
    backend.AddTo("/game_updates",
                  [this](const Request& request) { return request.Text("bonus") == "true" ? Status() : JsonObject(); });
    backend.Route("POST /bonuses/status", [this](const Request&) { return Success(Status()); });
    backend.Route("POST /bonuses/collect",
                  [this](const Request& request) { return Collect(request.List("bonus_type[]")); });
    backend.Route("POST /bonuses/skip_cooldown",
                  [this](const Request& request) { return SkipCooldown(request.Text("bonus_type[]")); });
  }

  void Step(float seconds) override {
    for (auto& [type, left] : _secondsLeft) left = std::max(left - seconds, 0.0);
  }

 private:
  Json Bonus(const std::string& type) const {
    if (!_secondsLeft.contains(type)) return _bonuses.at(type);
    return Merged(_bonuses.at(type), JsonObject{{"time_left", static_cast<int>(std::ceil(_secondsLeft.at(type)))}});
  }

  JsonObject Status() const {
    JsonArray bonuses;
    for (const auto& each : _bonuses) bonuses.push_back(Bonus(each.first));
    return {{"bonuses", std::move(bonuses)}};
  }

  // The answer lists only the bonuses that were paid.
  ScriptedAnswer Collect(const std::vector<std::string>& types) {
    JsonArray collected;
    for (const std::string& type : types) {
      if (!_secondsLeft.contains(type) || _secondsLeft[type] > 0) continue;
      _player.Add("coins", _bonuses[type]["amount"].As<std::int64_t>());
      _secondsLeft[type] = _bonuses[type]["recurrence_interval"].As<double>();
      collected.push_back(Merged(Bonus(type), JsonObject{{"collected_amount", _bonuses[type]["amount"]}}));
    }
    if (collected.empty()) return Refusal(MeridialError::ChangesCantBeApplied, "No such bonus is ready");
    _backend.Get<Missions>().Advance({{"bonus_collection", static_cast<std::int64_t>(collected.size())}});
    return Success(JsonObject{{"bonuses", std::move(collected)}, {"user", _player.ToJson()}});
  }

  // The answer lists all bonuses, because the client replaces its store with it.
  ScriptedAnswer SkipCooldown(const std::string& type) {
    if (!_secondsLeft.contains(type) || _secondsLeft[type] == 0) {
      return Refusal(MeridialError::ChangesCantBeApplied, "No such bonus is cooling down");
    }
    const Json cost = _bonuses[type]["skip_cooldown_costs"].Items().at(0)["cost"];
    if (!_player.Spend(cost["subtype"].Or(""), cost["amount"].As<std::int64_t>())) {
      return Refusal(MeridialError::NotEnoughBalanceToPerformOperation, "The balance is too low");
    }
    _secondsLeft[type] = 0;
    return Success(Merged(Status(), JsonObject{{"user", _player.ToJson()}}));
  }

  std::map<std::string, Json> _bonuses;  // by type
  std::map<std::string, double> _secondsLeft;
};

const FeatureOf<Bonuses> kBonuses;

}  // namespace
}  // namespace qs::sandbox
