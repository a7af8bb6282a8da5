/*
 * Runs a tower that the player climbs floor by floor, gathering rewards that are paid when the run
 * ends. Unlock starts at floor 1, SelectDoor climbs or fails, Retry reopens a failed floor, and
 * Collect pays what was gathered. GiveUp is the shared way back to floor 0, which stands for no
 * run. Step watches the clock for the daily reset of the runs and for the end of the tower.
 */
#include "sandbox/backend/jackpot_tower.h"

#include "client/core/network/meridial_error.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

using network::MeridialError;

constexpr int kNoTower = 17000;
constexpr const char* kSource = "jackpot_tower";

const FeatureOf<JackpotTower> kJackpotTower;

}  // namespace

JackpotTower::JackpotTower(Backend& backend) : Feature(backend) {
  constexpr double kDay = 24 * 60 * 60;
  EndIn(5 * kDay);
  ResetRunsIn(kDay);
  // Wraps the actions that change a run, so that they are refused once the tower is over. The
  // status route below does without it and answers even then.
  const auto route = [&](const char* path, auto answer) {
    backend.Route(
        path, [this, answer](const Request&) { return IsOver() ? Refusal(kNoTower, "The tower is gone") : answer(); });
  };
  backend.Route("GET /reward_tower", [this](const Request&) { return Success(Status()); });
  route("POST /reward_tower/unlock", [this] { return Unlock(); });
  route("POST /reward_tower/select_door", [this] { return SelectDoor(); });
  route("POST /reward_tower/retry", [this] { return Retry(); });
  route("POST /reward_tower/collect", [this] { return Collect(); });
  route("POST /reward_tower/give_up", [this] {
    GiveUp();
    return Success(JsonObject{{"user_info", Run()}});
  });
}

void JackpotTower::Enter(int floor, Floor state) {
  const JsonArray& rewards = _data["rewards"].Items();
  // Floors count from 1, and so must the argument. Enter(4) gathers the rewards of floors 1 to 3,
  // and with a completed floor 4 its own as well.
  _gathered.assign(rewards.begin(), rewards.begin() + floor - (state == Floor::Completed ? 0 : 1));
  // Counts the run as the free one, so that the next Unlock in this period costs diamonds.
  _runs = std::max(_runs, 1);
  _floor = floor;
  _state = state;
}

void JackpotTower::Step(float) {
  if (DateTime::UtcNow() >= _reset) {
    _runs = 0;
    // Moves on from the old reset time, not from now, so the time of day stays the same. After a
    // gap of several days, each step catches up by one day.
    _reset = _reset + TimeSpan::FromDays(1);
  }
  // GiveUp below sets the floor to 0, so the rewards of a run are handed over once. A failed run
  // loses them.
  if (!IsOver() || _floor == 0) return;
  if (_state != Floor::Fail) {
    for (const Json& each : _gathered) _backend.Get<Rewards>().Grant(kSource, "", each);
  }
  GiveUp();
}

Json JackpotTower::Status() const {
  // The shown period is seven days long, so a new tower with five days left seems to have begun
  // two days ago.
  const JsonObject now{{"start_timestamp", (_end - TimeSpan::FromDays(7)).ToIso()},
                       {"end_timestamp", _end.ToIso()},
                       {"replay_limit", JsonObject{{"reset_timestamp", _reset.ToIso()}}},
                       {"retry_cost", RetryCost()}};
  return JsonObject{{"tower_set_info", Merged(_data["tower_set_info"], now)},
                    {"tower_info", _data["tower_info"]},
                    {"user_info", Run()}};
}

Json JackpotTower::Run() const {
  // Must keep the order of Floor, whose value is the index.
  static constexpr const char* kStates[] = {"ready", "fail", "completed"};
  return JsonObject{{"replay_count", _runs},
                    {"floor", _floor},
                    {"floor_status", kStates[static_cast<int>(_state)]},
                    {"floor_retry", _retries},
                    {"burnable_rewards", _gathered}};
}

Json JackpotTower::RetryCost() const {
  const Json& first = _data["tower_set_info"]["retry_cost"];
  // With a first price of 50, the retries of one floor cost 50, 100, 150 and so on. SelectDoor
  // sets _retries back to 0 when a floor is won.
  return Merged(first, JsonObject{{"amount", first["amount"].As<std::int64_t>() * (_retries + 1)}});
}

