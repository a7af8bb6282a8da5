/*
 * Plays the zarnel_bonus payout from a scripted list of games. Play takes the next game, pays its
 * centre and side prizes through Pay and PayAll, adds the full-set rewards if six side prizes have
 * landed, and returns the game together with the reward tables and the coin total.
 */
#include "sandbox/backend/bonuses.h"

namespace qs::sandbox {
namespace {

constexpr std::size_t kSidePositions = 6;

// Decides the games of the hold-and-spin bonus. They repeat in the order of data/hold_and_spin.json.
class HoldAndSpin final : public Feature {
 public:
  explicit HoldAndSpin(Backend& backend) : Feature(backend) {
    backend.Get<Bonuses>().PayWith("zarnel_bonus", [this](const Json&) { return Play(); });
  }

 private:
  JsonObject Play() {
    const JsonArray& games = _rules["games"].Items();
    // The index wraps around: with three games, the fourth play is the first game again. The list
    // must not be empty.
    const Json& game = games[_played++ % games.size()];
    _player.Deeds["zarnel_bonus_spins"] += std::ssize(game["spins"].Items());
    // Must come before the first Pay, since PayAll adds to it.
    _coins = 0;
    Pay(_rules["center_reel_rewards"], game["center_reel_prize_id"]);
    std::size_t landed = 0;
    for (const Json& spin : game["spins"].Items()) {
      for (const Json& each : spin["side_reel_prizes"].Items()) {
        Pay(_rules["side_reel_rewards"], each["prize_id"]);
        ++landed;
      }
    }
    const bool isFull = landed == kSidePositions;
    if (isFull) PayAll(_rules["full_reel_set_rewards"]);

    JsonObject result = game.Members();
    for (const char* each : {"center_reel_rewards", "side_reel_rewards", "full_reel_set_rewards"}) {
      result[each] = _rules[each];
    }
    result["full_reel_set"] = isFull;
    return {{"result_data", std::move(result)}, {"collected_amount", _coins}};
  }

  void Pay(const Json& table, const Json& id) {
    for (const Json& each : table.Items()) {
      // An id that the table lacks pays nothing, though a side prize still counts as landed.
      if (each["id"] == id) PayAll(each["rewards"]);
    }
  }

  void PayAll(const Json& rewards) {
    for (const Json& each : rewards.Items()) {
      const auto value = each["value"].As<std::int64_t>();
      _player.Add(each["type"].Or(""), value);
      // Other currencies reach the player too, but collected_amount counts coins alone.
      if (each["type"] == "coins") _coins += value;
    }
  }

  const Json _rules = _backend.File("data/hold_and_spin.json");
  std::size_t _played = 0;
  std::int64_t _coins = 0;  // of the current game
};

const FeatureOf<HoldAndSpin> kHoldAndSpin;

}  // namespace
}  // namespace qs::sandbox
