#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "client/features/minigames/wheel/fortune_wheel.h"

namespace qs::snowy_adventure {

// One goal of a stage. The player fills it with candies and then gets its reward.
struct MilestoneConfig {
  int Index = 0;         // in its stage
  std::string ActionId;  // by which the server knows it
  std::int64_t RewardId = 0;
  std::int64_t RewardValue = 0;   // 0 for the wheel
  std::int64_t MaxValue = 0;      // the candies that it takes
  std::int64_t CurrentValue = 0;  // the candies that it has
  bool IsWheel = false;
  bool IsPending = false;      // the server is still working on its reward
  bool IsUncollected = false;  // it is full, and its reward waits for the player
  bool IsComplete = false;     // he has the reward
  bool IsPreviousCollected = false;

  bool IsFull() const { return CurrentValue == MaxValue; }
};

// The last milestone of a stage pays what its wheel shows.
struct StageWheel {
  minigames::FortuneWheel Prizes;
  bool IsLocked = true;  // there is nothing to win yet
};

// One stage of the character's growth.
struct StageConfig {
  int StageNumber = 0;  // from 1
  int StageCount = 0;
  std::int64_t StageId = 0;
  bool IsResettable = false;  // failed: its time has run out
  bool IsCompleted = false;
  std::int64_t TimeRemainingBeforeReset = 0;  // in seconds
  std::vector<MilestoneConfig> Milestones;
  StageWheel Wheel;
  std::int64_t RewardValue = 0;  // for the next reward popup

  bool IsLastStage() const { return StageNumber == StageCount; }
  // The first milestone that is not complete. Null if all are.
  const MilestoneConfig* OpenMilestone() const;
  // Null if the stage has none.
  const MilestoneConfig* WheelMilestone() const;
};

// What the home screen shows of the event's state.
struct HomeState {
  std::int64_t TimeRemaining = 0;  // of the event, in seconds
  bool FirstOpen = false;          // the player has never seen the event
  std::int64_t CandyQuantity = 0;
  std::int64_t MaxLimitCandy = 0;    // 0 for no limit
  bool HasUncollectedCandy = false;  // he has got candies and not seen them yet

  // What he does in slot games to get candies. The maximum is also the text of the goal, as a styled amount.
  std::int64_t MaxProgressBarValue = 0;
  std::int64_t CurrentProgressBarValue = 0;

  StageConfig Stage;         // the active one; the last one if all are done
  int ActiveSceneIndex = 0;  // of the stage; -1 if all are done
  // Of the daily reward, in seconds. Absent if its timer has never been started.
  std::optional<std::int64_t> DailyRewardTimeRemaining;
  std::shared_ptr<api::payments::ICatalog> Catalog;  // of candies; null if the event sells none
};

constexpr bool IsCandyLimitReached(std::int64_t quantity, std::int64_t limit) { return limit > 0 && quantity >= limit; }

}  // namespace qs::snowy_adventure
