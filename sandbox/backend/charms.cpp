/*
 * Runs the charms, one of which at a time sits in the socket and is charged by the rounds played.
 * CountRound adds to the charge, and at full charge Activate spends a use and sets BoostEnd and
 * RestEnd, which the other methods compare with the clock. While the boost runs, CountRound,
 * BoostWin, BoostOrbs and BoostMission pay extras. Boost messages gather in _boosted and the
 * progress event waits for _progressDue, until Step publishes them. TradeActions, Grant and
 * Upgrade turn balances into uses, fragments and levels.
 */
#include "sandbox/backend/charms.h"

#include <algorithm>
#include <utility>

#include "base/format.h"
#include "client/core/network/meridial_error.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

constexpr int kUsesOfALevel = 3;
// Upgrade stops adding uses here, and HasAllUses reports a charm that has reached it. Give sets
// its number without this limit.
constexpr int kMostUses = 10;
constexpr int kFragmentsForAUse = 5;
// Summon actions count up from here, one for each price. The twentieth would get 620, where the
// ids based on kFirstUse begin.
constexpr int kFirstSummon = 601;
constexpr int kFirstUse = 620;
constexpr int kRestSeconds = 60;
// A pack brings everything at once, so that the charm can charge again when the client has shown it.
constexpr float kPackSeconds = 1.5f;
// The client hears of the charge and of boosts after the answer to the round.
constexpr float kProgressDelay = 0.2f;

// This is also the currency under which the player's balance holds the fragments, as Upgrade reads
// it.
std::string FragmentOf(const Json& assetId) { return assetId.As<std::string>() + "_fragment"; }

Json SourceOf(const Json& charm) {
  return JsonObject{{"type", "currency"}, {"data", JsonObject{{"type", FragmentOf(charm["asset_id"])}}}};
}

// Gives zero for a time that has passed, never a negative span, so a result above TimeSpan() means
// that the time is still running.
TimeSpan Left(DateTime end) { return std::max(end - DateTime::UtcNow(), TimeSpan()); }

const FeatureOf<Charms> kCharms;

}  // namespace

// _draws holds one counter for each summon, in the order of the data. Grant finds the counter by
// the same position.
Charms::Charms(Backend& backend) : Feature(backend), _draws(_data["summons"].Items().size()) {
  for (const Json& each : _data["charms"].Items()) {
    _charms.push_back({.Data = each,
                       .Level = each["level"].As<int>(),
                       .Fragments = each["fragments"].As<int>(),
                       .Uses = each["uses"].As<int>()});
  }
  backend.AddTo("/init", [](const Request&) {
    return JsonObject{{"settings", JsonObject{{"charms_url", "{host}/api/charms"}}}};
  });
  backend.Route("GET /charms", [this](const Request&) {
    JsonArray charms;
    for (const Charm& each : _charms) charms.push_back(ToJson(each));
    JsonObject answer{
        {"charms", std::move(charms)}, {"rarities", _data["rarities"]}, {"categories", _data["categories"]}};
    if (const Charm* charm = Find(_socket)) answer["socket"] = SocketOf(*charm);
    return Success(answer);
  });
  backend.Route("POST /charms/socket", [this](const Request& request) {
    const Charm* charm = Find(request.Number("charm_id"));
    // Checked before the socket is touched, so that a refusal leaves the current charm in place.
    if (!charm || charm->Uses == 0) {
      return Refusal(network::MeridialError::ChangesCantBeApplied, "The charm has no uses");
    }
    // Putting in the charm that is already there must not empty the socket, since that would take
    // away the item it has granted.
    if (charm != Find(_socket)) EmptySocket();
    _socket = charm->Data["id"].As<int>();
    return Success(JsonObject{{"socket", SocketOf(*charm)}});
  });
  backend.Route("DELETE /charms/socket", [this](const Request& request) {
    // A request for a charm that is not in the socket changes nothing, and still succeeds.
    if (request.Number("charm_id") == _socket) EmptySocket();
    return Success();
  });
  backend.Route("POST /charms/upgrade", [this](const Request&) { return Upgrade(); });
}

