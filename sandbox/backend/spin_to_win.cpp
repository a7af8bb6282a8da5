/*
 * Gives prizes for rounds with a high enough wager, alternating between zarnel and orbs.
 * CountRound counts the rounds and schedules GrantPrize, which grants the prize, lets Charms boost
 * it and publishes one event. DrawOrb picks the contents of an orb by a fixed sequence instead of
 * chance, so the same order of draws gives the same rewards.
 */
#include "sandbox/backend/spin_to_win.h"

#include <algorithm>
#include <cmath>

#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/charms.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

constexpr int kRoundsForAPrize = 3;
constexpr std::int64_t kLowestWager = 5'000;
constexpr std::int64_t kWagerForAPoint = 1'000;
// The prize comes while the reels stop, after the answer to the round.
constexpr float kSecondsToPrize = 1;

struct Orbs {
  const char* AssetId;
  int Count;
};

// As answers/event_settings_tooltip.json promises.
Orbs OrbsFor(std::int64_t wager) {
  // 50,000 brings three purple orbs, 25,000 two gold ones, and less than that one silver.
  if (wager >= 50'000) return {"reward_pack_purple", 3};
  return wager >= 25'000 ? Orbs{"reward_pack_gold", 2} : Orbs{"reward_pack_silver", 1};
}

const FeatureOf<SpinToWin> kSpinToWin;

}  // namespace

SpinToWin::SpinToWin(Backend& backend) : Feature(backend) {
  backend.Route("GET /event_settings_tooltip", [this](const Request&) {
    // Until the client has asked for this tooltip, GrantPrize leaves out the zarnel prizes.
    _canShowZarnel = true;
    return Success(_backend.File("answers/event_settings_tooltip.json"));
  });
}

void SpinToWin::CountRound(std::int64_t wager, DateTime begun) {
  // A wager that is too low stops the check early and does not count, so the prize comes with each
  // third round that qualifies.
  if (wager < kLowestWager || ++_rounds % kRoundsForAPrize != 0) return;
  _backend.After(kSecondsToPrize, [this, wager, begun] { GrantPrize(wager, begun); });
}

// Each reward in data/orbs.json has the chance of its place in the odds that the player can read. They come true over a
// few dozen orbs, except for the coin jackpot: it is the last of the odds, and too rare.
Json SpinToWin::DrawOrb(const std::string& assetId) {
  constexpr double kGoldenRatio = 0.618034;  // its multiples are spread evenly
  const JsonArray packs = _backend.File("answers/rewards/reward_pack/droprates.json")["reward_packs"].Items();
  // The asset id must be among the packs, since the result is used without a check.
  const Json pack =
      *std::ranges::find(packs, assetId, [](const Json& each) { return each["value"]["asset_id"].Or(""); });
  const JsonArray& odds = pack["value"]["droprates"].Items();
  // If _drawn starts at 0, the first two draws give about 0.618 and 0.236.
  double left = std::fmod(++_drawn * kGoldenRatio, 1);
  // Takes the chances off one by one until the rest is negative. With 0.5, 0.3 and 0.2, a draw of
  // 0.618 leaves 0.118 and then falls below zero at the second.
  const auto isDrawn = [&](const Json& each) { return (left -= each["chances"][0].As<double>()) < 0; };
  const auto drawn = std::ranges::find_if(odds, isDrawn) - odds.begin();
  const JsonArray& rewards = _orbs[assetId].Items();
  const JsonObject value{{"reward_pack_id", pack["reward_pack_id"]},
                         {"asset_id", assetId},
                         {"name", pack["value"]["name"]},
                         {"amount", 1},
                         {"rewards", JsonArray{rewards[drawn % rewards.size()]}}};
  return JsonObject{{"type", "reward_pack"}, {"value", value}};
}

void SpinToWin::GrantPrize(std::int64_t wager, DateTime begun) {
  // The turn counts even if the zarnel prize is left out below, so orbs keep every second turn.
  const bool isOrb = _prizes++ % 2 == 1;
  if (!isOrb && !_canShowZarnel) return;
  Json reward;
  if (isOrb) {
    const Orbs orbs = OrbsFor(wager);
    JsonArray drawn;
    for (int i = 0; i < orbs.Count; ++i) {
      drawn.push_back(DrawOrb(orbs.AssetId));
      _backend.Get<Rewards>().Grant("spin_to_win", "", drawn.back());
    }
    _backend.Get<Charms>().BoostOrbs(drawn, begun);
    // The event shows just the last orb, with the number of them all as its amount, though each
    // was granted by itself.
    reward = Merged(drawn.back(), JsonObject{{"value", JsonObject{{"amount", orbs.Count}}}});
  } else {
    // Whole thousands count: a wager of 5,900 gives 5 points before the boost.
    const std::int64_t points = _backend.Get<AllocatedItems>().Boosted(wager / kWagerForAPoint);
    reward = JsonObject{{"type", "zarnel"}, {"value", points}};
    _player.Add("zarnel", points);
    _backend.Get<Charms>().BoostWin("spin_to_win_multiplier", "zarnel", points, begun);
  }
  _backend.Publish(JsonObject{{"event", "event_action_triggered"},
                              {"event_subtype", isOrb ? "orbs" : "zarnel"},
                              {"source", "spin_to_win"},
                              {"rewards", JsonArray{reward}}});
}

}  // namespace qs::sandbox
