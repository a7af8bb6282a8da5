#include "sandbox/backend/spin_to_win.h"

#include <utility>

#include "sandbox/backend/charms.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

constexpr int kRoundsForAPrize = 3;
constexpr std::int64_t kLowestWager = 5'000;
constexpr std::int64_t kWagerForAPoint = 1'000;
constexpr std::int64_t kCoinsInOrb = 20'000;
// The prize comes while the reels stop, after the answer to the round.
constexpr float kSecondsToPrize = 1;

const char* OrbFor(std::int64_t wager) {
  if (wager >= 50'000) return "reward_pack_purple";
  return wager >= 25'000 ? "reward_pack_gold" : "reward_pack_silver";
}

const FeatureOf<SpinToWin> kSpinToWin;

}  // namespace

SpinToWin::SpinToWin(Backend& backend) : Feature(backend) {
  backend.Route("GET /event_settings_tooltip", [this](const Request&) {
    _canShowZarnel = true;
    return Success(_backend.File("answers/event_settings_tooltip.json"));
  });
}

void SpinToWin::CountRound(std::int64_t wager) {
  if (wager < kLowestWager || ++_rounds % kRoundsForAPrize != 0) return;
  _winningWager = wager;
  _secondsToPrize = kSecondsToPrize;
}

void SpinToWin::Step(float seconds) {
  if (_winningWager != 0 && (_secondsToPrize -= seconds) <= 0) GrantPrize();
}

void SpinToWin::GrantPrize() {
  const std::int64_t wager = std::exchange(_winningWager, 0);
  const bool isOrb = _prizes++ % 2 == 1;
  if (!isOrb && !_canShowZarnel) return;
  Json reward;
  if (isOrb) {
    const JsonObject orb{{"asset_id", OrbFor(wager)},
                         {"amount", 1},
                         {"rewards", JsonArray{JsonObject{{"type", "coins"}, {"value", kCoinsInOrb}}}}};
    reward = JsonObject{{"type", "reward_pack"}, {"value", orb}};
    _backend.Get<Rewards>().Grant("spin_to_win", "", reward);
  } else {
    const std::int64_t points = wager / kWagerForAPoint;
    reward = JsonObject{{"type", "zarnel"}, {"value", points}};
    _player.Add("zarnel", points);
    _backend.Get<Charms>().BoostWin("spin_to_win_multiplier", "zarnel", points);
  }
  _backend.Publish(JsonObject{{"event", "event_action_triggered"},
                              {"event_subtype", isOrb ? "orbs" : "zarnel"},
                              {"source", "spin_to_win"},
                              {"rewards", JsonArray{reward}}});
}

}  // namespace qs::sandbox
