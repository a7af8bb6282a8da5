/*
 * Pays out one package over its days. Start pays the one-time rewards, grants the first daily one
 * and sets the two times that drive the rest. Step grants what has fallen due and forgets the
 * package once it has expired and its rewards are collected. The route reports the package until
 * then.
 */
#include "sandbox/backend/drip_packages.h"

#include <algorithm>

#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

const TimeSpan kDay = TimeSpan::FromDays(1);

}  // namespace

const FeatureOf<DripPackages> kDripPackages;

DripPackages::DripPackages(Backend& backend) : Feature(backend) {
  backend.Route("POST /recurring_rewards_updates", [this](const Request&) { return Success(ToJson()); });
}

void DripPackages::Start(const Json& package) {
  _package = package;
  _expiry = DateTime::UtcNow() + TimeSpan::FromDays(package["expiration_period"].Or(1));
  // The expiry is taken from the clock first, so the reward time that matches it falls on or after
  // it and is not granted. A period of 3 days gives three daily rewards: at the start, after one
  // day and after two.
  _nextReward = DateTime::UtcNow() + kDay;
  for (const Json& each : package["recurring_rewards"].Items()) {
    if (each["recurring"].Or(false)) continue;
    const auto amount = each["amount"].As<std::int64_t>();
    _player.Add(each["type"].Or(""), amount);
    if (each["type"] == "coins") _backend.Get<Missions>().Advance({{"coins_bought", amount}});
  }
  GrantDailyReward();
}

void DripPackages::GrantDailyReward() {
  for (const Json& each : _package["recurring_rewards"].Items()) {
    if (!each["recurring"].Or(false)) continue;
    _backend.Get<Rewards>().Grant("drip_package", _package["recurring_reward_id"].ToString(),
                                  JsonObject{{"type", each["type"]}, {"value", each["amount"]}});
  }
}

// The player can collect what he has paid for also after the last day.
void DripPackages::Step(float) {
  if (_package.IsNull()) return;
  const DateTime now = DateTime::UtcNow();
  // The loop catches up if several days have passed since the last step. Adding a day to the due
  // time, not to now, keeps the rewards at the same hour.
  for (; now >= _nextReward && _nextReward < _expiry; _nextReward = _nextReward + kDay) GrantDailyReward();
  if (now < _expiry) return;
  const bool isAllCollected = std::ranges::none_of(_backend.Get<Rewards>().Uncollected(),
                                                   [](const Json& each) { return each["source"] == "drip_package"; });
  // A null package ends later steps early and leaves the reported list empty.
  if (isAllCollected) _package = {};
}

Json DripPackages::ToJson() const {
  JsonArray packages;
  if (!_package.IsNull()) {
    packages.push_back(JsonObject{
        {"recurring_reward_id", _package["recurring_reward_id"]},
        {"expiry_date", _expiry.ToIso()},
        {"recurring_rewards", _package["recurring_rewards"]},
        {"seconds_to_next_reward", static_cast<std::int64_t>((_nextReward - DateTime::UtcNow()).TotalSeconds())}});
  }
  return Merged(_backend.File("answers/recurring_rewards_updates.json"),
                JsonObject{{"drip_packages", std::move(packages)}});
}

}  // namespace qs::sandbox
