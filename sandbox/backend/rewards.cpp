/*
 * Keeps the uncollected rewards by id and pays them into the player's balances and other features.
 * Entries come from a file, from announced events and from Grant, and all pass through Add, which
 * settles their ids. They leave through Collect, which pays them, or through Take, which does not.
 * Boxes that have become worthless are replaced when entries are read or collected, not when they
 * are stored.
 */
#include "sandbox/backend/rewards.h"

#include "base/seq.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/collectables.h"

namespace qs::sandbox {

const FeatureOf<Rewards> kRewards;

namespace {

// Laid over a box's own members, so its type and value become those of a coin reward.
const JsonObject kInsteadOfABox{{"type", "coins"}, {"value", Collectables::kCoinsForABox}};

}  // namespace

Rewards::Rewards(Backend& backend) : Feature(backend) {
  for (const Json& each : backend.File("answers/rewards/uncollected.json")["uncollected_rewards"].Items()) Add(each);

  backend.Route("POST /rewards/uncollected",
                [this](const Request&) { return Success(JsonObject{{"uncollected_rewards", Uncollected()}}); });
  backend.Route("POST /rewards/collect", [this](const Request& request) { return Collect(request); });
  backend.Route("GET /rewards/reward_pack/droprates", [this](const Request& request) { return Odds(request); });
  backend.AddTo("/init", [](const Request&) {
    return JsonObject{{"settings", JsonObject{{"rewards", JsonObject{{"max_reward_packs_per_collect", 50}}}}}};
  });

  backend.OnAnnounced("rewards_unlocked", [this](const Json& event) {
    // These are whole entries, which may bring their own ids, unlike the bare rewards that
    // GrantOrbs wraps.
    for (const Json& each : event["rewarded"].Items()) Add(each);
  });
  backend.OnAnnounced("event_action_triggered",
                      [this](const Json& event) { GrantOrbs(event["source"].Or("unknown"), event["rewards"]); });
  backend.OnAnnounced("spin_boosted",
                      [this](const Json& event) { GrantOrbs("charms_spin_boost", event["additional_rewards"]); });
}

// Of the rewards of a spin, only the orbs wait to be collected.
void Rewards::GrantOrbs(const std::string& source, const Json& rewards) {
  for (const Json& each : rewards.Items()) {
    if (each["type"] == "reward_pack") Grant(source, "", each);
  }
}

Json Rewards::Grant(const std::string& source, const std::string& linkedId, const Json& reward,
                    const JsonObject& members) {
  // Further members are merged last, on top of these.
  const JsonObject entry{{"source", source}, {"linked_id", linkedId}, {"item", reward}, {"collected", false}};
  return Add(Merged(entry, members));
}

Json Rewards::Pay(const std::string& source, const std::string& linkedId, const Json& reward) {
  Pay(reward);
  // The entry is never stored, but it takes its id from the same counter, so it cannot share one
  // with a later numbered entry.
  return JsonObject{{"source", source},
                    {"linked_id", linkedId},
                    {"item", reward},
                    {"collected", true},
                    {"uncollected_reward_id", ++_lastId}};
}

// An entry without an id gets the next one.
Json Rewards::Add(const Json& entry) {
  // The argument is evaluated even if the entry has an id, so the counter moves on either way and
  // the numbering can have gaps.
  const auto id = entry["uncollected_reward_id"].Or(++_lastId);
  // An entry with a known id replaces the earlier one.
  return _uncollected[id] = Merged(entry, JsonObject{{"uncollected_reward_id", id}});
}

JsonArray Rewards::Uncollected() const {
  JsonArray entries;
  // The stored entry keeps its box, so the answer follows the state of the collection at the time
  // of asking.
  for (const auto& each : _uncollected) entries.push_back(WithoutWorthlessBoxes(each.second, kInsteadOfABox));
  return entries;
}

Json Rewards::WithoutWorthlessBoxes(const Json& rewards, const JsonObject& instead) const {
  // Tested at every level of the recursion below, which goes through arrays and objects of any
  // depth. A box inside the rewards of an orb is thus found as well, while plain values come back
  // unchanged.
  if (!_backend.Get<Collectables>().AreBoxesWorthless()) return rewards;
  if (rewards["type"] == "collectables_box") return Merged(rewards, instead);
  if (rewards.IsArray()) {
    JsonArray items;
    for (const Json& each : rewards.Items()) items.push_back(WithoutWorthlessBoxes(each, instead));
    return items;
  }
  if (!rewards.IsObject()) return rewards;
  JsonObject members;
  for (const auto& [name, each] : rewards.Members()) members[name] = WithoutWorthlessBoxes(each, instead);
  return members;
}

JsonArray Rewards::Take(const std::string& source) {
  JsonArray taken;
  // The entries are returned as stored, with their boxes, and nothing is paid for them.
  std::erase_if(_uncollected, [&](const auto& each) {
    if (each.second["source"] != source) return false;
    taken.push_back(each.second);
    return true;
  });
  return taken;
}

// A repeated collect succeeds too, because the client may retry, but it pays nothing.
ScriptedAnswer Rewards::Collect(const Request& request) {
  JsonArray collected;
  for (const std::string& id : request.List("uncollected_reward_ids[]")) {
    // Extracting removes the entry before it is paid, so the same id finds nothing the next time,
    // even within one request. An id that does not start with a number makes stoll throw.
    const auto entry = _uncollected.extract(std::stoll(id));
    if (entry.empty()) continue;
    // The swap covers the whole entry, so boxes within an orb are coins before Pay sees them.
    Pay(WithoutWorthlessBoxes(entry.mapped(), kInsteadOfABox)["item"]);
    collected.push_back(JsonObject{{"id", entry.key()}});
  }
  return Success(JsonObject{{"collected_rewards", std::move(collected)}, {"user", _player.ToJson()}});
}

ScriptedAnswer Rewards::Odds(const Request& request) const {
  const auto ids = request.List("reward_pack_ids[]");
  JsonArray packs;
  for (const Json& each : _backend.File("answers/rewards/reward_pack/droprates.json")["reward_packs"].Items()) {
    // Only the packs asked for are listed, so a request without ids gets an empty list.
    if (IndexOf(ids, each["reward_pack_id"].ToString()) >= 0) packs.push_back(OddsOf(each));
  }
  return Success(JsonObject{{"reward_packs", std::move(packs)}});
}

// Once the player has no use for boxes, coins take their chances.
Json Rewards::OddsOf(const Json& orb) const {
  if (!_backend.Get<Collectables>().AreBoxesWorthless()) return orb;
  double coins = 0;
  JsonArray others;
  for (const Json& each : orb["value"]["droprates"].Items()) {
    if (each["type"] == "coins" || each["type"] == "collectables_box") {
      // With chances of 20 for coins, 30 for a box and 50 for gems, coins end up at 50 and gems
      // stay at 50. Only the first chance of each entry is added.
      coins += each["chances"][0].As<double>();
    } else {
      others.push_back(each);
    }
  }
  // The joint entry for coins goes to the front, and is left out if neither coins nor boxes had a
  // chance.
  if (coins > 0) others.insert(others.begin(), JsonObject{{"type", "coins"}, {"chances", JsonArray{coins}}});
  JsonObject value = orb["value"].Members();
  value["droprates"] = std::move(others);
  return JsonObject{{"reward_pack_id", orb["reward_pack_id"]}, {"value", std::move(value)}};
}

// Dispatches on the type; an unknown one pays nothing. It pays a box as a box, so a caller that
// wants worthless ones swapped must do that first, as Collect does.
void Rewards::Pay(const Json& reward) {
  const std::string type = reward["type"].Or("");
  const Json& value = reward["value"];
  if (type == "gems") GemsPaid += value.Or<std::int64_t>(0);
  if (type == "coins" || type == "gems" || type == "zarnel") _player.Add(type, value.Or<std::int64_t>(0));
  if (type == "currency") _player.Add(value["type"].Or(""), value["value"].Or<std::int64_t>(0));
  if (type == "allocated_item") _backend.Get<AllocatedItems>().Add(value);
  if (type == "collectables_box") _backend.Get<Collectables>().AddBox(value);
  if (type == "extra_zarnel_bonus") _backend.Get<Bonuses>().AddToStack("zarnel_bonus");
  if (type == "reward_pack") {
    // An orb pays its contents by recursion, so gems inside it also count in GemsPaid.
    for (const Json& each : value["rewards"].Items()) Pay(each);
  }
}

}  // namespace qs::sandbox