void Charms::Step(float seconds) {
  // The list is emptied before anything is published, so boosts that are added meanwhile wait for
  // the next step. The user is merged in here and not when the boost is queued, so the event
  // carries the balance at the time of sending.
  for (const Json& each : std::exchange(_boosted, {})) {
    _backend.Publish(Merged(each, JsonObject{{"user", _player.ToJson()}}));
  }
  // The countdown happens inside the condition, and only if an event is due. A delay of 0.2 with
  // steps of 0.15 ends in the second step.
  if (!_progressDue || (*_progressDue -= seconds) > 0) return;
  _progressDue.reset();
  const Charm* charm = Find(_socket);
  // The socket can have been emptied during the delay, and then there is no progress to tell.
  if (!charm) return;
  // Levels count from 1 and the array from 0, so a charm in the socket needs at least level 1.
  const int length = _data["levels"][charm->Level - 1]["seconds"].As<int>();
  _backend.Publish(Merged(SocketOf(*charm), JsonObject{{"event", "charm_socket_progress"},
                                                       {"boost", BoostOf(*charm, length)},
                                                       {"usage", StatusOf(*charm)["usage"]}}));
  // The first event comes while the pack's short boost still runs. This asks for a second one,
  // which comes after BoostEnd and shows the charm empty and ready to charge.
  if (charm->Data["charging_reward"]["type"] == "reward_pack" && Left(charm->BoostEnd) > TimeSpan()) {
    _progressDue = kPackSeconds;
  }
}

// The item that the charm has granted leaves with it.
void Charms::EmptySocket() {
  Charm* charm = Find(std::exchange(_socket, 0));
  const std::string item = charm ? charm->Data["charging_reward"]["value"]["allocated_item_id"].Or("") : "";
  // A charm without such an item keeps its BoostEnd. Its time runs on outside the socket, and what
  // is left counts again if the charm is put back.
  if (item.empty()) return;
  _backend.Get<AllocatedItems>().Remove(item);
  // RestEnd stays as Activate set it, so taking the charm out does not shorten the rest.
  charm->BoostEnd = {};
}

void Charms::CountRound(int gameId, std::int64_t wager, std::int64_t win, DateTime begun) {
  Charm* charm = Find(_socket);
  if (!charm) return;
  if (IsFreeSpinUsed(*charm)) {
    charm->BoostEnd = DateTime::UtcNow();
    // Activate had counted the rest from the planned end of the boost. With a boost of 300 seconds
    // whose spin is used after 20, the rest now ends 80 seconds after the activation instead of
    // 360.
    charm->RestEnd = charm->BoostEnd + TimeSpan::FromSeconds(kRestSeconds);
    _progressDue = kProgressDelay;
    return;
  }
  // The start of the round decides, so a round that outlasts the boost still gets it. Such a round
  // adds no charge, even if the charm has no boost to pay.
  if (charm->BoostEnd > begun) {
    const Json& boost = charm->Data["boost"];
    // The value is a percentage, and the division drops the remainder: 50 percent of 205 is 102.
    const auto part = [&](std::int64_t amount) { return amount * boost["value"].Or(0) / 100; };
    if (boost["type"] == "win_multiplier") Pay("win_multiplier", "coins", win, part(win), part(win));
    if (boost["type"] == "bet_multiplier") Pay("bet_multiplier", "coins", wager, part(wager), part(wager));
    if (boost["type"] == "zero_multiplier" && win == 0) Pay("zero_multiplier", "coins", 0, part(wager), part(wager));
    return;
  }
  const JsonArray& games = charm->Data["games"].Items();  // empty for all games
  const bool isEligible = games.empty() || std::ranges::count(games, Json(gameId)) > 0;
  if (Left(charm->RestEnd) > TimeSpan() || charm->Uses == 0 || !isEligible) return;
  if (wager < charm->Data["wager"].Or<std::int64_t>(0)) return;
  // The loss since the last round comes off before this round is added. Rounds that returned above
  // skip this, but the loss goes by elapsed time, so the next round that counts makes up for it.
  Drain(*charm);
  // Activate sets the charge back to 0, so it rises by one at a time from there. With 5 rounds
  // required, the fifth that counts starts the boost.
  if (++charm->Charge == charm->Data["rounds"].As<int>()) Activate(*charm);
  // Another round within the delay starts it anew, and both rounds then share one event.
  _progressDue = kProgressDelay;
}

