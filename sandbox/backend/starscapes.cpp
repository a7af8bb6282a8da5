/*
 * Serves a star map whose planets are bought with gems, and pays for what the player buys. The map
 * file holds only the fixed design, while progress is the set of bought planet ids; statuses,
 * counts and gem hints are worked out from both anew for each answer. Constellation() turns an
 * entry of the file into what the client gets, and the home, sector and list answers are built on
 * it. A purchase runs through Buy(), which finds the planet, and Sell(), which checks, charges,
 * records and then rewards. The lookups need the file's own entries, not the converted ones.
 */
#include <algorithm>
#include <set>
#include <utility>

#include "base/time.h"
#include "sandbox/backend/battle_passes.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

// Covers three refusals: an unknown planet id, a constellation outside its time, and a planet that
// the player already has.
constexpr int kPlanetNotForSale = 1201;
constexpr int kTooFewGems = 1202;

// The star map. The player begins with all planets locked.
class Starscapes final : public Feature {
 public:
  explicit Starscapes(Backend& backend) : Feature(backend), _map(backend.File("data/starscapes.json")) {
    backend.AddTo("/init", [](const Request&) {
      return JsonObject{
          {"settings", JsonObject{{"starscapes_v2_url", "{host}/api/starscapes/v2"},
                                  {"feature_flags",
                                   JsonArray{JsonObject{{"name", "starscapes_feature_flag"}, {"value", "enabled"}}}}}}};
    });
    // These rewards are granted while the feature is being built, so once for each backend and not
    // with each init.
    if (backend.GetOptions().HasTutorials) {
      for (const Json& each : _map["welcome"].Items()) backend.Get<Rewards>().Grant("starscapes_onboarding", "", each);
    }
    backend.Route("GET /starscapes/v2", [this](const Request&) { return Success(Home()); });
    backend.Route("GET /starscapes/v2/overview",
                  [this](const Request&) { return Success(JsonObject{{"can_purchase_planet", CanBuyAnywhere()}}); });
    backend.Route("GET /starscapes/v2/sector", [this](const Request& request) { return Success(Sector(request)); });
    // The ids are compared as text. The answer follows the order of the map, not that of the
    // request, and leaves out ids that it doesn't find. Only the sectors are searched, so a
    // seasonal or themed id yields nothing here.
    backend.Route("GET /starscapes/v2/constellations", [this](const Request& request) {
      const auto wanted = request.List("admin_ids[]");
      JsonArray constellations;
      for (const Json& sector : _map["sectors"].Items()) {
        for (const Json& each : sector["constellations"].Items()) {
          if (std::ranges::count(wanted, each["id"].ToString())) constellations.push_back(Constellation(each));
        }
      }
      return Success(JsonObject{{"constellations", std::move(constellations)}});
    });
    // Lists the seasonal constellations whether they are open or not. The client can tell by their
    // times, and by "gems_sufficient", which is false for a closed one.
    backend.Route("GET /starscapes/v2/season_constellations", [this](const Request&) {
      return Success(JsonObject{{"season_constellations", Constellations(_map["seasonal"])}});
    });
    backend.Route("GET /starscapes/v2/timed_constellations", [this](const Request&) {
      return Success(JsonObject{{"timed_constellations", Constellations(_map["themed"])}});
    });
    backend.Route("POST /starscapes/v2/purchase_planet", [this](const Request& request) { return Buy(request); });
  }

 private:
  // A planet's id tells its place: constellation 21, star 2, planet 1 is 2121.
  static int StarId(const Json& constellation, std::size_t star) {
    // The index counts from 0 and the digit from 1. One decimal digit is all there is for a star,
    // and the same holds for planets: a tenth star of constellation 21 would get 21 * 10 + 10 =
    // 220, which runs into the numbers of constellation 22.
    return constellation["id"].As<int>() * 10 + static_cast<int>(star) + 1;
  }
  static int PlanetId(int starId, std::size_t planet) { return starId * 10 + static_cast<int>(planet) + 1; }
  static const char* Status(bool isComplete) { return isComplete ? "complete" : "pending"; }
  static bool IsComplete(const Json& record) { return record["status"] == "complete"; }
  static bool AreGemsSufficient(const Json& record) { return record["gems_sufficient"] == true; }

  // Spend() in Sell() has the last word on the price; this only feeds the hints that the client
  // shows.
  bool CanAfford(const Json& planet) const { return planet["cost"].As<std::int64_t>() <= _player.Balance("gems"); }

