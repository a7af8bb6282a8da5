#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "api/event_server/forward.h"
#include "client/features/minigames/whack_a_mole/records.h"
#include "client/features/minigames/wheel/fortune_wheel.h"

namespace qs::whack_a_mole {

// How the server names what a mole can hide. A name may have a suffix, such as "Next_lvl_2".
inline constexpr std::string_view kNextLevelItem = "Next_lvl";
inline constexpr std::string_view kMinusStage = "Minus_stage";
// The player's action that ends a stage. It pays the stage's wheel.
inline constexpr std::string_view kCompleteStage = "Complete_stage";

using ActionRewards = std::vector<std::shared_ptr<api::event_server::IActionReward>>;

// One prize of a stage.
struct GameReward {
  std::string Name;
  RewardType Type = RewardType::None;
  std::int64_t Amount = 0;
  int NumberOfRewards = 0;

  bool operator==(const GameReward&) const = default;
};

inline bool Contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

// These throw if there is none.
const api::event_server::Reward& FirstReward(const api::event_server::ActionReward& action);
const api::event_server::ActionReward& FindAction(const ActionRewards& actions, std::string_view text);

std::string ActionText(const api::event_server::ActionReward& action);

inline constexpr int kStages = 5;  // of an event
// Throws if there is no such stage. Stages count from 0.
RewardType NextLevelItemOf(int stage);

std::vector<GameReward> RewardsOfActions(const ActionRewards& actions);
// What only moles bring. `keys` names the moles of the stage.
std::vector<GameReward> RewardsOfMoles(const std::vector<std::string>& keys, int stage);
minigames::FortuneWheel WheelOf(const api::event_server::Reward& reward);
// The amounts on a wheel.
std::vector<std::int64_t> SectorValues(const api::event_server::Reward& reward);

}  // namespace qs::whack_a_mole
