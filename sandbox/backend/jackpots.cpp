/*
 * Keeps five growing jackpot values and the player's uncollected wins. Step raises the values with
 * time, a native game's win request empties one through Draw, and announced events overwrite some
 * through Follow. Drawn and announced wins both enter _wins through AddWin and stay there until
 * Collect pays their coins. Templates 1 and 3 are reported by V1Values and template 2 by V2Values,
 * from the same _values, so polls and win answers agree.
 */
#include "base/time.h"
#include "client/core/network/meridial_error.h"
#include "sandbox/backend/charms.h"

namespace qs::sandbox {
namespace {

// The values of the templates in answers/jackpots.json, and the player's uncollected wins.
class Jackpots final : public Feature {
 public:
  explicit Jackpots(Backend& backend) : Feature(backend) {
    backend.Route("GET /jackpots/updates", [this](const Request&) { return Success(Updates()); });
    backend.Route("POST /jackpots/collect", [this](const Request& request) { return Collect(request); });
    backend.Route("POST /providers/tolvar/jackpot_win", [this](const Request& request) {
      // Template 3 has Major as its first tier and Minor as its second. The win is stored in the
      // nested form and flattened below for this answer alone.
      const JsonObject win = Draw(request.JsonBody(), 3, Major);
      const Json& info = win.at("win_info");
      const JsonObject v1{{"win_id", win.at("win_id")},       {"template_id", win.at("template_id")},
                          {"type", info["tier_type"]},        {"value", info["total_value"]},
                          {"collected", win.at("collected")}, {"tier_position", info["tier_position"]}};
      return Success(JsonObject{{"jackpot_data_timestamp", DateTime::UtcNow().ToIso()},
                                {"jackpots", V1Values()},
                                {"jackpots_wins", JsonArray{v1}}});
    });
    backend.Route("POST /providers/tolvar/trigger_jackpot_win", [this](const Request& request) {
      const JsonObject win = Draw(request.JsonBody(), 2, Grand);
      return Success(JsonObject{{"jackpot_data_timestamp", DateTime::UtcNow().ToIso()},
                                {"jackpot_values", V2Values()},
                                {"jackpot_win", win}});
    });
    backend.AddTo("/game_updates", [this](const Request& request) {
      if (request.Text("jackpots") != "true") return JsonObject();
      // A number, because the lobby reads this answer too and accepts no date text.
      return JsonObject{{"jackpot_data_timestamp", DateTime::UtcNow().ToUnixSeconds()}, {"jackpots", V1Values()}};
    });
    const Json channels = backend.File("answers/jackpots.json")["websockets"]["channels"];
    // The second word is a key into the channels of the file, so two events share each channel.
    for (const auto& [event, channel] : {std::pair{"after_spin_update", "user"},
                                         {"jackpot_updates", "user"},
                                         {"jackpot_win_info", "client"},
                                         {"jackpot_win_updates", "client"}}) {
      backend.OnAnnounced(event, [this](const Json& announced) { Follow(announced); });
      backend.UseChannel(event, channels[channel].Or(""));
    }
    // Starts as if the values had grown since midnight UTC: at 01:00 Grand is 3,000,000 + 100 *
    // 3600 = 3,360,000.
    if (backend.GetOptions().RunsSinceMidnight) Grow(DateTime::UtcNow().TimeOfDay().TotalSeconds());
  }

  void Step(float seconds) override { Grow(seconds); }

