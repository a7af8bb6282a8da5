/*
 * Gives Bonuses one function that pays the wheel and one that pays the visit bonus. The respins
 * left and the visit count live in the bonus JSON: each payer reads them from the bonus it is
 * handed and writes the new value back through Offer. Only the spin counter and the last prize are
 * members here. Both wheels take their results from fixed lists by the spin counter, so the same
 * order of spins wins the same prizes.
 */
#include "sandbox/backend/daily_wheel.h"

#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

constexpr const char* kWheel = "spin_wheel_bonus";
constexpr const char* kVisits = "daily_bonus";
constexpr int kWinningSegments[] = {4, 11, 0, 7, 15, 2};
constexpr int kWinningMultipliers[] = {3, 0, 6};

const FeatureOf<DailyWheel> kDailyWheel;

}  // namespace

DailyWheel::DailyWheel(Backend& backend) : Feature(backend) {
  auto& bonuses = backend.Get<Bonuses>();
  bonuses.PayWith(kWheel, [this](const Json& wheel) { return Spin(wheel); }, true);
  bonuses.PayWith(kVisits, [this](const Json& bonus) { return CountVisit(bonus); });
  if (backend.GetOptions().IsDailySpinDue) return;
  for (const char* each : {kWheel, kVisits}) bonuses.StartWait(each, Bonuses::kSecondsOfADay);
}

void DailyWheel::EndWait() {
  for (const char* each : {kWheel, kVisits}) _backend.Get<Bonuses>().StartWait(each, 0);
}

// During the wait, a spin costs diamonds.
std::optional<JsonObject> DailyWheel::Spin(const Json& wheel) {
  auto& bonuses = _backend.Get<Bonuses>();
  const Json& respins = wheel["unlock_currency"];
  const int left = respins["available_spins"].As<int>();
  // A free spin refills the paid ones. With max_spins at 3, the next three spins can be bought and
  // leave 2, 1 and 0.
  if (bonuses.IsReady(kWheel)) {
    bonuses.Offer(kWheel,
                  {{"unlock_currency", Merged(respins, JsonObject{{"available_spins", respins["max_spins"]}})}});
  } else {
    const Json& cost = respins["cost"];
    // The count is tested before Spend, so nothing is charged when no respin is left. Returning
    // here leaves the spin counter and the coins untouched.
    if (left == 0 || !_player.Spend(cost["subtype"].Or(""), cost["amount"].As<std::int64_t>())) return std::nullopt;
    bonuses.Offer(kWheel, {{"unlock_currency", Merged(respins, JsonObject{{"available_spins", left - 1}})}});
  }

  // The counter moves on with the spin: the segments are 4, 11, 0, 7, 15, 2 and then 4 again. The
  // prize array needs at least 16 entries.
  const int segment = kWinningSegments[_spins++ % std::size(kWinningSegments)];
  const std::int64_t before = _player.Balance("coins");
  _lastPrize = wheel["prizes_array"][segment]["amount"].As<std::int64_t>();
  _player.Add("coins", _lastPrize);
  return JsonObject{
      {"selected_prize_index", segment}, {"balance_before", before}, {"balance", _player.Balance("coins")}};
}

// Reaching the end of a tier grants its orbs. After the last one, the first begins again.
JsonObject DailyWheel::CountVisit(const Json& bonus) {
  // If the last tier ends at 7, visit 6 becomes 7, and 7 becomes 7 % 7 + 1 = 1. The result is
  // never 0.
  const int visits = bonus["visits"].As<int>() % bonus["tiers"].Items().back()["end"].As<int>() + 1;
  _backend.Get<Bonuses>().Offer(kVisits, {{"visits", visits}});
  JsonArray granted;
  for (const Json& tier : bonus["tiers"].Items()) {
    if (tier["end"] != visits) continue;
    for (const Json& each : tier["last_day_rewards"].Items()) {
      _backend.Get<Rewards>().Grant("daily_bonus", bonus["id"].ToString(), each);
      granted.push_back(each);
    }
  }
  return {{"collected_prizes", std::move(granted)}};
}

JsonObject DailyWheel::SpinSupremeWheel(std::int64_t prize) {
  const Json multipliers = _backend.File("data/premium_wheel.json")["premium_wheel"]["multipliers"];
  // This reads the daily counter without moving it: entry 3 before any daily spin, 0 after the
  // first, 6 after the second.
  const Json& won = multipliers[kWinningMultipliers[_spins % std::size(kWinningMultipliers)]];
  // A prize of 200,000 with a multiplier of 5 adds 800,000.
  const std::int64_t coins = prize * (won["multiplier"].As<std::int64_t>() - 1);  // the prize itself is paid
  _player.Add("coins", coins);
  return {{"multiplier_id", won["id"].ToString()},
          {"awards", JsonArray{JsonObject{{"type", "coins"}, {"award_data", JsonObject{{"amount", coins}}}}}}};
}

}  // namespace qs::sandbox