// Then the boost is over, however long it would still last.
bool Charms::IsFreeSpinUsed(const Charm& charm) const {
  // Activate has granted the item, so if it is gone while the boost still runs, the spin has been
  // played.
  const Json& item = charm.Data["charging_reward"]["value"];
  return Left(charm.BoostEnd) > TimeSpan() && item["item_type"] == "free_spins" &&
         !_backend.Get<AllocatedItems>().Has(item["allocated_item_id"].As<std::string>());
}

// A charge that nobody adds to slowly gets lost, if the charm is of that kind.
void Charms::Drain(Charm& charm) const {
  const Json& rule = charm.Data["depletion"];
  if (rule.IsNull()) return;
  const auto now = DateTime::UtcNow();
  // With nothing to lose, the clock starts at this round, so that idle time before the first
  // charge is not held against it.
  if (charm.Charge == 0) charm.Drained = now;
  const int period = rule["period"].As<int>();
  const auto steps = static_cast<std::int64_t>((now - charm.Drained).TotalSeconds()) / period;
  charm.Charge = std::max<std::int64_t>(charm.Charge - steps * rule["amount"].As<int>(), 0);
  // Only whole periods are taken off the clock, so the rest of the time counts towards the next
  // loss. With a period of 60, an amount of 1 and a charge of 3, 150 seconds take 2 steps, leave a
  // charge of 1 and carry 30 seconds over.
  charm.Drained = charm.Charge == 0 ? now : charm.Drained + TimeSpan::FromSeconds(static_cast<double>(steps * period));
}

void Charms::Activate(Charm& charm) {
  charm.Charge = 0;
  --charm.Uses;
  const Json& reward = charm.Data["charging_reward"];
  const int seconds = _data["levels"][charm.Level - 1]["seconds"].As<int>();
  const bool isPack = reward["type"] == "reward_pack";
  charm.BoostEnd = DateTime::UtcNow() + TimeSpan::FromSeconds(isPack ? kPackSeconds : seconds);
  // A pack sets no rest. Otherwise a boost of 300 seconds puts the end of the rest 360 seconds
  // from now, and no round charges the charm until then.
  if (!isPack) charm.RestEnd = charm.BoostEnd + TimeSpan::FromSeconds(kRestSeconds);
  // BoostEnd has to be set by now, because ChargingRewardOf writes it into the item as its
  // expire_time.
  if (!reward.IsNull()) _backend.Get<Rewards>().Pay("charm_socket", "", ChargingRewardOf(charm, seconds));
}

// Can be called for any win: without a matching boost the extra is 0 and Pay does nothing. At 25
// percent, a win of 1000 is reported as 1250 in total, and 250 are added.
void Charms::BoostWin(const std::string& boost, const std::string& currency, std::int64_t win, DateTime begun) {
  const std::int64_t extra = win * PercentOf(boost, begun) / 100;
  Pay(boost, currency, win, win + extra, extra);
}

void Charms::BoostOrbs(const JsonArray& orbs, DateTime begun) {
  constexpr const char* kBoost = "spin_to_win_multiplier";
  // Any percentage but 0 grants the full list of orbs; its size does not matter here. The test
  // also makes sure that there is a charm in the socket for TellOfBoost.
  if (PercentOf(kBoost, begun) == 0) return;
  for (const Json& each : orbs) _backend.Get<Rewards>().Grant("charms_spin_boost", "", each);
  TellOfBoost(kBoost, {}, orbs);
}

