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

struct Orbs {
  const char* AssetId;
  const char* Name;
  int Count;
};

// As answers/event_settings_tooltip.json promises.
Orbs OrbsFor(std::int64_t wager) {
  if (wager >= 50'000) return {"reward_pack_purple", "Epic Orb", 3};
  return wager >= 25'000 ? Orbs{"reward_pack_gold", "Rare Orb", 2} : Orbs{"reward_pack_silver", "Uncommon Orb", 1};
}

Json Pack(const Orbs& orbs, int amount) {
  const JsonObject value{{"asset_id", orbs.AssetId},
                         {"name", orbs.Name},
                         {"amount", amount},
                         {"rewards", JsonArray{JsonObject{{"type", "coins"}, {"value", kCoinsInOrb}}}}};
  return JsonObject{{"type", "reward_pack"}, {"value", value}};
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
    const Orbs orbs = OrbsFor(wager);
    for (int i = 0; i < orbs.Count; ++i) _backend.Get<Rewards>().Grant("spin_to_win", "", Pack(orbs, 1));
    reward = Pack(orbs, orbs.Count);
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