  // The map gives times as whole days after the start of this backend, so 0 is the start itself
  // and a negative number lies before it.
  DateTime Time(const Json& days) const { return _start + TimeSpan::FromDays(days.As<int>()); }
  // The start belongs to the period and the end doesn't, so of two periods that meet, just one is
  // current. Without a start there is no such period, and the end is then not read; with a start,
  // the end must be there too.
  bool IsWithin(const Json& constellation, const char* from, const char* to) const {
    const DateTime now = DateTime::UtcNow();
    return !constellation[from].IsNull() && Time(constellation[from]) <= now && now < Time(constellation[to]);
  }
  // Seasonal and themed constellations can be played only in their time.
  bool IsOpen(const Json& constellation) const {
    // A constellation without "active_from" has no season and is open at any time. Others have up
    // to two periods, the first run and the revival, and either is enough.
    return constellation["active_from"].IsNull() || IsWithin(constellation, "active_from", "active_to") ||
           IsWithin(constellation, "revived_from", "revived_to");
  }
  // The map unlocks everything else with its first sector.
  bool IsUnlocked(const Json& constellation) const {
    // The order of these two tests ends a recursion: Constellation() calls this method, which
    // calls Constellation() for the first sector. Those entries are found by the count and return
    // at once, so it goes only one level deep. The count compares whole entries, so pass one as it
    // stands in the map, not a converted copy with its status and times changed.
    const auto& first = _map["sectors"][0]["constellations"].Items();
    return std::ranges::count(first, constellation) > 0 ||
           std::ranges::all_of(first, [this](const Json& each) { return IsComplete(Constellation(each)); });
  }

  // Takes the planets of one star and its id, such as 212, and numbers them 2121, 2122 and so on.
  // One planet that is not bought yet and costs no more than the balance is enough for
  // "gems_sufficient". With costs of 10 and 50, a balance of 20 and the first one bought, the star
  // has 1 of 2 planets, is pending, and has too few gems.
  Json Star(const Json& planets, int id) const {
    JsonArray items;
    int bought = 0;
    bool canBuy = false;
    for (std::size_t i = 0; i < planets.Items().size(); ++i) {
      const int planetId = PlanetId(id, i);
      const bool isBought = _bought.contains(planetId);
      bought += isBought ? 1 : 0;
      // Only the price counts here, because a star doesn't know its constellation. Constellation()
      // adds whether it is open and unlocked.
      canBuy |= !isBought && CanAfford(planets[i]);
      items.push_back(Merged(planets[i], JsonObject{{"id", planetId}, {"type", "rock"}, {"status", Status(isBought)}}));
    }
    const int total = static_cast<int>(items.size());
    return JsonObject{{"id", id},
                      {"type", "prize"},
                      {"status", Status(bought == total)},
                      {"gems_sufficient", canBuy},
                      {"total_planets", total},
                      {"completed_planets", bought},
                      {"planets", std::move(items)}};
  }

  JsonObject Constellation(const Json& constellation) const {
    JsonArray stars;
    for (std::size_t i = 0; i < constellation["stars"].Items().size(); ++i) {
      stars.push_back(Star(constellation["stars"][i], StarId(constellation, i)));
    }
    // Starts from a copy of the entry, so that names, rewards and other members reach the client
    // as they are, and then replaces those that depend on progress or time.
    JsonObject members = constellation.Members();
    members["admin_id"] = constellation["id"];
    members["status"] = Status(std::ranges::all_of(stars, IsComplete));
    members["gems_sufficient"] =
        IsOpen(constellation) && IsUnlocked(constellation) && std::ranges::any_of(stars, AreGemsSufficient);
    // The stars are moved away here, so the status and the gems must have been worked out before.
    members["stars"] = std::move(stars);
    // Replaces the days with Unix seconds. IsOpen() needs the days, so it gets the original entry
    // and not these members.
    for (const char* time : {"active_from", "active_to", "revived_from", "revived_to"}) {
      if (members.contains(time)) members[time] = Time(members[time]).ToUnixSeconds();
    }
    return members;
  }
  JsonArray Constellations(const Json& originals) const {
    JsonArray constellations;
    for (const Json& each : originals.Items()) constellations.push_back(Constellation(each));
    return constellations;
  }

