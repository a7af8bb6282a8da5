/*
 * Turns the event server's action rewards and mole keys into the prizes that screens present and
 * into the stage's wheel. An action's text decides the type of its prize, and its first reward
 * gives the amount. Prizes that only moles bring are counted from the keys instead, since the
 * actions yield none for them. A part that a prize or wheel cannot do without ends in an
 * exception, while an action of no known type is passed over.
 */
#include "client/features/minigames/whack_a_mole/impl/game_rewards.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "api/event_server/records.h"
#include "base/exception.h"
#include "base/parse_number.h"
#include "client/features/minigames/required_part.h"

namespace qs::whack_a_mole {
namespace {

using minigames::Require;
using minigames::RequireFirst;

// Currencies must match in full, so "Coins_1_big" has no type here. Hammers and nets match
// anywhere in the text.
RewardType TypeOf(std::string_view action) {
  static constexpr std::pair<std::string_view, RewardType> kCurrencies[] = {{"Coins_1", RewardType::CoinStackSmall},
                                                                            {"Coins_2", RewardType::CoinStackMiddle},
                                                                            {"Coins_3", RewardType::CoinStackLarge},
                                                                            {"Coins_4", RewardType::CoinStackLarge},
                                                                            {"Coins_5", RewardType::CoinStackLarge},
                                                                            {"Gems_1", RewardType::Gems},
                                                                            {"Gems_2", RewardType::Gems},
                                                                            {"Zarnel", RewardType::Zarnel}};
  const auto found = std::ranges::find(kCurrencies, action, &std::pair<std::string_view, RewardType>::first);
  if (found != std::end(kCurrencies)) return found->second;
  // The plural has to be tested first: "Hammers" also contains "Hammer" and would otherwise count
  // as a single one.
  if (Contains(action, "Hammers") || Contains(action, "Nets")) return RewardType::Collectibles;
  if (Contains(action, "Hammer") || Contains(action, "Net")) return RewardType::Collectible;
  return RewardType::None;
}

int CountContaining(const std::vector<std::string>& keys, std::string_view part) {
  return static_cast<int>(std::ranges::count_if(keys, [&](const std::string& each) { return Contains(each, part); }));
}

}  // namespace

const api::event_server::Reward& FirstReward(const api::event_server::ActionReward& action) {
  return RequireFirst(action.Rewards, "reward for " + ActionText(action));
}

const api::event_server::ActionReward& FindAction(const ActionRewards& actions, std::string_view text) {
  const auto found = std::ranges::find(actions, text, [](const auto& each) { return ActionText(*each); });
  if (found == actions.end()) throw Exception("A stage has no rewards for " + std::string(text) + ".");
  return **found;
}

// An action without its inner part gives an empty text, which has no type, so RewardsOfActions
// skips it.
std::string ActionText(const api::event_server::ActionReward& action) {
  return action.Action ? action.Action->Text : std::string();
}

RewardType NextLevelItemOf(int stage) {
  // The cast below relies on NextLevel1 to NextLevel5 being consecutive: stage 2 gives NextLevel3.
  // Stage 5 would run on into ZarnelBoost.
  if (stage < 0 || stage >= kStages) throw ArgumentOutOfRangeException("There is no stage " + std::to_string(stage));
  return static_cast<RewardType>(static_cast<int>(RewardType::NextLevel1) + stage);
}

std::vector<GameReward> RewardsOfActions(const ActionRewards& actions) {
  std::vector<GameReward> rewards;
  for (const auto& each : actions) {
    const std::string name = ActionText(*each);
    const RewardType type = TypeOf(name);
    // This comes before anything is required of the reward, so an action such as "Complete_stage"
    // needs no item or amount here.
    if (type == RewardType::None) continue;
    if (IsHammer(type)) {
      // Merges a hammer into an earlier prize whose name contains its own. "Hammers" and then
      // "Hammer" become one prize with a count of 2 and the first one's amount; in the opposite
      // order they stay two.
      const auto similar = std::ranges::find_if(rewards, [&](const auto& known) { return Contains(known.Name, name); });
      if (similar != rewards.end()) {
        ++similar->NumberOfRewards;
        continue;
      }
    }
    const auto& item = Require(FirstReward(*each).Item, "item for a reward");
    if (IsHammer(type)) {
      // The quantity comes as text. One that is no number counts as a single hammer.
      const int quantity = TryParseNumber<int>(item.Quantity).value_or(1);
      rewards.push_back({.Name = name, .Type = type, .Amount = quantity, .NumberOfRewards = 1});
    } else {
      rewards.push_back(
          {.Name = name, .Type = type, .Amount = Require(item.Value, "amount for a reward").Integer.value_or(0)});
    }
  }
  return rewards;
}

// The next-level item always leads the list, even with a count of 0, while the minus-stage prize
// appears only if a mole hides one. Suffixes don't matter to the count: "Next_lvl_1" and
// "Next_lvl_2" make 2.
std::vector<GameReward> RewardsOfMoles(const std::vector<std::string>& keys, int stage) {
  std::vector<GameReward> rewards{{.Name = std::string(kNextLevelItem) + std::to_string(stage + 1),
                                   .Type = NextLevelItemOf(stage),
                                   .NumberOfRewards = CountContaining(keys, kNextLevelItem)}};
  if (const int count = CountContaining(keys, kMinusStage)) {
    rewards.push_back({.Name = std::string(kMinusStage), .Type = RewardType::MinusStage, .NumberOfRewards = count});
  }
  return rewards;
}

std::vector<std::int64_t> SectorValues(const api::event_server::Reward& reward) {
  const auto& value = Require(Require(reward.Item, "item for a wheel").Value, "sectors for a wheel");
  if (!value.Elements) throw Exception("The event has no sectors for a wheel.");
  std::vector<std::int64_t> values;
  for (const auto& each : *value.Elements) {
    if (const auto amount = Require(each->Value, "amount for a sector").Integer) values.push_back(*amount);
  }
  return values;
}

minigames::FortuneWheel WheelOf(const api::event_server::Reward& reward) {
  minigames::FortuneWheel wheel;
  for (const std::int64_t each : SectorValues(reward)) wheel.Sectors.push_back({.Value = each});
  // The item can be used unchecked only because SectorValues has thrown if there is none. An index
  // of -1 points at no sector.
  wheel.AwardedIndex = reward.Item->AwardedIndex.value_or(-1);
  return wheel;
}

}  // namespace qs::whack_a_mole
