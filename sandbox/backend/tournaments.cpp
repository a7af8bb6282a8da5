/*
 * Repeats a tournament in a cycle of run, grace period and pause, with all times derived from the
 * end of the run. Step() drives it: it keeps the score, closes a group when its grace period is
 * over, and opens the next one after the pause. Closing stores the final rows for later requests
 * and, if the player won, a prize that waits for Collect(). Leaderboards are built anew from the
 * player's points and the fixed rivals, and Rows() and Place() must agree on how ties are ranked.
 */
#include "sandbox/backend/tournaments.h"

#include <algorithm>

#include "client/core/network/meridial_error.h"

namespace qs::sandbox {
namespace {

constexpr int kTopRows = 5, kNeighbours = 2;
constexpr int kLowestTier = 5;

const FeatureOf<Tournaments> kTournaments;

}  // namespace

Tournaments::Tournaments(Backend& backend) : Feature(backend) {
  backend.AddTo("/init", [this](const Request&) {
    JsonArray wins;
    for (const auto& each : _wins) wins.push_back(each.second);
    return JsonObject{{"settings", JsonObject{{"tournaments", _data["settings"]}}},
                      {"tournaments_templates", JsonArray{_data["template"]}},
                      {"tournaments_wins", std::move(wins)}};
  });
  backend.Route("POST /tournaments/updates", [this](const Request& request) { return Success(Updates(request)); });
  backend.Route("POST /tournaments/collect", [this](const Request& request) { return Collect(request); });
  // Finds only groups whose grace period is over. The current one is refused until then.
  backend.Route("GET /tournaments/instances", [this](const Request& request) {
    const auto found = _finished.find(request.Number("instance_id"));
    if (found != _finished.end()) return Success(found->second);
    return Refusal(network::MeridialError::InvalidArguments, "No such group");
  });
  // Doesn't replace a win that is already stored under the same id, such as one that
  // EndGracePeriod() has stored before publishing it.
  backend.OnAnnounced("tournament_win", [this](const Json& win) { _wins.emplace(win["id"].Or(0), win); });
}

void Tournaments::Step(float) {
  // A loop, because after a long gap several cycles may have passed. Each turn moves the end by 60
  // + 60 + 3600 = 3720 seconds.
  while (DateTime::UtcNow() >= After(kGraceSeconds)) {
    // Steps during the pause come here again and again; the stored results show that this group
    // has been closed.
    if (!_finished.contains(_group)) EndGracePeriod();
    // Returns rather than breaks, so that Zarnel won in the pause doesn't change the points of the
    // closed group.
    if (DateTime::UtcNow() < After(kGraceSeconds + kPauseSeconds)) return;
    _end = After(kGraceSeconds + kPauseSeconds + kRunSeconds);
    ++_group;
    _zarnelAtStart = _player.Balance("zarnel");
    _points = 0;
  }
  // Still reached in the grace period, so points count until it ends. The maximum keeps them from
  // falling when the balance does: from 40 at the start, 55 gives 15 points, and a drop to 10
  // leaves them at 15.
  _points = std::max(_points, _player.Balance("zarnel") - _zarnelAtStart);
}

void Tournaments::EndWithSeason() {
  if (!TakesPart()) return;
  // Puts the end a whole grace period into the past, so that the step below finds it over and
  // closes the group at once.
  EndIn(-kGraceSeconds);
  Step(0);
}

void Tournaments::EndGracePeriod() {
  // Stored for players who don't take part too, so that the client can still ask for this group.
  _finished[_group] = Results();
  if (!TakesPart()) return;
  int lastPlace = 0;
  for (const Json& each : _data["payout_tiers"].Items()) {
    // Adds up the seats to the last place of each tier. With tiers of 1, 2 and 5 players, these
    // are 1, 3 and 8, so place 3 wins the second tier. Without points there is no prize at any
    // place.
    lastPlace += each["users_count"].As<int>();
    if (_points == 0 || Place() > lastPlace) continue;
    const std::int64_t coins = each["fixed_prize"].As<std::int64_t>() + each["variable_prize"].Or<std::int64_t>(0);
    const Json win = Merged(Results(), JsonObject{{"id", _group},
                                                  {"template_id", _data["template"]["template_id"]},
                                                  {"template_name", _data["template"]["tournament_name"]},
                                                  {"instance_id", _group},
                                                  {"prize_tier_name", each["tier_name"]},
                                                  {"rank", Place()},
                                                  {"points", _points},
                                                  {"value", coins},
                                                  {"win_date", DateTime::UtcNow().ToIso()}});
    // Stored under the group's number, which is also the id that the client sends to collect it.
    _wins[_group] = win;
    return _backend.Publish(Merged(win, JsonObject{{"event", "tournament_win"}}));
  }
}

Json Tournaments::Updates(const Request& request) const {
  const Json body = request.JsonBody();
  const Json& id = _data["template"]["template_id"];
  const auto& asked = body["template_ids"];
  // A request without a list of templates gets the tournament; one with a list gets it only if the
  // list names it.
  if (asked.IsArray() && std::ranges::count(asked.Items(), id) == 0) return JsonObject{{"tournaments", JsonArray()}};
  // Place 7 shows rows 5 to 9. Place 0, for a player who doesn't take part, gives rows 1 and 2.
  const int place = Place(), first = std::max(place - kNeighbours, 1);
  const JsonObject group{{"instance_id", _group},
                         {"players_count", Rows().size()},
                         {"user_rank", place},
                         {"user_points", _points},
                         {"user_leaderboard", Rows(first, place + kNeighbours)},
                         {"top_leaderboard", Rows(1, kTopRows)},
                         {"closest_tier_leaderboard", ClosestTier()},
                         {"payout_tiers", _data["payout_tiers"]}};
  // The start is counted back from the end, so EndIn() moves it as well.
  const JsonObject run{{"template_id", id},
                       {"start_time", After(-kRunSeconds).ToIso()},
                       {"end_time", _end.ToIso()},
                       {"grace_period_end", After(kGraceSeconds).ToIso()},
                       {"next_start_time", After(kGraceSeconds + kPauseSeconds).ToIso()},
                       {"instances", JsonArray{group}}};
  return JsonObject{{"tournaments", JsonArray{run}}};
}

ScriptedAnswer Tournaments::Collect(const Request& request) {
  // Takes the win out of the map before paying, so a second request for the same id is refused.
  const auto win = _wins.extract(request.JsonBody()["uncollected_win_id"].Or<std::int64_t>(0));
  if (!win) return Refusal(network::MeridialError::ChangesCantBeApplied, "No such win");
  _player.Add("coins", win.mapped()["value"].As<std::int64_t>());
  return Success(_player.ToJson());
}

// From the first place down. Of equal players, the player is the first.
JsonArray Tournaments::Rows() const {
  JsonArray rows;
  if (TakesPart()) {
    rows.push_back(
        JsonObject{{"id", _player.Get("game_account_id")}, {"name", _player.Get("name")}, {"points", _points}});
  }
  for (const Json& each : _data["players"].Items()) rows.push_back(each);
  // The player was put in first, and a stable sort keeps him ahead of rivals with equal points.
  // Place() counts only those with more, so with 50 points against 70, 50 and 30 both say second.
  std::ranges::stable_sort(rows, std::greater(), [](const Json& each) { return each["points"].As<std::int64_t>(); });
  for (std::size_t i = 0; i < rows.size(); ++i) rows[i] = Merged(rows[i], JsonObject{{"rank", i + 1}});
  return rows;
}

// Places count from 1 and both ends are included. The last is cut to the number of rows, but the
// first is not, so it must not lie beyond them.
JsonArray Tournaments::Rows(int firstPlace, int lastPlace) const {
  const JsonArray all = Rows();
  return JsonArray(all.begin() + firstPlace - 1, all.begin() + std::min<int>(lastPlace, std::ssize(all)));
}

JsonArray Tournaments::ClosestTier() const {
  // With tiers of 1, 2 and 5 players, place 6 gives rows 4 to 8. A place behind all tiers, such as
  // 20, runs through the loop and keeps those of the last tier.
  int first = 1, last = 0;
  for (const Json& each : _data["payout_tiers"].Items()) {
    first = last + 1;
    last += each["users_count"].As<int>();
    if (Place() <= last) break;
  }
  return Rows(first, last);
}

// Read from the player each time, so a change of tier takes effect in the middle of a run. A
// missing tier counts as 0.
bool Tournaments::TakesPart() const { return _player.Get("zarnel")["tier_id"].Or(0) >= kLowestTier; }

int Tournaments::Place() const {
  if (!TakesPart()) return 0;
  const auto isBefore = [this](const Json& each) { return each["points"].As<std::int64_t>() > _points; };
  return 1 + static_cast<int>(std::ranges::count_if(_data["players"].Items(), isBefore));
}

Json Tournaments::Results() const {
  const int place = Place();
  return JsonObject{{"top_leaderboard", Rows(1, kTopRows)},
                    {"user_win_leaderboard", Rows(std::max(place - kNeighbours, 1), place + kNeighbours)},
                    {"payout_tiers", _data["payout_tiers"]}};
}

}  // namespace qs::sandbox
