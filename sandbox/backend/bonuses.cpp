/*
 * Runs the collectable bonuses: holds their JSON by id, counts down the waits of those on a timer,
 * and pays them on request. Step and SkipCooldown both bring a wait to 0 and then call
 * OnWaitEnded, which adds to a stack and starts its next wait if there is room. Collect hands each
 * id to Pay, which uses a registered payer or adds coins, and then lowers the stack, restarts the
 * wait or marks the bonus as collected, as its record requires. Status lists the stored records
 * with the current waits merged in.
 */
#include "sandbox/backend/bonuses.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "client/core/network/meridial_error.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {

using network::MeridialError;

const FeatureOf<Bonuses> kBonuses;

Bonuses::Bonuses(Backend& backend) : Feature(backend) {
  for (const Json& each : backend.File("answers/bonuses/status.json")["bonuses"].Items()) {
    _bonuses[each["type"].Or("")] = each;
    if (!each["time_left"].IsNull()) StartWait(each["type"].Or(""), each["time_left"].As<double>());
  }

  backend.AddTo("/init", [this](const Request&) { return Status(); });
  backend.AddTo("/game_updates",
                [this](const Request& request) { return request.Text("bonus") == "true" ? Status() : JsonObject(); });
  backend.Route("POST /bonuses/status",
                [this](const Request&) { return Success(Merged(_backend.File("data/premium_wheel.json"), Status())); });
  backend.Route("POST /bonuses/collect", [this](const Request& request) { return Collect(request); });
  backend.Route("POST /bonuses/skip_cooldown",
                [this](const Request& request) { return SkipCooldown(request.Text("bonus_type[]")); });
  backend.OnAnnounced("manual_bonus_granted",
                      [this](const Json& event) { Offer(event["type"].Or(""), event["bonus"].Members()); });
}

std::string Bonuses::IdOf(const Json& bonus) {
  const std::string type = bonus["type"].Or("");
  return type == "item_consume_bonus" ? type + '/' + bonus["subtype"].Or("") : type;
}

// While the player plays another account, several waits can end.
void Bonuses::Step(float seconds) {
  for (auto& [type, left] : _secondsLeft) {
    // Time left over from one wait is spent on the next, which OnWaitEnded starts by writing to
    // the entry that left refers to. A stack with an interval of 100, 30 left and 250 passed uses
    // 30, 100, 100 and 20: it gains three, if it has room, and has 80 left.
    double toGo = seconds;
    while (left > 0 && toGo > 0) {
      const double step = std::min(left, toGo);
      left -= step;
      toGo -= step;
      // The comparison is exact, because a step that ends the wait equals left itself.
      if (left == 0) OnWaitEnded(type);
    }
  }
}

// A stack goes on to wait until it is full.
void Bonuses::OnWaitEnded(const std::string& type) {
  if (!Stacks(type)) return;
  AddToStack(type);
  if (!IsFull(type)) StartWait(type, IntervalOf(type));
}

void Bonuses::AddToStack(const std::string& type) {
  if (!IsFull(type)) Offer(type, {{"stack_count", _bonuses[type]["stack_count"].As<int>() + 1}});
}

bool Bonuses::IsFull(const std::string& type) const {
  const Json& bonus = _bonuses.at(type);
  return bonus["stack_count"].As<int>() >= bonus["max_bonus_stack_count"].As<int>();
}

void Bonuses::PayWith(const std::string& type, Payer payer, bool always) { _payers[type] = {std::move(payer), always}; }

void Bonuses::Offer(const std::string& type, const JsonObject& members) {
  // Indexing creates the record of a type not seen before, so this both adds and changes. The type
  // is put in for callers that pass only the members that change, as AddToStack does.
  _bonuses[type] = Merged(_bonuses[type], Merged(JsonObject{{"type", type}}, members));
}

Json Bonuses::Bonus(const std::string& type) const {
  // A wheel's inner ring has no picture for coins.
  const JsonObject gems{{"type", "gems"}, {"value", 5}};
  const Json bonus = _backend.Get<Rewards>().WithoutWorthlessBoxes(_bonuses.at(type), gems);
  const auto wait = _secondsLeft.find(type);
  if (wait == _secondsLeft.end()) return bonus;
  // Rounded up, so that 0 shows only when the wait is really over: 0.2 seconds left still reads 1.
  JsonObject now{{"time_left", static_cast<int>(std::ceil(wait->second))}};
  if (!bonus["ready_to_collect"].IsNull()) now["ready_to_collect"] = IsReady(type);
  return Merged(bonus, now);
}

// A stack with at least one is ready even while it waits for the next. A timed bonus is ready at
// exactly 0. Any other is ready until collected, and one without a "collected" member counts as
// collected.
bool Bonuses::IsReady(const std::string& type) const {
  if (!_bonuses.contains(type)) return false;
  if (Stacks(type)) return _bonuses.at(type)["stack_count"].As<int>() > 0;
  if (_secondsLeft.contains(type)) return _secondsLeft.at(type) == 0;
  return !_bonuses.at(type)["collected"].Or(true);
}

