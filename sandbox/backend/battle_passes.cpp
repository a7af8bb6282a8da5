/*
 * Keeps the battle passes as JSON records and moves one forward when its currency comes in.
 * Advance works out the new total and level, grants the rewards of the levels just crossed and
 * builds a change record. Follow writes that record into _passes, and the same record is published
 * as a battle_passes_progress event. An announced event of that name goes through Follow alone, so
 * it updates the records without granting anything.
 */
#include "sandbox/backend/battle_passes.h"

#include <algorithm>
#include <utility>

#include "sandbox/backend/rewards.h"

namespace qs::sandbox {

const FeatureOf<BattlePasses> kBattlePasses;

BattlePasses::BattlePasses(Backend& backend)
    : Feature(backend), _passes(backend.File("data/battle_passes.json")["battle_passes"].Items()) {
  backend.Route("POST /battle_passes/status",
                [this](const Request&) { return Success(JsonObject{{"battle_passes", _passes}}); });
  backend.OnAnnounced("battle_passes_progress", [this](const Json& event) {
    for (const Json& each : event["battle_passes"].Items()) Follow(each);
  });
}

void BattlePasses::Advance(const std::string& currency, int amount) {
  const auto pass =
      std::ranges::find_if(_passes, [&](const Json& each) { return each["source"]["data"]["type"] == currency; });
  if (pass == _passes.end()) throw KeyNotFoundException("No battle pass takes " + currency);
  const Json before = *pass;
  const int total = before["current_amount"].As<int>() + amount;
  const int oldLevel = before["current_level"].As<int>();
  int level = oldLevel;
  // The highest level whose step_amount the total covers wins, whatever order the levels are in,
  // and starting from oldLevel keeps the level from dropping. With steps of 10 and 30 for levels 1
  // and 2, a total of 35 gives level 2 at once.
  for (const Json& each : before["levels"].Items()) {
    if (each["step_amount"].As<int>() <= total) level = std::max(level, each["level"].As<int>());
  }
  JsonArray tiers;  // unlocked only by the change that reaches a level
  for (const Json& tier : before["tiers"].Items()) {
    for (const Json& reached : tier["level_rewards"].Items()) {
      const int rewardLevel = reached["level"].As<int>();
      // Going from level 1 to 3 grants levels 2 and 3, and not level 1 a second time.
      if (rewardLevel <= oldLevel || rewardLevel > level) continue;
      for (const Json& reward : reached["rewards"].Items()) {
        _backend.Get<Rewards>().Grant("battle_pass", before["id"].ToString(), reward);
      }
    }
    tiers.push_back(JsonObject{{"id", tier["id"]},
                               {"display_name", tier["display_name"]},
                               {"previous_status", tier["status"]},
                               {"status", level > oldLevel ? "unlocked" : "locked"}});
  }
  const JsonObject change{{"id", before["id"]},
                          {"source", before["source"]},
                          {"current_amount", total},
                          {"current_level", level},
                          {"previous_amount", before["current_amount"]},
                          {"previous_level", oldLevel},
                          {"tiers", std::move(tiers)}};
  Follow(change);
  _backend.Publish(JsonObject{{"event", "battle_passes_progress"}, {"battle_passes", JsonArray{change}}});
}

// The pointer leads into records, so it holds only until that array changes its size.
Json* BattlePasses::Find(JsonArray& records, const Json& id) {
  const auto found = std::ranges::find_if(records, [&](const Json& each) { return each["id"] == id; });
  return found == records.end() ? nullptr : &*found;
}

// Copies the amount, the level and the status of each matching tier. A pass or tier whose id is
// not held here is skipped.
void BattlePasses::Follow(const Json& change) {
  Json* pass = Find(_passes, change["id"]);
  if (!pass) return;
  JsonObject members = pass->Members();
  members["current_amount"] = change["current_amount"];
  members["current_level"] = change["current_level"];
  JsonArray tiers = members["tiers"].Items();
  for (const Json& each : change["tiers"].Items()) {
    if (Json* tier = Find(tiers, each["id"])) {
      JsonObject changed = tier->Members();
      changed["status"] = each["status"];
      *tier = std::move(changed);
    }
  }
  members["tiers"] = std::move(tiers);
  *pass = std::move(members);
}

}  // namespace qs::sandbox
