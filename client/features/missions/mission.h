#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/time.h"
#include "client/features/missions/objective.h"
#include "client/features/rewards/wrapped_reward.h"

namespace qs::missions {

// Whether it can be played in every game, or in some.
enum class MissionType { Wild, Slot };

// A mission as the whole client knows it.
struct Mission {
  // Throws ArgumentException for a source without its completion time or one of its lists, and FormatException for a
  // game that is no number.
  void Construct(const std::shared_ptr<api::missions::IMission>& source);
  // With lists of its own that hold the same objectives and rewards. Reminder, retry and picture stay empty.
  std::shared_ptr<Mission> GetCopy() const;

  // A persistent mission needs a reward for each objective, since its map shows one at every stop.
  bool IsValid() const;

  MissionType Type() const;
  int CompletedObjectiveCount() const;
  int TotalObjectiveCount() const { return static_cast<int>(Objectives.size()); }
  float ProgressPercentage() const;  // of the objective that is farthest; 0 without objectives
  // Unknown where some are completed and none is in progress.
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

// An objective of which the backend told progress.
struct UpdatedObjectiveEventPayload {
  std::shared_ptr<Objective> CachedObjective;
  std::shared_ptr<Objective> UpdatedObjective;
};

struct MissionRequestResult {
  std::vector<std::shared_ptr<Mission>> Missions;
};

struct MissionExtension {
  static bool IsValidForGameId(const std::shared_ptr<const Mission>& mission, int gameId);
  // One after the other, never summed.
  static std::vector<std::shared_ptr<rewards::IWrappedReward>> GetAllRewardsByType(
      const Seq<std::shared_ptr<Objective>>& objectives,
      const std::vector<rewards::WrappedRewardType>& supportedRewardTypes);
};

}  // namespace qs::missions
