/*
 * Keeps the missions as fixed records and the player's state beside them: progress, replays, ends
 * and time windows lie in maps by instance id, and are merged into copies whenever missions are
 * read. Deeds enter through Advance, which counts them for the open objectives, pays or stores the
 * rewards and pushes one event. Whoever needs a status must therefore take it from CurrentMissions
 * or WithProgress, not from a stored record. CountRound turns a slot round into deeds and then
 * hands it on to the other features that count rounds.
 */
#include "sandbox/backend/missions.h"

#include <algorithm>
#include <array>

#include "client/core/network/meridial_error.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/charms.h"
#include "sandbox/backend/liveops.h"
#include "sandbox/backend/piggy_banks.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/backend/seasons.h"
#include "sandbox/backend/spin_to_win.h"
#include "sandbox/backend/strikes.h"

namespace qs::sandbox {
namespace {

// CurrentMissions looks equally far ahead, so that a client which waits this long already has the
// missions of the next day.
constexpr int kMissionsTimeFrameMinutes = 30;  // after which the client fetches the missions again
// Goes with _firstDay, which lies 24 - 23 = 1 hour before the start. Change both together.
constexpr int kHoursLeft = 23;                 // of the day on which the player begins
constexpr int kDaysOfLongMissions = 30;
constexpr int kBigWin = 5;  // times the bet
constexpr float kPushDelay = 0.2f;

std::string InstanceIdOf(const Json& record) { return record["instance_id"].Or(""); }

// Purchases and bonuses belong to no game, and count for each mission.
bool IsForGame(const Json& mission, int gameId) {
  // The record holds its game ids as strings, so the number is converted before the comparison.
  return gameId == 0 || mission["game_assignment"] == "all" ||
         std::ranges::count(mission["game_ids"].Items(), Json(std::to_string(gameId))) > 0;
}

// An objective without a wager condition takes every bet. A deed that comes without a bet has the
// default wager of 0 and fails any positive threshold.
bool IsBetEnough(const Json& objective, std::int64_t wager) {
  return std::ranges::all_of(objective["conditions"].Items(), [wager](const Json& each) {
    return each["type"] != "wager" || wager >= each["threshold"].As<std::int64_t>();
  });
}

// Passes when no condition names products. Each condition that does must list the payment's
// product.
bool IsProductWanted(const Json& objective, const Missions::Deed& payment) {
  return std::ranges::all_of(objective["conditions"].Items(), [&](const Json& each) {
    return each["type"] != "product_ids" || std::ranges::count(each["value"].Items(), Json(payment.ProductId)) > 0;
  });
}

// One end in the past is enough, be it that of the time window or of the record itself. A missing
// end is no limit, and the very moment of the end already counts as over.
bool HasExpired(const Json& record) {
  return std::ranges::any_of(std::array{record["completion_time"]["end_ts"], record["end_time"]}, [](const Json& end) {
    return !end.IsNull() && DateTime::ParseIso(end.As<std::string>()) <= DateTime::UtcNow();
  });
}

// CurrentMissions may already list tomorrow's missions. This check keeps today's deeds from
// counting for them.
bool HasBegun(const Json& mission) {
  return DateTime::ParseIso(mission["start_time"].As<std::string>()) <= DateTime::UtcNow();
}

bool IsDaily(const Json& mission) {
  constexpr const char* kKinds[] = {"daily_mission", "premium_missions", "mission_chase"};
  return std::ranges::any_of(kKinds, [&](const char* each) { return mission["display_type"] == each; });
}

// The client tells the missions of two days apart by their ids.
Json OnDay(int day, const Json& mission) {
  // The first day keeps the ids of the records. An end that EndAt sets for such an id thus holds
  // for the first day of a daily mission only.
  if (day == 0) return mission;
  const auto renamed = [day](const Json& record) {
    JsonObject members = record.Members();
    // Day 1 turns the id "a" into "a-day2".
    members["instance_id"] = InstanceIdOf(record) + "-day" + std::to_string(day + 1);
    return members;
  };
  JsonObject copy = renamed(mission);
  JsonArray objectives;
  // Progress is kept by objective id, so the objectives need new ids too, or a new day would begin
  // with yesterday's progress.
  for (const Json& each : mission["objectives"].Items()) objectives.push_back(renamed(each));
  copy["objectives"] = std::move(objectives);
  return copy;
}

// The player collects the rewards of these missions in the game, and they go on for weeks.
bool LetsRewardsWait(const Json& mission) {
  constexpr const char* kKinds[] = {"persistent", "space_map", "cave_map", "persistent_frenzy_missions"};
  return std::ranges::any_of(kKinds, [&](const char* each) { return mission["display_type"] == each; });
}

// The objectives for which the player's deeds count now.
JsonArray CurrentObjectivesOf(const Json& mission) {
  JsonArray current;
  for (const Json& each : mission["objectives"].Items()) {
    if (each["status"] == "completed") continue;
    current.push_back(each);
    // Unless they run in parallel, only the first open objective counts. The caller gets a list
    // made before the counting, so what a deed has beyond one goal does not carry over to the next
    // objective.
    if (mission["progression_type"] != "parallel") break;
  }
  return current;
}

// Their rewards wait until the player claims them.
bool IsSeasonalChallenge(const Json& mission) {
  return mission["display_type"] == "seasonal_challenge_mission" || mission["display_type"] == "seasonal_challenge";
}

// The client tells by the source which rewards are whose.
std::string SourceOf(const Json& mission) {
  constexpr const char* kKinds[] = {"premium_missions", "mission_chase", "persistent_frenzy_missions"};
  const bool hasOwn = IsSeasonalChallenge(mission) ||
                      std::ranges::any_of(kKinds, [&](const char* each) { return mission["display_type"] == each; });
  // A premium_missions mission gives "premium_missions_objective", a space_map one the plain
  // "objective".
  return hasOwn ? mission["display_type"].As<std::string>() + "_objective" : "objective";
}

const FeatureOf<Missions> kMissions;

}  // namespace

Missions::Missions(Backend& backend) : Feature(backend) {
  backend.Route("POST /missions", [this](const Request&) {
    // Objectives whose time ran out must be reset first, or the client would see their old
    // progress with a window that is over.
    RestartExpiredObjectives();
    return Success(JsonObject{{"missions", CurrentMissions()}});
  });
  backend.Route("POST /missions/retry", [this](const Request& request) { return Retry(Find(request)); });
  backend.Route("POST /missions/replay_mission", [this](const Request& request) { return Replay(Find(request)); });
  backend.AddTo("/init", [](const Request&) {
    const JsonObject settings{{"get_missions_timeframe", kMissionsTimeFrameMinutes}};
    return JsonObject{{"settings", JsonObject{{"missions", settings}}}};
  });
  // The announced value replaces the count and is not added to it. Without a value the count
  // becomes 0. Only the first target is read, as in WithProgress.
  backend.OnAnnounced("missions_progress", [this](const Json& event) {
    for (const Json& each : event["objectives"].Items()) {
      _progress[InstanceIdOf(each)] = each["targets"][0]["value"].Or<std::int64_t>(0);
    }
  });
  backend.OnAnnounced("show_crm", [this](const Json& crm) {
    if (crm["delivery_method"]["target"]["ui_element"] == "rolling_offer") OpenOffer();
  });
  // Free offers that nothing precedes have their turn from the start, before any deed.
  CompleteFreeOffers();
}

void Missions::Add(Json mission) {
  // The end is stored first, since the record gives up its id when it is moved. Without an entry
  // EndOf would count from the first day, and a mission added later could be over at once.
  EndAt(InstanceIdOf(mission), DateTime::UtcNow() + TimeSpan::FromHours(kHoursLeft));
  _missions.push_back(std::move(mission));
}

void Missions::GiveTimeFor(const std::string& instanceId) {
  const auto mission = std::ranges::find(_missions, instanceId, InstanceIdOf);
  // An end that is still ahead stays as it is, so repeated calls do not pile up hours. One that is
  // over becomes now plus 23 hours.
  if (EndOf(*mission, 0) <= DateTime::UtcNow()) EndAt(instanceId, DateTime::UtcNow() + TimeSpan::FromHours(kHoursLeft));
}

void Missions::Remove(const std::string& instanceId) {
  const auto mission = std::ranges::find(_missions, instanceId, InstanceIdOf);
  if (mission == _missions.end()) return;
  // Must come before the erase, which destroys the record that names the objectives.
  LoseProgress(*mission);
  _missions.erase(mission);
}

void Missions::CountRound(int gameId, std::int64_t wager, std::int64_t win, DateTime begun) {
  ++_player.Deeds["spins"];
  _player.BiggestWin = std::max(_player.BiggestWin, win);
  // Each amount counts only for objectives of its type. With a bet of 100, a win of 500 makes one
  // big win, while 499 gives 0, which Count ignores.
  Advance({{"total_spins", 1},
           {"bet_amount", wager},
           {"win_amount", win},
           {"total_big_wins", win >= wager * kBigWin ? 1 : 0}},
          gameId, wager);
  _backend.Get<PiggyBanks>().CountRound(wager, win);
  _backend.Get<SpinToWin>().CountRound(wager, begun);
  _backend.Get<Charms>().CountRound(gameId, wager, win, begun);
  _backend.Get<LiveOps>().CountRound();
}

void Missions::Advance(const std::vector<Deed>& deeds, int gameId, std::int64_t wager) {
  // A deed after the time limit must count for a fresh try, not for the one that has run out.
  RestartExpiredObjectives();
  JsonArray started, advanced, rewarded;
  int completedChallenges = 0;
  // This list is a copy with the state before the deeds. Whatever is needed after the counting is
  // computed anew with WithProgress, WithWindow or IsComplete.
  for (const Json& mission : CurrentMissions()) {
    if (!IsForGame(mission, gameId) || !HasBegun(mission) || HasExpired(mission)) continue;
    for (const Json& objective : CurrentObjectivesOf(mission)) {
      if (!Count(objective, deeds, wager)) continue;

      // The windows must be open before the event is put together, as WithWindow and WithProgress
      // write their ends into it. A window that already runs is not changed.
      StartWindow(mission);
      StartWindow(objective);
      started.push_back(JsonObject{{"instance_id", InstanceIdOf(mission)},
                                   {"completion_time", WithWindow(mission)["completion_time"]}});
      advanced.push_back(WithProgress(objective));
      if (advanced.back()["status"] != "completed") continue;

      ++_player.CompletedObjectives;
      // From here each kind of mission goes one way only. The continue statements keep a reward
      // from being given twice.
      if (mission["display_type"] == "zarnel_strike") {
        _backend.Get<Strikes>().Complete(objective);
        continue;
      }
      if (LetsRewardsWait(mission)) {
        GrantRewards(mission, objective);
        continue;
      }
      if (IsSeasonalChallenge(mission)) {
        for (const Json& each : objective["rewards"].Items()) {
          _backend.Get<Rewards>().Grant(SourceOf(mission), InstanceIdOf(objective), each);
        }
        // Adds 1 when no other objective of the challenge is open. IsComplete reads _progress, so
        // it already sees the count made above.
        completedChallenges += IsComplete(mission);
        continue;
      }
      for (const Json& each : objective["rewards"].Items()) {
        Pay(each, SourceOf(mission), InstanceIdOf(objective));
        _backend.Get<Charms>().BoostMission(mission, each);
      }
      // The mission's own rewards hang on the last objective of its list. Only they are named in
      // the event; those of the objective are paid without being listed there.
      if (InstanceIdOf(mission["objectives"].Items().back()) != InstanceIdOf(objective)) continue;
      for (const Json& each : mission["rewards"].Items()) {
        rewarded.push_back(Pay(each, "mission_chase_mission", InstanceIdOf(mission)));
      }
    }
  }
  // Deeds that matched nothing push no event.
  if (advanced.empty()) return;
  // The objective just completed may have been the one before a free offer.
  CompleteFreeOffers();
  // This part of the event is fixed now, but the user is read only when the push goes out, so the
  // balance includes what has changed in between.
  const JsonObject event{{"event", "missions_progress"},
                         {"missions", started},
                         {"objectives", advanced},
                         {"rewards", JsonObject{{"rewarded", rewarded}}}};
  // A round's progress follows its answer, as from a real backend, which counts the missions apart from the games.
  _backend.After(kPushDelay,
                 [this, event] { _backend.Publish(Merged(event, JsonObject{{"user", _player.ToJson()}})); });
  // Completed challenges are deeds themselves. The nested calls come to an end, as a completed
  // objective is no longer open and cannot be counted again.
  if (completedChallenges > 0) Advance({{"complete_missions", completedChallenges}});
}

void Missions::RestartSeasonalChallenges() {
  // Dropping the progress is enough: EndOf asks Seasons for the end each time, unless EndAt has
  // set one.
  for (const Json& mission : _missions) {
    if (IsSeasonalChallenge(mission)) LoseProgress(mission);
  }
}

// Returns whether one of the deeds counts for the objective.
bool Missions::Count(const Json& objective, const std::vector<Deed>& deeds, std::int64_t wager) {
  // Takes the first deed of the objective's type, so a list should name each type once.
  const auto deed = std::ranges::find(deeds, objective["type"].Or(""), &Deed::Type);
  // An amount of 0 is no progress, and must neither start a time window nor cause a push.
  if (deed == deeds.end() || deed->Amount == 0) return false;
  if (!IsBetEnough(objective, wager) || !IsProductWanted(objective, *deed)) return false;
  // The sum may pass the goal. WithProgress cuts it when it is shown.
  _progress[InstanceIdOf(objective)] += deed->Amount;
  return true;
}

// Once the player has claimed all that the last offer had, also in its replays, the next one begins.
void Missions::OpenOffer() {
  GiveTimeFor("rolling");
  const bool isClaimed = std::ranges::none_of(_backend.Get<Rewards>().Uncollected(), [](const Json& each) {
    return each["source"] == "rolling_offer_objective";
  });
  for (const Json& each : CurrentMissions()) {
    const Json& replay = each["replayable"];
    // While replays remain, Replay starts the next pass. Only when current equals limit, say 2 of
    // 2, does the offer begin anew here, with its replays back at the record's own value.
    if (each["display_type"] != "rolling_offer" || replay["current"] != replay["limit"]) continue;
    if (!isClaimed || !IsComplete(each)) continue;
    LoseProgress(each);
    _replays.erase(InstanceIdOf(each));
  }
  CompleteFreeOffers();
}

void Missions::LoseProgress(const Json& mission) {
  // Without an entry WithProgress returns the record as it was loaded, so erasing resets the
  // count.
  for (const Json& each : mission["objectives"].Items()) _progress.erase(InstanceIdOf(each));
}

// A free offer is complete as soon as its turn comes, and waits for the player to claim it.
void Missions::CompleteFreeOffers() {
  for (const Json& mission : _missions) {
    for (const Json& each : mission["objectives"].Items()) {
      // Goes past what is done, completes free offers one after the other and stops at the first
      // open one that is not free. With free, paid, free, free the first is granted at the start,
      // and the last two once the paid one is complete.
      if (WithProgress(each)["status"] == "completed") continue;
      if (each["type"] != "auto_complete") break;
      // Setting the goal as progress marks the offer complete, so that a later call does not grant
      // its rewards twice.
      _progress[InstanceIdOf(each)] = each["targets"][0]["target_value"].As<std::int64_t>();
      // A player without coins may not know of the offer. If this waited for him already, the client would not help
      // him.
      const JsonObject later{{"collection_timestamp", (DateTime::UtcNow() + TimeSpan::FromDays(365)).ToIso()}};
      for (const Json& reward : each["rewards"].Items()) {
        _backend.Get<Rewards>().Grant("rolling_offer_objective", InstanceIdOf(each), reward, later);
      }
    }
  }
}

// Also those for the number of completed objectives.
void Missions::GrantRewards(const Json& mission, const Json& objective) {
  auto& rewards = _backend.Get<Rewards>();
  const std::string id = InstanceIdOf(objective);
  for (const Json& each : objective["rewards"].Items()) rewards.Grant(SourceOf(mission), id, each);
  const JsonArray& objectives = mission["objectives"].Items();
  // The position in the list stands for the number completed: the third objective gives 2 + 1 = 3
  // and earns the milestones with a count of 3.
  const auto count = std::ranges::find(objectives, id, InstanceIdOf) - objectives.begin() + 1;
  for (const Json& milestone : mission["objective_count_rewards"].Items()) {
    if (milestone["count"].As<int>() != count) continue;
    for (const Json& each : milestone["rewards"].Items()) rewards.Grant("objective_count", id, each);
  }
}

// Returns the reward as the client lists it, without what a boost adds.
Json Missions::Pay(const Json& reward, const std::string& source, const std::string& linkedId) {
  auto& rewards = _backend.Get<Rewards>();
  if (reward["type"] == "zarnel") {
    const auto points = reward["value"].As<std::int64_t>();
    // Only the surplus is added here, as the reward itself goes on below with its plain value. If
    // 100 points were boosted to 150, this would add 50.
    _player.Add("zarnel", _backend.Get<AllocatedItems>().Boosted(points) - points);
  }
  return reward["type"] == "reward_pack" ? rewards.Grant(source, linkedId, reward)
                                         : rewards.Pay(source, linkedId, reward);
}

// The player pays for a new completion window.
ScriptedAnswer Missions::Retry(const Json& mission) {
  const Json& retry = mission["completion_time"]["retry"];
  if (retry["enabled"] != true) return Refusal(network::MeridialError::ValidationFails, "This mission has no retry");
  if (!_player.Spend(retry["cost"]["subtype"].Or(""), retry["cost"]["amount"].As<std::int64_t>())) {
    return Refusal(network::MeridialError::NotEnoughBalanceToPerformOperation, "The balance is too low");
  }
  // Overwrites the old start, which StartWindow would keep. The progress of the objectives stays.
  _windowStarts[InstanceIdOf(mission)] = DateTime::UtcNow();
  return Success(JsonObject{{"missions", CurrentMissions()}, {"user", _player.ToJson()}});
}

ScriptedAnswer Missions::Replay(const Json& mission) {
  if (mission["replayable"]["enabled"] != true) {
    return Refusal(network::MeridialError::ValidationFails, "This mission has no replay");
  }
  // Without a limit a mission restarts whether or not it is complete, and no replay is counted.
  const bool isLimited = !mission["replayable"]["limit"].IsNull();
  // A repeated request must not give the free offers again.
  if (isLimited && !IsComplete(mission)) return Success(JsonObject{{"missions", CurrentMissions()}});
  LoseProgress(mission);
  if (isLimited) ++_replays[InstanceIdOf(mission)];
  // With the progress gone, free offers at the head of the list have their turn again.
  CompleteFreeOffers();
  return Success(JsonObject{{"missions", CurrentMissions()}});
}

// Null if there is no such mission.
Json Missions::Find(const Request& request) const {
  // Searches the list that the client gets, so ids of the next day are found too and the result
  // carries the current state.
  const JsonArray missions = CurrentMissions();
  const auto found = std::ranges::find(missions, request.Text("mission_instance_id"), InstanceIdOf);
  return found == missions.end() ? Json() : *found;
}

// Also those of the next day if it begins before the client fetches the missions again.
JsonArray Missions::CurrentMissions() const {
  const DateTime now = DateTime::UtcNow();
  const int today = (now - _firstDay).Days();
  // At 23:40 hours after _firstDay today is 0, while 30 minutes more make 24:10 and lastDay 1, so
  // the daily missions are listed for both days. At 23:20 only day 0 is listed.
  const int lastDay = (now + TimeSpan::FromMinutes(kMissionsTimeFrameMinutes) - _firstDay).Days();
  JsonArray missions;
  for (const Json& each : _missions) {
    if (!IsDaily(each)) {
      missions.push_back(WithState(each, 0));
      continue;
    }
    for (int day = today; day <= lastDay; ++day) missions.push_back(WithState(OnDay(day, each), day));
  }
  return missions;
}

Json Missions::WithState(const Json& mission, int day) const {
  const std::string id = InstanceIdOf(mission);
  JsonObject members = WithWindow(mission).Members();
  members["start_time"] = (_firstDay + TimeSpan::FromDays(day)).ToIso();
  members["end_time"] = EndOf(mission, day).ToIso();
  // 24 - 23 = 1 hour after _firstDay is the moment at which this feature was created, whatever the
  // day.
  members["reminder_timestamp_before_mission_end"] = (_firstDay + TimeSpan::FromHours(24 - kHoursLeft)).ToIso();
  JsonArray objectives;
  for (const Json& each : mission["objectives"].Items()) objectives.push_back(WithProgress(each));
  members["objectives"] = std::move(objectives);
  if (const auto replays = _replays.find(id); replays != _replays.end()) {
    // Only the number of used replays is replaced. The limit and the rest stay as in the record.
    members["replayable"] = Merged(mission["replayable"], JsonObject{{"current", replays->second}});
  }
  return members;
}

DateTime Missions::EndOf(const Json& mission, int day) const {
  // The order matters: an end that was set wins over the season, and the season over the count of
  // days.
  if (const auto end = _ends.find(InstanceIdOf(mission)); end != _ends.end()) return end->second;
  if (IsSeasonalChallenge(mission)) return _backend.Get<Seasons>().End();
  // Day 0 ends 1 day after _firstDay and day 1 ends 2 days after it. Missions whose rewards wait
  // get 30 days.
  return _firstDay + TimeSpan::FromDays(LetsRewardsWait(mission) ? kDaysOfLongMissions : day + 1);
}

bool Missions::IsComplete(const Json& mission) const {
  // Computes each status from _progress, so a mission copied before a change still gives the
  // current answer.
  return std::ranges::all_of(mission["objectives"].Items(),
                             [this](const Json& each) { return WithProgress(each)["status"] == "completed"; });
}

Json Missions::WithProgress(const Json& objective) const {
  const auto progress = _progress.find(InstanceIdOf(objective));
  // No entry means that nothing was counted, and the record keeps the status it was loaded with.
  if (progress == _progress.end()) return objective;
  const Json& target = objective["targets"][0];
  const auto goal = target["target_value"].As<std::int64_t>();
  JsonObject members = WithWindow(objective).Members();
  // With a goal of 10, a sum of 12 gives completed and a shown value of 10, and a sum of 9 gives
  // in_progress.
  members["status"] = progress->second < goal ? "in_progress" : "completed";
  members["targets"] = JsonArray{Merged(target, JsonObject{{"value", std::min(progress->second, goal)}})};
  return members;
}

// A time limit starts with the first progress.
void Missions::StartWindow(const Json& record) {
  // emplace keeps a start that is already there, so later progress cannot prolong the limit.
  if (record["completion_time"]["enabled"] == true) _windowStarts.emplace(InstanceIdOf(record), DateTime::UtcNow());
}

// Who was too slow for an objective can try again.
void Missions::RestartExpiredObjectives() {
  for (const Json& mission : CurrentMissions()) {
    for (const Json& each : mission["objectives"].Items()) {
      const Json current = WithProgress(each);
      // What was completed in time stays completed, even when its window is over.
      if (!HasExpired(current) || current["status"] == "completed") continue;
      _progress.erase(InstanceIdOf(each));
      // Both entries go together: a start that stayed would make the next try expire at once. The
      // window of the mission itself is left alone and needs Retry.
      _windowStarts.erase(InstanceIdOf(each));
    }
  }
}

Json Missions::WithWindow(const Json& record) const {
  const auto start = _windowStarts.find(InstanceIdOf(record));
  if (start == _windowStarts.end()) return record;
  const Json& window = record["completion_time"];
  // The duration is in seconds: a start at 12:00:00 and a duration of 3600 give an end_ts of
  // 13:00:00.
  const DateTime end = start->second + TimeSpan::FromSeconds(window["duration"].As<int>());
  JsonObject members = record.Members();
  members["completion_time"] = Merged(window, JsonObject{{"start_ts", start->second.ToIso()}, {"end_ts", end.ToIso()}});
  return members;
}

}  // namespace qs::sandbox
