/*
 * Offers help to a player who is short of coins and pays it when he collects it. The requests and
 * OfferCoins end in Offer, which stores whether the help is a wheel and puts the bonus up in
 * Bonuses. Bonuses later calls Pay, which reads that stored choice, so the latest offer decides
 * what is paid.
 */
#include "sandbox/backend/out_of_coins.h"

#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

constexpr const char* kBonus = "out_of_coins_bonus";

const FeatureOf<OutOfCoins> kOutOfCoins;

}  // namespace

OutOfCoins::OutOfCoins(Backend& backend) : Feature(backend) {
  if (const auto coins = backend.GetOptions().Coins) LeaveOnly(*coins);
  backend.Get<Bonuses>().Offer(kBonus, _rules["bonus"].Members());
  backend.Get<Bonuses>().PayWith(kBonus, [this](const Json& bonus) { return Pay(bonus); });
  backend.AddTo("/init", [this](const Request&) { return Settings(); });
  backend.Route("POST /free_spins/low_on_coins", [this](const Request&) {
    OfferWheel();
    return Success();
  });
  // The client also asks when the player has got other coins, so that he loses what he no longer needs.
  backend.Route("POST /free_spins/low_on_coins_v3", [this](const Request&) {
    Offer(_player.Balance("coins") < _rules["lowest_bet"].As<std::int64_t>(), false);
    return Success();
  });
}

// The client offers no help while something else waits to be collected.
void OutOfCoins::LeaveOnly(std::int64_t coins) {
  // Adds the difference, which is negative for a richer player: from 500 coins down to 20 it adds
  // -480.
  _player.Add("coins", coins - _player.Balance("coins"));
  _backend.Get<Rewards>().RemoveAll();
  _backend.Get<Bonuses>().Offer("zarnel_bonus", {{"stack_count", 0}});
}

JsonObject OutOfCoins::Settings() const {
  const JsonObject flag{{"name", "out_of_coins_free_spins_v2_flag"}, {"value", _helps ? "enabled" : "disabled"}};
  JsonObject settings{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  if (_isInExperiment) {
    const JsonObject experiment{{"experiment_name", "out_of_coins_free_spins_v3"}, {"value", "enabled"}};
    settings["ab_testing"] = JsonArray{experiment};
  }
  return settings;
}

void OutOfCoins::OfferCoins() {
  _isInExperiment = true;
  Offer(true, false);
}

void OutOfCoins::Offer(bool isReady, bool isWheel) {
  _isWheel = isWheel;
  // An offer that is not ready counts as collected, which is how the help is taken back once the
  // balance reaches the lowest bet.
  _backend.Get<Bonuses>().Offer(kBonus, {{"ready_to_collect", isReady}, {"collected", !isReady}});
}

JsonObject OutOfCoins::Pay(const Json& bonus) {
  _backend.Get<Bonuses>().Offer(kBonus, {{"ready_to_collect", false}});
  if (!_isWheel) {
    _player.Add("coins", bonus["amount"].As<std::int64_t>());
    return {};
  }
  const JsonArray& prizes = _rules["prizes"].Items();
  // The count goes up with each wheel prize and wraps around: with 8 prizes the ninth payment
  // gives the first one again. Payments in coins return earlier and do not move it.
  const Json& prize = prizes[_paid++ % prizes.size()];
  if (prize["type"] == "coins") {
    _player.Add("coins", prize["value"].As<std::int64_t>());
  } else {
    _backend.Get<AllocatedItems>().Add(prize["value"]);
  }
  return {{"collected_prizes", JsonArray{prize}}};
}

}  // namespace qs::sandbox