 private:
  // The order matters. It indexes _values and the two arrays below, and a template's second tier
  // must directly follow its first, because DrawFirst adds the tier to the first pot.
  enum Pot { Single, Grand, Mini, Major, Minor };
  // What a pot falls back to once a game has won it.
  static constexpr double kStartingFunds[] = {5'000'000, 1'000'000, 10'000, 200'000, 20'000};
  static constexpr double kCoinsPerSecond[] = {100, 100, 1, 10, 1};

  void Grow(double seconds) {
    for (std::size_t i = 0; i < std::size(_values); ++i) _values[i] += kCoinsPerSecond[i] * seconds;
  }
  // Cuts the fraction for the client, while _values keeps it, so that the small gains of single
  // steps add up.
  std::int64_t Value(Pot pot) const { return static_cast<std::int64_t>(_values[pot]); }
  Json Tiers(Pot first, Pot second) const {
    return JsonArray{JsonObject{{"tier_position", 0}, {"value", Value(first)}},
                     JsonObject{{"tier_position", 1}, {"value", Value(second)}}};
  }
  Json V1Values() const {
    return JsonArray{JsonObject{{"template_id", 1}, {"value", Value(Single)}},
                     JsonObject{{"template_id", 3}, {"instances", Tiers(Major, Minor)}}};
  }
  Json V2Values() const {
    const JsonObject bracket{{"instances", Tiers(Grand, Mini)}};
    return JsonArray{JsonObject{{"template_id", 2}, {"brackets", JsonArray{bracket}}}};
  }

  Json Updates() const {
    JsonArray wins;
    for (const auto& each : _wins) wins.push_back(each.second);
    return JsonObject{{"jackpot_data_timestamp", DateTime::UtcNow().ToIso()},
                      {"jackpots", V1Values()},
                      {"jackpot_values", V2Values()},
                      {"uncollected_wins", wins}};
  }

  // A native game has drawn a jackpot, at most one a round. The template's first tier has the value `first`.
  // The client repeats a request whose answer it has missed, and a game the round that it recovers.
  JsonObject Draw(const Json& request, int templateId, Pot first) {
    // A new token creates an empty entry, and only then is a win drawn. A repeated request thus
    // gets the same win_id and value, and the pot is not emptied twice.
    JsonObject& drawn = _drawn[request["tolvar_params"]["token"].As<std::int64_t>()];
    if (drawn.empty()) drawn = DrawFirst(request, templateId, first);
    // Worked out on each request, since the player may have collected the win between two of them.
    drawn["collected"] = !_wins.contains(drawn["win_id"].As<std::int64_t>());
    return drawn;
  }
  JsonObject DrawFirst(const Json& request, int templateId, Pot first) {
    const int tier = request["tolvar_params"]["tier_position"].As<int>();
    // The tier must be 0 or 1. Template 3 with tier 1 gives 3 + 1 = 4, the Minor pot.
    const int pot = first + tier;
    // The exchange reads the value and resets the pot in one step: a Minor pot at 50,000 becomes
    // the win and goes on from 20,000.
    const JsonObject info{{"tier_position", tier},
                          {"tier_type", templateId == 2 ? "wap" : "fixed"},
                          {"total_value", static_cast<std::int64_t>(std::exchange(_values[pot], kStartingFunds[pot]))}};
    JsonObject win{
        {"win_id", ++_lastWin}, {"template_id", templateId}, {"game_id", request["game_id"]}, {"win_info", info}};
    AddWin(win);
    _backend.Get<Charms>().BoostWin("jackpot_multiplier", "coins", info.at("total_value").As<std::int64_t>());
    return win;
  }

  ScriptedAnswer Collect(const Request& request) {
    // Takes the win out of the map, so that a second collect of the same id is refused and not
    // paid again.
    const auto win = _wins.extract(request.Number("uncollected_win_id"));
    if (!win) return Refusal(network::MeridialError::UncollectedJackpotWinWithGivenIdDoesntExist, "No such win");
    const auto coins = win.mapped()["win_info"]["total_value"].As<std::int64_t>();
    _player.Add("coins", coins);
    return Success(JsonObject{{"user", _player.ToJson()}, {"collected_coins", coins}});
  }

  // Takes over the values and the player's own wins of an announced event, so that the next poll agrees with it.
  void Follow(const Json& event) {
    // An event may carry one jackpot or a list of them. A missing value keeps the present one, so
    // both places can be read without asking which is there.
    for (const Json& each : {event["jackpot"], event["jackpots"][0]}) {
      _values[Single] = each["value"].Or(_values[Single]);
    }
    for (const Json& each : event["jackpot_values"][0]["brackets"][0]["instances"].Items()) {
      // The same tiers as in V2Values: position 0 is Grand, the other is Mini.
      _values[each["tier_position"].Or(0) == 0 ? Grand : Mini] = each["value"].Or(0.0);
    }

    // Polls list all wins in the form of version 2.
    for (const Json& each : event["jackpots_wins"].Items()) {
      // Collect reads the amount from win_info, so the flat type and value must move in there.
      const JsonObject info{{"tier_type", each["type"]}, {"total_value", each["value"]}};
      AddWin(JsonObject{{"win_id", each["win_id"]}, {"template_id", each["template_id"]}, {"win_info", info}});
    }
    // A jackpot_win in one of the other events is passed over, though the values above are taken
    // from them all.
    if (event["event"] == "jackpot_updates" && event["jackpot_win"].IsObject()) AddWin(event["jackpot_win"]);
  }
  void AddWin(const Json& win) {
    // emplace leaves an existing entry alone, so a win that is announced again while uncollected
    // counts as one deed.
    if (_wins.emplace(win["win_id"].Or(0), win).second) ++_player.Deeds["jackpot_wins"];
  }

  // In the order of Pot. Each begins above its starting fund, like a pot that has already grown
  // for a while.
  double _values[5] = {8'000'000, 3'000'000, 40'000, 600'000, 50'000};
  std::map<std::int64_t, Json> _wins;
  std::map<std::int64_t, JsonObject> _drawn;  // by the round's token
  int _lastWin = 1000;                        // announced wins have lower ids
};

const FeatureOf<Jackpots> kJackpots;

}  // namespace
}  // namespace qs::sandbox