// 0 stands for an empty socket, a boost of another type, or a round that began after the boost had
// ended.
int Charms::PercentOf(const std::string& boost, DateTime begun) {
  const Charm* charm = Find(_socket);
  const bool isBoosted = charm && charm->Data["boost"]["type"] == boost && charm->BoostEnd > begun;
  return isBoosted ? charm->Data["boost"]["value"].As<int>() : 0;
}

// The balance grows by the extra alone; base and total are only reported. Without an extra there
// is no event either.
void Charms::Pay(const std::string& boost, const std::string& currency, std::int64_t base, std::int64_t total,
                 std::int64_t extra) {
  if (extra == 0) return;
  _player.Add(currency, extra);
  const JsonObject reward{{"type", currency}, {"base_value", base}, {"total_value", total}, {"autocollect", true}};
  TellOfBoost(boost, {reward}, {});
}

// Needs a charm in the socket, because the multiplier is read from it. The event is only queued
// here, and Step sends it.
void Charms::TellOfBoost(const std::string& boost, JsonArray multiplied, JsonArray added) {
  _boosted.push_back(JsonObject{{"event", "spin_boosted"},
                                {"timestamp", DateTime::UtcNow().ToIso()},
                                {"boost_type", boost},
                                {"multiplier", Find(_socket)->Data["boost"]["value"].As<int>() / 100.0},
                                {"multiplier_rewards", std::move(multiplied)},
                                {"additional_rewards", std::move(added)},
                                {"collected_rewards", JsonArray{}}});
}

void Charms::BoostMission(const Json& mission, const Json& reward) {
  const Charm* charm = Find(_socket);
  if (!charm || Left(charm->BoostEnd) == TimeSpan()) return;
  const Json& item = charm->Data["charging_reward"]["value"];
  // Only the first display type and the first reward type of the item are compared.
  if (item["mission_display_type"][0] != mission["display_type"]) return;
  if (item["reward_type"][0]["type"] != reward["type"]) return;
  // Here the value is a factor and not a percentage: 1.5 on a reward of 200 adds 100. The cast
  // below drops a fraction, and no boost event is queued.
  const double extra = (item["value"].As<double>() - 1) * reward["value"].As<double>();
  _player.Add(reward["type"].As<std::string>(), static_cast<std::int64_t>(extra));
}

JsonArray Charms::TradeActions() const {
  JsonArray actions;
  for (const Json& summon : _data["summons"].Items()) {
    const JsonObject pack{{"reward_pack_id", summon["reward_pack_id"]},
                          {"asset_id", "charms_summon"},
                          {"name", summon["name"]},
                          {"amount", 1},
                          {"rewards", JsonArray{}}};
    // The key of a price is the number of draws it buys. It travels as internal_name, and Grant
    // turns it back into a number, so it has to be numeric.
    for (const auto& [count, price] : summon["prices"].Members()) {
      const JsonObject cost{{"type", "currency"}, {"subtype", summon["shards"]}, {"amount", price}};
      // The id follows from the position in the list, so a price added in the middle shifts the
      // ids of the summons after it.
      actions.push_back(JsonObject{{"id", kFirstSummon + static_cast<int>(actions.size())},
                                   {"name", summon["name"]},
                                   {"internal_name", count},
                                   {"display_type", "charms"},
                                   {"costs", JsonArray{cost}},
                                   {"rewards", JsonArray{JsonObject{{"type", "reward_pack"}, {"value", pack}}}}});
    }
  }
  for (const Charm& each : _charms) {
    const JsonObject cost{
        {"type", "currency"}, {"subtype", FragmentOf(each.Data["asset_id"])}, {"amount", kFragmentsForAUse}};
    const JsonObject uses{{"id", each.Data["id"]},
                          {"display_name", each.Data["display_name"]},
                          {"asset_id", each.Data["asset_id"]},
                          {"source", SourceOf(each.Data)},
                          {"amount", 1}};
    // Made from the charm's own id, so it does not depend on the order of the charms: charm 7 has
    // action 627.
    actions.push_back(JsonObject{{"id", kFirstUse + each.Data["id"].As<int>()},
                                 {"name", each.Data["display_name"]},
                                 {"internal_name", each.Data["asset_id"]},
                                 {"display_type", "charms_usage"},
                                 {"costs", JsonArray{cost}},
                                 {"rewards", JsonArray{JsonObject{{"type", "charm_usage"}, {"value", uses}}}}});
  }
  return actions;
}

