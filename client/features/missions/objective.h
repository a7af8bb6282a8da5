#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/missions/records.h"
#include "client/features/rewards/reward_types.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app

namespace qs::missions {

struct ActiveObjective;
struct Objective;
class TimedMissionObjectiveTimerViewModel;

using api::missions::MissionObjectiveLimitType;
using api::missions::MissionObjectiveStatusType;
using api::missions::MissionObjectiveTargetType;
using api::missions::MissionObjectiveType;

// A counter of an objective.
struct ObjectiveTarget {
  void Construct(const std::shared_ptr<api::missions::IMissionObjectiveTarget>& source);

  MissionObjectiveTargetType Type{};
  std::int64_t Value = 0;
  std::optional<std::int64_t> TargetValue;
};

// A cap of an objective.
struct MissionObjectiveLimit {
  void Construct(const std::shared_ptr<api::missions::IMissionObjectiveLimit>& source);

  MissionObjectiveLimitType Type{};
  std::int64_t Value = 0;
  std::int64_t LimitValue = 0;
  bool Reached = false;
};

// The time in which a timed objective has to be completed.
struct MissionObjectiveCompletionTime : api::missions::MissionCompletionTime {
  void Construct(api::missions::IMissionCompletionTime& source) { static_cast<MissionCompletionTime&>(*this) = source; }
  // Call when the player has started the objective.
  void UpdateCompletionTime(api::missions::IMissionCompletionTime& source) {
    StartTs = source.StartTs;
    EndTs = source.EndTs;
  }
};

struct TimedMissionObjectivesExtensions {
  static std::shared_ptr<MissionObjectiveCompletionTime> GetMissionObjectiveCompletionTime(
      api::missions::IMissionCompletionTime& source);
  // Null if the objective has no completion time. An end time that has passed counts as not started.
  static std::shared_ptr<TimedMissionObjectiveTimerViewModel> GetTimerViewModelForTimedMissionObjective(
      const Objective& objective, app::IServerTimeProvider& serverTime, app::ITimeManager& timeManager);
  // A countdown is only shown for an objective that cannot be played in several games.
  static bool IsTimedObjectivesSupported(const ActiveObjective& objective);
};

// What the player has to do for a mission.
struct Objective {
  // The owning mission sets the game. Throws ArgumentException if the source lacks one of its lists.
  void Construct(const std::shared_ptr<api::missions::IMissionObjective>& source);
  // The clone has its own targets and limits, but shares the completion time.
  std::shared_ptr<Objective> Clone() const;

  std::string InstanceId;
  std::string Name;
  std::string Description;
  std::optional<int> TargetGameId;
  std::int64_t TemplateId = 0;
  bool IsTimedObjective = false;
  std::shared_ptr<MissionObjectiveCompletionTime> MissionCompletionTime;  // may be null or disabled if not timed
  MissionObjectiveStatusType Status{};
  MissionObjectiveType Type{};
  std::vector<std::shared_ptr<ObjectiveTarget>> Targets;
  std::vector<std::shared_ptr<MissionObjectiveLimit>> Limits;
  std::vector<std::shared_ptr<rewards::IReward>> Rewards;
  std::vector<std::shared_ptr<api::shared::IRequirement>> Conditions;
};

// A predicate for lists of objectives.
inline auto HasStatus(MissionObjectiveStatusType status) {
  return [status](const std::shared_ptr<Objective>& objective) { return objective->Status == status; };
}

}  // namespace qs::missions
