#include "base/time.h"
#include "client/core/network/meridial_error.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

// The values of the two templates in answers/jackpots.json, and the player's uncollected wins.
class Jackpots final : public Feature {
 public:
  explicit Jackpots(Backend& backend) : Feature(backend) {
    backend.Route("GET /jackpots/updates", [this](const Request&) { return Success(Updates()); });
    backend.Route("POST /jackpots/collect", [this](const Request& request) { return Collect(request); });
    backend.AddTo("/game_updates", [this](const Request& request) {
      if (request.Text("jackpots") != "true") return JsonObject();
      // A number, because the lobby reads this answer too and accepts no date text.
      return JsonObject{{"jackpot_data_timestamp", DateTime::UtcNow().ToUnixSeconds()}, {"jackpots", V1Values()}};
    });
    for (const char* each : {"after_spin_update", "jackpot_updates", "jackpot_win_info", "jackpot_win_updates"}) {
      backend.OnAnnounced(each, [this](const Json& event) { Follow(event); });
    }
  }

  void Step(float seconds) override {
    for (double& each : _values) each += kCoinsPerSecond * seconds;
  }

 private:
  static constexpr double kCoinsPerSecond = 100;
  enum Pot { Single, Grand, Mini };

  std::int64_t Value(Pot pot) const { return static_cast<std::int64_t>(_values[pot]); }
  Json V1Values() const { return JsonArray{JsonObject{{"template_id", 1}, {"value", Value(Single)}}}; }

  Json Updates() const {
    const JsonObject bracket{{"instances", JsonArray{JsonObject{{"tier_position", 0}, {"value", Value(Grand)}},
                                                     JsonObject{{"tier_position", 1}, {"value", Value(Mini)}}}}};
    JsonArray wins;
    for (const auto& each : _wins) wins.push_back(each.second);
    return JsonObject{{"jackpot_data_timestamp", DateTime::UtcNow().ToIso()},
                      {"jackpots", V1Values()},
                      {"jackpot_values", JsonArray{JsonObject{{"template_id", 2}, {"brackets", JsonArray{bracket}}}}},
                      {"uncollected_wins", wins}};
  }

  ScriptedAnswer Collect(const Request& request) {
    const auto win = _wins.extract(request.Number("uncollected_win_id"));
    if (!win) return Refusal(network::MeridialError::UncollectedJackpotWinWithGivenIdDoesntExist, "No such win");
    const auto coins = win.mapped()["win_info"]["total_value"].As<std::int64_t>();
    _player.Add("coins", coins);
    return Success(JsonObject{{"user", _player.ToJson()}, {"collected_coins", coins}});
  }

  // Takes over the values and the player's own wins of an announced event, so that the next poll agrees with it.
  void Follow(const Json& event) {
    for (const Json& each : {event["jackpot"], event["jackpots"][0]}) {
      _values[Single] = each["value"].Or(_values[Single]);
    }
    for (const Json& each : event["jackpot_values"][0]["brackets"][0]["instances"].Items()) {
      _values[each["tier_position"].Or(0) == 0 ? Grand : Mini] = each["value"].Or(0.0);
    }

    // Polls list all wins in the form of version 2.
    for (const Json& each : event["jackpots_wins"].Items()) {
      const JsonObject info{{"tier_type", each["type"]}, {"total_value", each["value"]}};
      AddWin(JsonObject{{"win_id", each["win_id"]}, {"template_id", each["template_id"]}, {"win_info", info}});
    }
    if (event["event"] == "jackpot_updates" && event["jackpot_win"].IsObject()) AddWin(event["jackpot_win"]);
  }
  void AddWin(const Json& win) { _wins.emplace(win["win_id"].Or(0), win); }

  double _values[3] = {8'000'000, 3'000'000, 40'000};
  std::map<std::int64_t, Json> _wins;
};

const FeatureOf<Jackpots> kJackpots;

}  // namespace
}  // namespace qs::sandbox
