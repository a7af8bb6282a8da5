/*
 * Runs the end of a week of strikes as a mission with objectives. Each completed objective grants
 * its rewards, and enough of them grant the day's rewards and raise the level. The level at the
 * end of the week decides the final rewards, which EndInTime() grants once, called from either
 * Step() or Status().
 */
#include "sandbox/backend/strikes.h"

#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

constexpr long kSecondsLeft = 23 * 60 * 60;
constexpr int kDaysInWeek = 7;

const FeatureOf<Strikes> kStrikes;

}  // namespace

Strikes::Strikes(Backend& backend) : Feature(backend) {
  backend.Get<Missions>().Add(_data["mission"]);
  // The mission is added first, because EndIn() refers to it by its id.
  EndIn(static_cast<double>(backend.GetOptions().StrikesSeconds.value_or(kSecondsLeft)));
  backend.Route("GET /zarnel_strike/status", [this](const Request&) { return Status(); });
}

void Strikes::EndIn(double seconds) {
  _end = DateTime::UtcNow() + TimeSpan::FromSeconds(seconds);
  _backend.Get<Missions>().EndAt(_data["mission"]["instance_id"].As<std::string>(), _end);
}

void Strikes::Complete(const Json& objective) {
  auto& rewards = _backend.Get<Rewards>();
  for (const Json& each : objective["rewards"].Items()) {
    rewards.Grant("zarnel_strike_objective", objective["instance_id"].As<std::string>(), each);
  }
  const Json& day = _data["mission"]["objective_count_rewards"][0];
  // Tests for the exact count, so the day's rewards and the level come once: with a count of 3,
  // the third objective brings them and a fourth doesn't.
  if (++_completedObjectives != day["count"].As<int>()) return;
  ++_level;
  for (const Json& each : day["rewards"].Items()) {
    rewards.Grant("zarnel_strike_objective_count", _data["mission"]["instance_id"].As<std::string>(), each);
  }
}

ScriptedAnswer Strikes::Status() {
  // Checked here as well, so that the answer is right even if no step has run since the end.
  EndInTime();
  const Json week = Merged(_data["week"], JsonObject{{"current_level", _level},
                                                     {"start_time", (_end - TimeSpan::FromDays(kDaysInWeek)).ToIso()},
                                                     {"end_time", _end.ToIso()}});
  return Success(JsonObject{{"zarnel_strikes", JsonArray{week}},
                            {"async_process_started", _isOver},
                            {"previous_zs_ids", _isOver ? JsonArray{week["id"]} : JsonArray{}}});
}

void Strikes::EndInTime() {
  if (_isOver || DateTime::UtcNow() < _end) return;
  // Set before the rewards are granted and not reset, so moving the end with EndIn() afterwards
  // doesn't grant them again.
  _isOver = true;
  // Levels count from 1 and the array from 0, so level 1 reads entry 0.
  for (const Json& each : _data["week"]["level_rewards"][_level - 1]["rewards"].Items()) {
    _backend.Get<Rewards>().Grant("zarnel_strike_reward", _data["week"]["id"].ToString(), each);
  }
}

}  // namespace qs::sandbox