bool Charms::HasAllUses(const Json& action) {
  const Json& reward = action["rewards"][0];
  // The type is tested first, because only the value of a charm_usage holds the id of a charm. A
  // summon has no limit and gives false.
  return reward["type"] == "charm_usage" && Find(reward["value"]["id"])->Uses >= kMostUses;
}

Json Charms::Grant(const Json& action) {
  const Json& reward = action["rewards"][0];
  auto& rewards = _backend.Get<Rewards>();
  if (reward["type"] == "charm_usage") {
    // Adds the use without looking at kMostUses, so HasAllUses has to be asked beforehand.
    ++Find(reward["value"]["id"])->Uses;
    return rewards.Pay("trade_action_charms", action["id"].ToString(), reward);
  }
  const auto isDrawn = [&](const Json& each) { return each["reward_pack_id"] == reward["value"]["reward_pack_id"]; };
  const JsonArray& summons = _data["summons"].Items();
  // Expects an action from TradeActions, whose reward_pack_id belongs to one of the summons.
  const auto summon = std::ranges::find_if(summons, isDrawn);
  // A reference, so that the count lasts from one call to the next. Each summon goes through its
  // draws in order and then starts over: with 4 draws of which 3 are taken, two more bring the
  // fourth and the first.
  std::size_t& drawn = _draws[summon - summons.begin()];
  const JsonArray& draws = (*summon)["draws"].Items();
  JsonArray fragments;
  for (int left = std::stoi(action["internal_name"].As<std::string>()); left > 0; --left) {
    const Json& draw = draws[drawn++ % draws.size()];
    const JsonObject value{{"type", FragmentOf(draw[0])}, {"value", draw[1]}};
    fragments.push_back(JsonObject{{"type", "currency"}, {"value", value}});
  }
  // Fills the rewards that TradeActions leaves empty, since the draws are known only now.
  const JsonObject pack{{"value", JsonObject{{"rewards", std::move(fragments)}}}};
  return rewards.Pay("trade_action_charms", action["id"].ToString(), Merged(reward, pack));
}

// Fragments raise the level of their charm. Those of a charm at its maximum level stay in the player's balance.
ScriptedAnswer Charms::Upgrade() {
  JsonArray upgraded, atMaximum;
  for (Charm& each : _charms) {
    const std::string currency = FragmentOf(each.Data["asset_id"]);
    const std::int64_t gathered = _player.Balance(currency);
    // The whole balance moves into the charm, even if it is too little for a level. The charm is
    // then listed as upgraded with its new number of fragments.
    if (!IsAtMaximumLevel(each) && gathered > 0) {
      _player.Add(currency, -gathered);
      each.Fragments += static_cast<int>(gathered);
      while (!IsAtMaximumLevel(each)) {
        // Level serves as the index of the next level, because the array starts at 0: at level 2,
        // entry 2 is level 3. The loop's condition keeps the index within the array.
        const int needed = _data["levels"][each.Level]["required_amount"].As<int>();
        // One call can gain several levels. With 70 fragments and 20, 40 and 80 needed for the
        // next three, the charm rises by two levels and keeps 10.
        if (each.Fragments < needed) break;
        each.Fragments -= needed;
        each.Uses = std::min(each.Uses + kUsesOfALevel, kMostUses);
        ++each.Level;
      }
      // What the last level leaves over goes back to the balance, where source_amount below
      // includes it.
      if (IsAtMaximumLevel(each)) _player.Add(currency, std::exchange(each.Fragments, 0));
      upgraded.push_back(JsonObject{{"id", each.Data["id"]}, {"user_status", StatusOf(each)}});
    }
    // A charm that reaches its maximum in this very call is in both lists.
    if (!IsAtMaximumLevel(each)) continue;
    atMaximum.push_back(JsonObject{{"id", each.Data["id"]},
                                   {"user_status", StatusOf(each)},
                                   {"source", SourceOf(each.Data)},
                                   {"source_amount", _player.Balance(currency)}});
  }
  JsonObject answer{{"charms", std::move(upgraded)}, {"max_level_charms", std::move(atMaximum)}};
  if (const Charm* charm = Find(_socket)) answer["socket"] = SocketOf(*charm);
  return Success(answer);
}