  Json Home() const {
    JsonArray sectors;
    // The level is 1 plus the number of complete sectors: with two of five complete, it is 3.
    int level = 1;
    for (const Json& each : _map["sectors"].Items()) {
      const JsonArray all = Constellations(each["constellations"]);
      const bool isComplete = std::ranges::all_of(all, IsComplete);
      level += isComplete ? 1 : 0;
      sectors.push_back(JsonObject{{"id", each["id"]},
                                   {"name", each["name"]},
                                   {"shape", each["shape"]},
                                   {"status", Status(isComplete)},
                                   {"gems_sufficient", std::ranges::any_of(all, AreGemsSufficient)}});
    }
    // Stored under the account's id, where code outside this feature can read it. It is updated
    // only when the client asks for the home screen, so after a purchase it stays as it was until
    // then.
    _backend.SharedByAccounts["star_level_of_" + _player.Get("game_account_id").As<std::string>()] = level;
    JsonObject home{{"sectors", std::move(sectors)}, {"user_status", JsonObject{{"star_level", level}}}};
    // Takes the first constellation of the list whose period is running. If there is none, the
    // member is left out of the answer rather than set to null.
    const auto add = [&](const char* name, const char* list, const char* from, const char* to) {
      const auto& all = _map[list].Items();
      const auto open = std::ranges::find_if(all, [&](const Json& each) { return IsWithin(each, from, to); });
      if (open != all.end()) home[name] = Constellation(*open);
    };
    add("season_constellation", "seasonal", "active_from", "active_to");
    add("revived_constellation", "seasonal", "revived_from", "revived_to");
    add("timed_constellation", "themed", "active_from", "active_to");
    return home;
  }

  // An unknown sector id gives an empty list, not a refusal.
  Json Sector(const Request& request) const {
    JsonArray dependencies;
    for (const Json& sector : _map["sectors"].Items()) {
      if (sector["id"].ToString() != request.Text("id")) continue;
      for (const Json& each : sector["constellations"].Items()) {
        dependencies.push_back(JsonObject{{"admin_id", each["id"]},
                                          {"name", each["name"]},
                                          {"status", Constellation(each)["status"]},
                                          {"dependent_admin_ids", each["dependent_admin_ids"]}});
      }
    }
    return JsonObject{{"constellation_dependencies", std::move(dependencies)}};
  }

  // Returns a copy of the entries, with the sectors last. The loop in Buy() keeps this copy alive
  // until Sell() returns, which works with references into it.
  JsonArray All() const {
    JsonArray all = _map["seasonal"].Items();
    for (const Json& each : _map["themed"].Items()) all.push_back(each);
    for (const Json& sector : _map["sectors"].Items()) {
      for (const Json& each : sector["constellations"].Items()) all.push_back(each);
    }
    return all;
  }
  bool CanBuyAnywhere() const {
    return std::ranges::any_of(All(), [this](const Json& each) { return AreGemsSufficient(Constellation(each)); });
  }

  // Goes through the whole map and compares computed ids, since the file holds none for planets.
  // Only one planet is sold for each request.
  ScriptedAnswer Buy(const Request& request) {
    const int id = static_cast<int>(request.Number("ids[]"));
    for (const Json& constellation : All()) {
      for (std::size_t star = 0; star < constellation["stars"].Items().size(); ++star) {
        const Json& planets = constellation["stars"][star];
        for (std::size_t i = 0; i < planets.Items().size(); ++i) {
          if (PlanetId(StarId(constellation, star), i) == id) return Sell(constellation, planets[i], id);
        }
      }
    }
    return Refusal(kPlanetNotForSale, "There is no such planet");
  }
  // Everything that can refuse comes before the gems are spent, and Spend() comes before the
  // planet is recorded, so a refusal changes nothing here.
  ScriptedAnswer Sell(const Json& constellation, const Json& planet, int id) {
    if (!IsOpen(constellation)) return Refusal(kPlanetNotForSale, "The constellation is not open");
    if (_bought.contains(id)) return Refusal(kPlanetNotForSale, "The player has this planet");
    const int cost = planet["cost"].As<int>();
    if (!_player.Spend("gems", cost)) return Refusal(kTooFewGems, "The player has too few gems");
    // The id must be in the set before Constellation() is asked below, or the last planet would
    // not complete its constellation. As a planet can't be bought twice, the constellation's own
    // rewards come just once, with that last planet.
    _bought.insert(id);
    Grant(planet["rewards"], id);
    if (IsComplete(Constellation(constellation))) Grant(constellation["rewards"], id);
    // Each gem spent counts as ten points for the pass: a planet for 30 gems advances it by 300.
    _backend.Get<BattlePasses>().Advance("starscapes_currency", cost * 10);
    return Success(JsonObject{{"user", _player.ToJson()}});
  }
  // Orbs wait until the player opens them.
  void Grant(const Json& rewards, int id) {
    // Both ways name the planet's id as the source, even for the rewards of a whole constellation.
    for (const Json& each : rewards.Items()) {
      if (each["type"] == "reward_pack") {
        _backend.Get<Rewards>().Grant("starscapes", std::to_string(id), each);
      } else {
        _backend.Get<Rewards>().Pay("starscapes", std::to_string(id), each);
      }
    }
  }

  const Json _map;
  const DateTime _start = DateTime::UtcNow();
  // All progress on the map, as planet ids such as 2121. Ids are only ever added.
  std::set<int> _bought;
};

const FeatureOf<Starscapes> kStarscapes;

}  // namespace
}  // namespace qs::sandbox