void JackpotTower::GiveUp() {
  _gathered.clear();
  _floor = _retries = 0;
  _state = Floor::Ready;
}

// The answer has no player record, so the new balance follows as a push event.
ScriptedAnswer JackpotTower::Unlock() {
  const Json& set = _data["tower_set_info"];
  if (_floor != 0 || _runs >= set["replay_limit"]["limit"].As<int>()) {
    return Refusal(MeridialError::InvalidArguments, "The player cannot start a run now");
  }
  // In the first run of a period _runs is 0, so Spend is not reached and the run is free. The
  // limit above counts that run too.
  if (_runs > 0 && !Spend(set["cost"])) {
    return Refusal(MeridialError::NotEnoughBalanceToPerformOperation, "The player cannot pay for this");
  }
  if (_runs++ > 0) _backend.Publish(JsonObject{{"event", "missions_progress"}, {"user", _player.ToJson()}});
  _floor = 1;
  return Success(Status());
}

JackpotTower::Door JackpotTower::NextDoor() {
  static constexpr Door kUsual[] = {Door::Reward, Door::Key, Door::Reward, Door::Wrong, Door::Key};
  // Hidden doors go first and leave _picks alone. The usual order runs on across retries and new
  // runs: picks 1 to 3 win, pick 4 fails and pick 5 wins again.
  if (_doors.empty()) return kUsual[_picks++ % std::size(kUsual)];
  const Door next = _doors.front();
  _doors.pop_front();
  return next;
}

ScriptedAnswer JackpotTower::SelectDoor() {
  if (_floor == 0 || _state != Floor::Ready) {
    return Refusal(MeridialError::InvalidArguments, "There is no door to open");
  }
  const Json& reward = _data["rewards"][_floor - 1];
  const Door door = NextDoor();
  JsonArray found, keys;
  if (door == Door::Wrong) {
    // The floor and the gathered rewards stay, so that a retry can go on from here.
    _state = Floor::Fail;
  } else {
    found.push_back(reward);
    _gathered.push_back(reward);
    _retries = 0;
    // On the last floor the number stays and the state changes instead, after which no further
    // door opens.
    _floor == std::ssize(_data["tower_info"]["floors"].Items()) ? void(_state = Floor::Completed) : void(++_floor);
  }
  if (door == Door::Key) {
    const std::string currency = _data["tower_info"]["collectable_currency"].As<std::string>();
    keys.push_back(JsonObject{{"type", "currency"}, {"value", JsonObject{{"type", currency}, {"value", 1}}}});
    // The key is paid at once, unlike the reward, so the player keeps it even if he loses the run.
    _player.Add(currency, 1);
  }
  return Success(JsonObject{{"selected_door_burnable", std::move(found)},
                            {"selected_door_additional", std::move(keys)},
                            {"non_selected_doors", JsonArray{_data["rewards"][0], _data["rewards"][1]}},
                            {"user_info", Run()},
                            {"user", _player.ToJson()},
                            {"retry_cost", RetryCost()}});
}

ScriptedAnswer JackpotTower::Retry() {
  if (_state != Floor::Fail) return Refusal(MeridialError::InvalidArguments, "The floor is not lost");
  // Paid before _retries grows, so the price is the one last shown. The answer below then has the
  // next one.
  if (!Spend(RetryCost())) {
    return Refusal(MeridialError::NotEnoughBalanceToPerformOperation, "The player cannot pay for this");
  }
  ++_retries;
  _state = Floor::Ready;
  return Success(JsonObject{{"user_info", Run()}, {"user", _player.ToJson()}, {"retry_cost", RetryCost()}});
}

// A repeated collect succeeds too, because the client may retry, but it pays nothing. Orbs wait until they are opened.
ScriptedAnswer JackpotTower::Collect() {
  if (_state == Floor::Fail) return Refusal(MeridialError::InvalidArguments, "The floor is lost");
  auto& rewards = _backend.Get<Rewards>();
  for (const Json& each : _gathered) {
    each["type"] == "reward_pack" ? rewards.Grant(kSource, "", each) : rewards.Pay(kSource, "", each);
  }
  // The state is Ready again after this, so a repeated collect passes the check above and finds
  // nothing gathered.
  GiveUp();
  return Success(Merged(Status(), JsonObject{{"user", _player.ToJson()}}));
}

}  // namespace qs::sandbox