// Sets the uses instead of adding to them. A charm at level 0 is raised to 1, because the length
// of a boost is looked up at Level - 1. The asset id has to be that of an existing charm.
void Charms::Give(const std::string& assetId, int uses) {
  const auto charm =
      std::ranges::find(_charms, assetId, [](const Charm& each) { return each.Data["asset_id"].Or(""); });
  charm->Level = std::max(charm->Level, 1);
  charm->Uses = uses;
}

void Charms::FinishBoost() {
  // The rest is cleared as well, so the charm can charge again with the next round.
  if (Charm* charm = Find(_socket)) charm->BoostEnd = charm->RestEnd = {};
}

Charms::Charm* Charms::Find(const Json& id) {
  const auto found = std::ranges::find_if(_charms, [&](const Charm& each) { return each.Data["id"] == id; });
  // Null is also how the callers notice an empty socket.
  return found == _charms.end() ? nullptr : &*found;
}

bool Charms::IsAtMaximumLevel(const Charm& charm) const {
  // With 5 levels in the data, level 5 is the last.
  return charm.Level == static_cast<int>(_data["levels"].Items().size());
}

JsonObject Charms::ToJson(const Charm& charm) const {
  JsonArray levels;
  for (std::size_t i = 0; i < _data["levels"].Items().size(); ++i) levels.push_back(LevelOf(charm, i));
  const Json& data = charm.Data;
  return {{"id", data["id"]},
          {"display_name", data["display_name"]},
          {"rarity", data["rarity"]},
          {"category", data["category"]},
          {"asset_id", data["asset_id"]},
          {"source", SourceOf(data)},
          {"user_status", StatusOf(charm)},
          {"levels", std::move(levels)}};
}

JsonObject Charms::StatusOf(const Charm& charm) const {
  const JsonObject usage{{"type", "multi_use"}, {"current_amount", charm.Uses}, {"max_amount", kMostUses}};
  JsonObject status{{"current_level", charm.Level}, {"current_amount", charm.Fragments}, {"usage", usage}};
  // Activate sets the rest together with the boost, so this appears as soon as the boost starts
  // and not only after it.
  if (Left(charm.RestEnd) > TimeSpan()) status["cooldown_end_ts"] = charm.RestEnd.ToIso();
  return status;
}

// The objective is the same at each level. What differs is the required amount and the seconds
// that the boost or the item lasts.
JsonObject Charms::LevelOf(const Charm& charm, std::size_t index) const {
  const Json& level = _data["levels"][index];
  const int seconds = level["seconds"].As<int>();
  JsonObject members{
      {"level", index + 1},
      {"required_amount", level["required_amount"]},
      {"charging_source",
       JsonObject{{"type", "mission"}, {"data", JsonObject{{"objectives", JsonArray{ObjectiveOf(charm)}}}}}}};
  if (const Json boost = BoostOf(charm, seconds); !boost.IsNull()) members["boost"] = boost;
  if (const Json reward = ChargingRewardOf(charm, seconds); !reward.IsNull()) {
    members["charging_rewards"] = JsonArray{reward};
  }
  return members;
}

