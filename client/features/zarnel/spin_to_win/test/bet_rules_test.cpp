/*
 * Checks the bet rules on tooltips that are written as JSON and read by the API's own reader.
 * Small builders write single actions, which the tests combine into lists. The orb test runs a
 * table of such lists against the same five bets and compares the log too, so a missing or
 * needless warning fails it. The other test looks up amounts by kind of currency.
 */
#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "base/text.h"
#include "client/features/zarnel/spin_to_win/impl/spin_to_win_bet_rules.h"
#include "engine/testing/log_lines.h"

namespace qs::zarnel {
namespace {

using api::event_settings_tooltip::RewardTooltipEnum;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

// For the bets that the condition names, with so many gold orbs.
std::string Orbs(const std::string& operation, const std::string& values, int quantity) {
  // The values are pasted in as raw JSON with their quotes, so a case can give two, one or none.
  return R"({"action_trigger_argument": {"name": "bet", "relational_operator": ")" + operation + R"(", "values": [)" +
         values + R"(]}, "rewards": [{"type": "random_reward", "reward_packs": [{"asset_id": "reward_pack_gold", )" +
         R"("quantity": )" + std::to_string(quantity) + "}]}]}";
}
// The condition's values are the same in each action, while the amounts name other bets such as
// 900: the lookup must go by bet_value.
std::string Amounts(const std::string& operation, const std::string& type, const std::string& values) {
  return R"({"action_trigger_argument": {"relational_operator": ")" + operation +
         R"(", "values": ["100", "500"]}, "rewards": [{"type": ")" + type + R"(", "values": [)" + values + "]}]}";
}
std::shared_ptr<api::event_settings_tooltip::IEventSettingTooltip> TooltipOf(const std::vector<std::string>& actions) {
  return api::Read<api::event_settings_tooltip::EventSettingTooltip>(R"({"actions": [)" + Join(actions, ",") + "]}");
}

TEST(SpinToWinBetRulesTest, FindsTheOrbsOfEachBet) {
  const std::string toMany = Orbs("BETWEEN", R"("100", "499")", 1);
  const std::string from500 = Orbs(">=", R"("500")", 3);
  // The value has spaces and a plus sign and must still be read as a number, since even bet 99 is
  // expected to be covered.
  const std::string withoutRewards =
      R"({"action_trigger_argument": {"relational_operator": ">=", "values": [" +1 "]}, "rewards": []})";
  const struct {
    std::vector<std::string> Actions;
    std::vector<std::pair<int, int>> Orbs;  // bet and quantity
    // How the warning goes on after its fixed part; empty if nothing may be logged. Bad numbers
    // warn, while an unknown operator or a missing condition stays silent.
    std::string Warning = "";
  } cases[] = {
      {{toMany, from500}, {{100, 1}, {499, 1}, {500, 3}, {9000, 3}}},
      {{}, {}},
      {{withoutRewards}, {{99, 0}, {100, 0}, {499, 0}, {500, 0}, {9000, 0}}},
      {{Orbs("BETWEEN", R"("abc", "10")", 1), from500}, {}, "bet -> abc"},
      {{Orbs("BETWEEN", R"("1", "1e3")", 1), from500}, {}, "bet -> 1e3"},
      {{Orbs("BETWEEN", R"("1")", 1), from500}, {}, "bet -> "},
      {{Orbs(">=", "", 1), from500}, {}, "bet -> "},
      {{Orbs("between", R"("100", "499")", 1), from500}, {}},
      {{"{}", from500}, {}},
      {{toMany, Orbs("=", R"("500")", 1)}, {{100, 1}, {499, 1}}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(Join(each.Actions, ","));
    LogLines log;
    std::vector<std::pair<int, int>> found;
    // Bet 99 lies just below the first range, 100 and 499 are its ends, 500 begins the next and
    // 9000 lies far inside it.
    for (const auto& orbs : SpinToWinBetRules::GetOrbRewardsData(*TooltipOf(each.Actions), {99, 100, 499, 500, 9000})) {
      found.emplace_back(orbs.Bet, orbs.Quantity());
    }
    EXPECT_EQ(found, each.Orbs);
    EXPECT_EQ(log().empty(), each.Warning.empty());
    // The action is read again for each bet, so the same warning can come five times. Each also
    // passes on an empty log, which is why emptiness is compared separately.
    EXPECT_THAT(log(), testing::Each(testing::HasSubstr("Invalid bet number format -> " + each.Warning)));
  }
}

TEST(SpinToWinBetRulesTest, TakesTheFirstAmountOfEachBet) {
  // For zarnel, 500 keeps 7.5 over the later 1, and 100 keeps 2 over the 9 of a later action,
  // which still adds 900. The BETWEEN action drops out with its bet 200, and the last action has
  // no rewards to read.
  const auto tooltip = TooltipOf({
      Amounts(">=", "zarnel", R"({"bet_value": 500, "calculated_value": 7.5}, {"bet_value": 100, "calculated_value": 2},
                                 {"bet_value": 500, "calculated_value": 1})"),
      Amounts("BETWEEN", "zarnel", R"({"bet_value": 200, "calculated_value": 1})"),
      Amounts(">=", "currency", R"({"bet_value": 300, "calculated_value": 4})"),
      Amounts(">=", "zarnel",
              R"({"bet_value": 100, "calculated_value": 9}, {"bet_value": 900, "calculated_value": 8})"),
      R"({"action_trigger_argument": {"relational_operator": ">="}})",
  });
  const auto amounts = [&](RewardTooltipEnum kind) {
    return SpinToWinBetRules::GetBetToCurrencyRewardMap(*tooltip, kind);
  };
  // The map is sorted by bet, so 100 comes first although the JSON names 500 before it.
  EXPECT_THAT(amounts(RewardTooltipEnum::Zarnel), ElementsAre(Pair(100, 2), Pair(500, 7.5), Pair(900, 8)));
  EXPECT_THAT(amounts(RewardTooltipEnum::Currency), ElementsAre(Pair(300, 4)));
  EXPECT_THAT(amounts(RewardTooltipEnum::RandomReward), IsEmpty());
}

}  // namespace
}  // namespace qs::zarnel
