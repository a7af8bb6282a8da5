/*
 * Wins orbs at three wagers and compares how often each type of reward is in them with the drop
 * rates that the backend itself hands out.
 */
#include "sandbox/backend/spin_to_win.h"

#include <gmock/gmock.h>

#include <map>
#include <string>

#include "sandbox/backend/rewards.h"
#include "sandbox/test/asked.h"

namespace qs::sandbox {
namespace {

class SandboxSpinToWin : public testing::Test {
 protected:
  void WinPrizes(int count, std::int64_t wager) {
    // Three rounds for each prize, so 200 prizes take 600 rounds.
    for (int round = 0; round < 3 * count; ++round) {
      _backend->Get<SpinToWin>().CountRound(wager);
      _backend->Step(2);
    }
  }

  Asked _backend;
};

// How often each kind of reward was in 100 orbs or more, and how often the player can expect it.
TEST_F(SandboxSpinToWin, FillsOrbsAsTheOddsPromise) {
  const Json odds = _backend->File("answers/rewards/reward_pack/droprates.json")["reward_packs"];
  for (const auto& [wager, name] : {std::pair(5'000, "Uncommon Orb"), {25'000, "Rare Orb"}, {50'000, "Epic Orb"}}) {
    SCOPED_TRACE(name);
    auto& rewards = _backend->Get<Rewards>();
    // Orbs of the previous wager have another name and would spoil the shares.
    rewards.RemoveAll();
    WinPrizes(200, wager);
    std::map<std::string, double> shares;
    const JsonArray orbs = rewards.Uncollected();
    for (const Json& each : orbs) {
      EXPECT_EQ(each["item"]["value"]["name"], name);
      // Each orb adds an equal part, such as 0.008 for 125 orbs, and only its first reward counts.
      shares[each["item"]["value"]["rewards"][0]["type"].As<std::string>()] += 1.0 / orbs.size();
    }
    std::map<std::string, double> promised;
    for (const Json& pack : odds.Items()) {
      if (pack["value"]["name"] != name) continue;
      for (const Json& each : pack["value"]["droprates"].Items()) {
        // Added up, as a type may have several entries.
        promised[each["type"].As<std::string>()] += each["chances"][0].As<double>();
      }
    }
    // A promised type that never came up counts as a share of 0.
    for (const auto& [type, chance] : promised) EXPECT_NEAR(shares[type], chance, 0.03) << type;
  }
}

}  // namespace
}  // namespace qs::sandbox