// What the player has to do for a charge, and how much of it he has done.
JsonObject Charms::ObjectiveOf(const Charm& charm) const {
  const Json& data = charm.Data;
  const int rounds = data["rounds"].As<int>();
  const auto wager = data["wager"].Or<std::int64_t>(0);
  const bool isCharged = Left(charm.BoostEnd) > TimeSpan();
  // Activate has already set the charge back to 0, so a running boost is shown as a full target,
  // for instance 5 of 5 instead of 0 of 5.
  JsonObject target{{"type", "incremental"}, {"value", isCharged ? rounds : charm.Charge}, {"target_value", rounds}};
  if (!data["depletion"].IsNull() && !isCharged) {
    target["depletion"] = Merged(data["depletion"], JsonObject{{"last_applied_ts", charm.Drained.ToUnixSeconds()}});
  }
  JsonArray conditions;
  if (wager > 0) {
    conditions.push_back(JsonObject{{"type", "wager"}, {"relational_operator", ">="}, {"threshold", wager}});
  }
  const std::string description = Format("Charges in {0} rounds", rounds);
  return {{"instance_id", "charge-" + data["id"].ToString()},
          {"type", "total_spins"},
          {"status", isCharged          ? "completed"
                     : charm.Charge > 0 ? "in_progress"
                                        : "not_started"},
          {"description", wager > 0 ? Format("{0} with a bet of {1:N0} or more", description, wager) : description},
          {"game_ids", data["games"].Items()},
          {"targets", JsonArray{target}},
          {"conditions", std::move(conditions)}};
}

// Null if the charm's charge brings a reward instead.
Json Charms::BoostOf(const Charm& charm, int seconds) const {
  const Json& data = charm.Data["boost"];
  if (data.IsNull()) return {};
  const TimeSpan left = Left(charm.BoostEnd);
  JsonObject boost{{"type", data["type"]},
                   {"value", data["value"]},
                   {"description", Format(data["description"].As<std::string>(), seconds)},
                   {"seconds_to_expire", left > TimeSpan() ? static_cast<int>(left.TotalSeconds()) : seconds},
                   {"original_expiration_in_seconds", seconds}};
  if (left > TimeSpan()) boost["expire_time"] = charm.BoostEnd.ToIso();
  return boost;
}

// An item that runs for a time, or a pack. Null if the charm has a boost instead.
Json Charms::ChargingRewardOf(const Charm& charm, int seconds) const {
  const Json& reward = charm.Data["charging_reward"];
  // A pack has no time to fill in and is returned as it is, and so is a null reward.
  if (reward["type"] != "allocated_item") return reward;
  const std::string description = Format(reward["value"]["description"].As<std::string>(), seconds);
  JsonObject changes{{"description", description},
                     {"active", true},
                     {"expiration_type", "within_period"},
                     {"original_expiration_in_seconds", seconds}};
  if (Left(charm.BoostEnd) > TimeSpan()) changes["expire_time"] = charm.BoostEnd.ToIso();
  return Merged(reward, JsonObject{{"value", std::move(changes)}});
}

// The reward of a charge is listed while it runs.
JsonObject Charms::SocketOf(const Charm& charm) const {
  JsonObject socket{{"charm_id", charm.Data["id"]}, {"charging_progress", ProgressOf(charm)}};
  if (Left(charm.RestEnd) > TimeSpan()) socket["cooldown_end_ts"] = charm.RestEnd.ToIso();
  const int seconds = _data["levels"][charm.Level - 1]["seconds"].As<int>();
  const Json reward = ChargingRewardOf(charm, seconds);
  if (!reward.IsNull() && Left(charm.BoostEnd) > TimeSpan()) {
    // Marked as collected, because Activate paid the reward when the charge was full.
    const JsonObject entry{{"source", "charm_socket"}, {"item", reward}, {"collected", true}};
    socket["rewards"] = JsonObject{{"rewarded", JsonArray{entry}}};
  }
  return socket;
}

JsonObject Charms::ProgressOf(const Charm& charm) const {
  return {{"mission_template_id", charm.Data["id"]},
          {"mission_instance_id", "charm-" + charm.Data["id"].ToString()},
          {"objectives", JsonArray{ObjectiveOf(charm)}}};
}

}  // namespace qs::sandbox
