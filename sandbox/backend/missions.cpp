#include "sandbox/backend/missions.h"

#include <algorithm>

#include "client/core/network/meridial_error.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

constexpr int kMissionsTimeFrameMinutes = 30;

std::string InstanceIdOf(const Json& record) { return record["instance_id"].Or(""); }

bool IsForGame(const Json& mission, int gameId) {
  return mission["game_assignment"] == "all" ||
         std::ranges::count(mission["game_ids"].Items(), Json(std::to_string(gameId))) > 0;
}

// Null if the mission is complete.
Json CurrentObjectiveOf(const Json& mission) {
  for (const Json& each : mission["objectives"].Items()) {
    if (each["status"] != "completed") return each;
  }
  return nullptr;
}

const FeatureOf<Missions> kMissions;

}  // namespace

Missions::Missions(Backend& backend) : Feature(backend) {
  backend.Route("POST /missions",
                [this](const Request&) { return Success(JsonObject{{"missions", CurrentMissions()}}); });
  backend.Route("POST /missions/retry", [this](const Request& request) { return Retry(Find(request)); });
  backend.Route("POST /missions/replay_mission", [this](const Request& request) { return Replay(Find(request)); });
  backend.AddTo("/init", [](const Request&) {
    const JsonObject settings{{"get_missions_timeframe", kMissionsTimeFrameMinutes}};
    return JsonObject{{"settings", JsonObject{{"missions", settings}}}};
  });
  backend.OnAnnounced("missions_progress", [this](const Json& event) {
    for (const Json& each : event["objectives"].Items()) {
      _progress[InstanceIdOf(each)] = each["targets"][0]["value"].Or<std::int64_t>(0);
    }
  });
}

void Missions::Advance(const std::string& objectiveType, std::int64_t amount, int gameId) {
  JsonArray advanced;
  JsonArray rewarded;
  for (const Json& mission : CurrentMissions()) {
    const Json objective = CurrentObjectiveOf(mission);
    if (objective["type"] != objectiveType || !IsForGame(mission, gameId)) continue;
    _progress[InstanceIdOf(objective)] += amount;
    advanced.push_back(WithProgress(objective));
    if (advanced.back()["status"] != "completed") continue;
    const char* source = mission["display_type"] == "mission_chase" ? "mission_chase_objective" : "objective";
    for (const Json& reward : objective["rewards"].Items()) {
      rewarded.push_back(_backend.Get<Rewards>().Grant(source, InstanceIdOf(objective), reward));
    }
  }
  if (advanced.empty()) return;
  _backend.Publish(JsonObject{{"event", "missions_progress"},
                              {"objectives", advanced},
                              {"rewards", JsonObject{{"rewarded", rewarded}}},
                              {"user", _player.ToJson()}});
}

// The player pays for a new completion window.
ScriptedAnswer Missions::Retry(const Json& mission) {
  const Json& retry = mission["completion_time"]["retry"];
  if (retry["enabled"] != true) return Refusal(network::MeridialError::ValidationFails, "This mission has no retry");
  if (!_player.Spend(retry["cost"]["subtype"].Or(""), retry["cost"]["amount"].As<std::int64_t>())) {
    return Refusal(network::MeridialError::NotEnoughBalanceToPerformOperation, "The balance is too low");
  }
  _retryTimes[InstanceIdOf(mission)] = DateTime::UtcNow();
  return Success(JsonObject{{"missions", CurrentMissions()}, {"user", _player.ToJson()}});
}

ScriptedAnswer Missions::Replay(const Json& mission) {
  if (mission["replayable"]["enabled"] != true) {
    return Refusal(network::MeridialError::ValidationFails, "This mission has no replay");
  }
  for (const Json& each : mission["objectives"].Items()) _progress.erase(InstanceIdOf(each));
  return Success(JsonObject{{"missions", CurrentMissions()}});
}

// Null if there is no such mission.
Json Missions::Find(const Request& request) const {
  const auto found = std::ranges::find(_missions, request.Text("mission_instance_id"), InstanceIdOf);
  return found == _missions.end() ? Json() : *found;
}

JsonArray Missions::CurrentMissions() const {
  JsonArray missions;
  for (const Json& each : _missions) {
    JsonObject mission = each.Members();
    mission["start_time"] = (_startTime - TimeSpan::FromHours(1)).ToIso();
    mission["end_time"] = (_startTime + TimeSpan::FromHours(23)).ToIso();
    if (const Json& window = each["completion_time"]; window["enabled"] == true) {
      const auto retry = _retryTimes.find(InstanceIdOf(each));
      const DateTime start = retry == _retryTimes.end() ? _startTime : retry->second;
      const DateTime end = start + TimeSpan::FromSeconds(window["duration"].As<int>());
      mission["completion_time"] = Merged(window, JsonObject{{"start_ts", start.ToIso()}, {"end_ts", end.ToIso()}});
    }
    JsonArray objectives;
    for (const Json& objective : each["objectives"].Items()) objectives.push_back(WithProgress(objective));
    mission["objectives"] = std::move(objectives);
    missions.push_back(std::move(mission));
  }
  return missions;
}

Json Missions::WithProgress(const Json& objective) const {
  const auto progress = _progress.find(InstanceIdOf(objective));
  if (progress == _progress.end()) return objective;
  const Json& target = objective["targets"][0];
  const auto goal = target["target_value"].As<std::int64_t>();
  JsonObject members = objective.Members();
  members["status"] = progress->second < goal ? "in_progress" : "completed";
  members["targets"] = JsonArray{Merged(target, JsonObject{{"value", std::min(progress->second, goal)}})};
  return members;
}

}  // namespace qs::sandbox
