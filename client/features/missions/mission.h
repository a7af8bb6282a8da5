#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/time.h"
#include "client/features/missions/objective.h"
#include "client/features/rewards/wrapped_reward.h"

namespace qs::missions {

// Whether a mission can be played in every game (Wild) or only in some (Slot).
enum class MissionType { Wild, Slot };

// The client's model of a mission.
struct Mission {
  // Throws ArgumentException if the source lacks its completion time or one of its lists, and FormatException if a game
  // id is not a number.
  void Construct(const std::shared_ptr<api::missions::IMission>& source);
  // The copy has its own lists but shares the objectives and rewards. Reminder, retry and image URL are left empty.
  std::shared_ptr<Mission> GetCopy() const;

  // A persistent mission needs a reward for each objective, since its bar shows one at every milestone.
  bool IsValid() const;

  MissionType Type() const;
  int CompletedObjectiveCount() const;
  int TotalObjectiveCount() const { return static_cast<int>(Objectives.size()); }
  float ProgressPercentage() const;  // of the most advanced objective; 0 without objectives
  // Returns Unknown if only some objectives are completed and none is in progress.
  MissionObjectiveStatusType ProgressStatus() const;

  int Id = 0;
  std::string InstanceId;
  int TemplateId = 0;
  std::string TemplateName;
  std::string TemplateDescription;
  std::string Name;
  std::optional<std::string> DisplayType;
  bool HasTimedObjectives = false;
  DateTime StartTime;
  DateTime EndTime;
  std::optional<DateTime> ReminderTimestampBeforeMissionEnd;
  bool CompletionTimeEnabled = false;
  TimeSpan CompletionDuration;
  std::optional<DateTime> CompletionStartTime;
  std::optional<DateTime> CompletionEndTime;
  api::shared::GameAssignmentType GameAssignment{};
  std::vector<int> GameIds;
  std::vector<std::shared_ptr<Objective>> Objectives;
  std::vector<std::shared_ptr<rewards::IReward>> Rewards;
  std::vector<std::shared_ptr<api::missions::IObjectiveCountReward>> ObjectiveCountRewards;
  std::string AssetName;
  bool ShouldHideTimer = false;
  std::shared_ptr<api::missions::IMissionReplayability> Replayability;
  std::shared_ptr<api::missions::IMissionRetry> Retry;
  std::string ImageUrl;
};

// An objective for which the backend reported progress.
struct UpdatedObjectiveEventPayload {
  std::shared_ptr<Objective> CachedObjective;
  std::shared_ptr<Objective> UpdatedObjective;
};

struct MissionRequestResult {
  std::vector<std::shared_ptr<Mission>> Missions;
};

struct MissionExtension {
  static bool IsValidForGameId(const std::shared_ptr<const Mission>& mission, int gameId);
  // Lists the matching rewards separately, without summing them.
  static std::vector<std::shared_ptr<const rewards::WrappedReward>> GetAllRewardsByType(
      const Seq<std::shared_ptr<Objective>>& objectives,
      const std::vector<rewards::WrappedRewardType>& supportedRewardTypes);
};

}  // namespace qs::missions