JsonObject Bonuses::Status() const {
  JsonArray bonuses;
  for (const auto& each : _bonuses) bonuses.push_back(Bonus(each.first));
  return {{"bonuses", std::move(bonuses)}};
}

// The answer lists only the bonuses that were paid.
ScriptedAnswer Bonuses::Collect(const Request& request) {
  std::vector<std::string> ids = request.List("bonus_type[]");
  for (const Json& each : request.JsonBody()["bonuses_to_collect"].Items()) {
    ids = {IdOf(JsonObject{{"type", each["bonus_type"]}, {"subtype", each["bonus_subtype"]}})};
  }
  JsonArray collected;
  // A free spin of the daily wheel asks for both. If another phone has had it, the wheel alone would cost diamonds.
  if (std::ranges::count(ids, "daily_bonus") > 0 && !IsReady("daily_bonus")) ids.clear();
  for (const std::string& id : ids) {
    // Bonus is read after Pay, so the answer already shows the restarted wait and the lowered
    // stack.
    if (const auto result = Pay(id)) collected.push_back(Merged(Bonus(id), *result));
  }
  // Refused only if nothing at all was paid; one ready bonus among several is enough for success.
  if (collected.empty()) return Refusal(MeridialError::ChangesCantBeApplied, "No such bonus is ready");
  // The client collects the others by itself.
  const auto byPlayer = std::ranges::count_if(collected, [](const Json& each) {
    constexpr std::array kOthers{"periodic_bonus", "daily_bonus", "zarnel_headstart_bonus"};
    return std::ranges::count(kOthers, each["type"].Or(std::string())) == 0;
  });
  _backend.Get<Missions>().Advance({{"bonus_collection", byPlayer}});
  return Success(JsonObject{{"bonuses", std::move(collected)}, {"user", _player.ToJson()}});
}

std::optional<JsonObject> Bonuses::Pay(const std::string& type) {
  const auto payer = _payers.find(type);
  const bool isReady = IsReady(type);
  if (!isReady && (payer == _payers.end() || !payer->second.Always)) return std::nullopt;

  const Json bonus = Bonus(type);
  std::optional<JsonObject> result = JsonObject{{"collected_amount", bonus["amount"]}};
  if (payer != _payers.end()) {
    result = payer->second.Pay(bonus);
  } else {
    _player.Add("coins", bonus["amount"].As<std::int64_t>());
  }
  // A payer that refuses leaves the bonus uncollected. One that is always asked can also pay a
  // bonus that is not ready, and then the stack and the wait stay as they are.
  if (!result || !isReady) return result;

  if (Stacks(type)) {
    Offer(type, {{"stack_count", bonus["stack_count"].As<int>() - 1}});
    // A stack that filled up at the end of its wait has 0 left, so collecting from it starts a new
    // wait below.
    if (_secondsLeft[type] > 0) return result;  // the wait for the next one goes on
  }
  if (_secondsLeft.contains(type)) StartWait(type, IntervalOf(type));
  if (!bonus["collected"].IsNull()) Offer(type, {{"collected", true}});
  return result;
}

// The answer lists all bonuses, because the client replaces its store with it.
ScriptedAnswer Bonuses::SkipCooldown(const std::string& type) {
  if (!_secondsLeft.contains(type) || _secondsLeft[type] == 0) {
    return Refusal(MeridialError::ChangesCantBeApplied, "No such bonus is cooling down");
  }
  // Points into the stored record, so it has to be used before OnWaitEnded, which can replace that
  // record through Offer.
  const Json* cheapest = nullptr;
  for (const Json& each : _bonuses[type]["skip_cooldown_costs"].Items()) {
    // A cost applies up to its own time_left. With 500 seconds to go, a cost for 300 is passed
    // over, and the cheapest of those for 500 or more is taken.
    if (each["time_left"].As<double>() < _secondsLeft[type]) continue;
    if (!cheapest || each["cost"]["amount"].As<int>() < (*cheapest)["amount"].As<int>()) cheapest = &each["cost"];
  }
  if (!cheapest) return Refusal(MeridialError::ChangesCantBeApplied, "This bonus cannot be skipped");
  if (!_player.Spend((*cheapest)["subtype"].Or(""), (*cheapest)["amount"].As<std::int64_t>())) {
    return Refusal(MeridialError::NotEnoughBalanceToPerformOperation, "The balance is too low");
  }
  _secondsLeft[type] = 0;
  OnWaitEnded(type);
  return Success(Merged(Status(), JsonObject{{"user", _player.ToJson()}}));
}

}  // namespace qs::sandbox
