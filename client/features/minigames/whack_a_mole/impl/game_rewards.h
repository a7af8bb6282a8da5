#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "api/event_server/forward.h"
#include "base/exception.h"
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

struct FortuneWheel {
  std::vector<minigames::FortuneWheelReward> Sectors;
  std::int64_t AwardedIndex = 0;  // -1 if the server has awarded none
  bool IsPending = false;         // the player has completed its stage, but not spun it

  // Empty if the awarded index is no sector.
  std::optional<std::int64_t> AwardedValue() const;
};

inline bool Contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

// The event server describes a stage in full, so a missing part is an error. These throw it.
template <class T>
const T& Require(const std::shared_ptr<T>& part, const char* name) {
  if (!part) throw Exception(std::string("The event has no ") + name + ".");
  return *part;
}
const api::event_server::Reward& FirstReward(const api::event_server::ActionReward& action);
const api::event_server::ActionReward& FindAction(const ActionRewards& actions, std::string_view text);

std::string ActionText(const api::event_server::ActionReward& action);

// Throws if the event has no such stage. Stages count from 0.
RewardType NextLevelItemOf(int stage);

std::vector<GameReward> RewardsOfActions(const ActionRewards& actions);
// What only moles bring. `keys` names the moles of the stage.
std::vector<GameReward> RewardsOfMoles(const std::vector<std::string>& keys, int stage);
FortuneWheel WheelOf(const api::event_server::Reward& reward);
// The amounts on a wheel.
std::vector<std::int64_t> SectorValues(const api::event_server::Reward& reward);

}  // namespace qs::whack_a_mole
