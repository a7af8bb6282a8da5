/*
 * Turns the API's mission into the client's model and derives the mission's state from it.
 * Construct copies the plain fields, insists on the required parts, converts the objectives and
 * gives them their target game. The queries on Mission cache nothing: they work out their answer
 * from the current fields, so a changed objective status shows at the next call. MissionExtension
 * adds a game check and a search for rewards across several objectives.
 */
#include "client/features/missions/mission.h"

#include <algorithm>

#include "base/collection_utils.h"
#include "base/parse_number.h"
#include "client/features/missions/mission_display_type.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/rewards/wrapped_reward_extension.h"

namespace qs::missions {
namespace {

using api::shared::GameAssignmentType;

// Only an absent list throws; a list that is present but empty passes. The result refers into the
// optional, so it must not outlive the source.
template <class T>
const T& Require(const std::optional<T>& value, const char* name) {
  if (!value) throw ArgumentException(std::string("A mission came without its ") + name);
  return *value;
}

}  // namespace

void Mission::Construct(const std::shared_ptr<api::missions::IMission>& source) {
  Id = source->Id;
  Name = source->Name;
  InstanceId = source->InstanceId;
  TemplateId = source->TemplateId;
  TemplateName = source->TemplateName;
  TemplateDescription = source->TemplateDescription;
  DisplayType = source->DisplayType;
  HasTimedObjectives = source->HasTimedObjectives;
  ShouldHideTimer = source->HideTimer;
  StartTime = source->StartTime;
  EndTime = source->EndTime;
  GameAssignment = source->GameAssignment;
  AssetName = source->AssetId;

  // The loop below appends, so without this a second Construct would keep the ids of the first.
  GameIds.clear();
  for (const auto& id : Require(source->GameIds, "games")) GameIds.push_back(ParseNumber<int>(id));
  Objectives = CreateConcreteListFromInterface<Objective>(Require(source->Objectives, "objectives"));
  Rewards = Require(source->Rewards, "rewards");
  Replayability = source->Replayable;
  ObjectiveCountRewards = Require(source->ObjectiveCountRewards, "objective-count rewards");

  const auto& completionTime = source->CompletionTime;
  // Checked before the fields below dereference it. The fields above are already assigned when
  // this throws, so a mission whose Construct failed is only partly filled.
  if (!completionTime) throw ArgumentException("A mission came without its completion time");
  Retry = completionTime->Retry;
  CompletionTimeEnabled = completionTime->Enabled;
  // A missing duration becomes zero seconds, whereas missing start and end times stay empty.
  CompletionDuration = TimeSpan::FromSeconds(completionTime->Duration.value_or(0));
  CompletionStartTime = completionTime->StartTs;
  CompletionEndTime = completionTime->EndTs;
  ImageUrl = source->ImageUrl;
  ReminderTimestampBeforeMissionEnd = source->ReminderTimestampBeforeMissionEnd;

  std::optional<int> targetGameId;
  // With game ids 12 and 40 each objective targets game 12, and with no ids it targets 0. A
  // mission for all games leaves the target empty instead.
  if (GameAssignment != GameAssignmentType::All) targetGameId = GameIds.empty() ? 0 : GameIds.front();
  for (const auto& objective : Objectives) objective->TargetGameId = targetGameId;
}

std::shared_ptr<Mission> Mission::GetCopy() const {
  auto copy = std::make_shared<Mission>(*this);
  copy->ReminderTimestampBeforeMissionEnd.reset();
  copy->Retry.reset();
  copy->ImageUrl.clear();
  return copy;
}

bool Mission::IsValid() const {
  // Other kinds, and missions without a display type, pass unchecked. A persistent mission fails
  // if one objective has no rewards or has a null among them.
  if (DisplayType != MissionDisplayType::PersistenceV3) return true;
  return std::ranges::all_of(Objectives, [](const auto& objective) {
    return !objective->Rewards.empty() && std::ranges::find(objective->Rewards, nullptr) == objective->Rewards.end();
  });
}

MissionType Mission::Type() const {
  return GameAssignment == GameAssignmentType::All ? MissionType::Wild : MissionType::Slot;
}

int Mission::CompletedObjectiveCount() const {
  return static_cast<int>(std::ranges::count_if(Objectives, HasStatus(MissionObjectiveStatusType::Completed)));
}

float Mission::ProgressPercentage() const {
  float progress = 0;
  for (const auto& objective : Objectives) {
    progress = std::max(progress, MissionExtensions::CalculateMissionItemProgress(objective));
  }
  return progress;
}

MissionObjectiveStatusType Mission::ProgressStatus() const {
  using enum MissionObjectiveStatusType;
  // The order matters: one objective in progress outweighs completed and untouched ones beside it.
  // Without objectives the next test holds trivially, so the status is Completed, in line with
  // MissionExtensions::IsComplete.
  if (std::ranges::any_of(Objectives, HasStatus(InProgress))) return InProgress;
  if (std::ranges::all_of(Objectives, HasStatus(Completed))) return Completed;
  if (std::ranges::all_of(Objectives, HasStatus(NotStarted))) return NotStarted;
  return Unknown;
}

bool MissionExtension::IsValidForGameId(const std::shared_ptr<const Mission>& mission, int gameId) {
  if (!mission) return false;
  // A mission for all games matches whatever its id list holds, even an empty one.
  return mission->GameAssignment == GameAssignmentType::All ||
         std::ranges::find(mission->GameIds, gameId) != mission->GameIds.end();
}

std::vector<std::shared_ptr<const rewards::WrappedReward>> MissionExtension::GetAllRewardsByType(
    const Seq<std::shared_ptr<Objective>>& objectives,
    const std::vector<rewards::WrappedRewardType>& supportedRewardTypes) {
  std::vector<std::shared_ptr<const rewards::WrappedReward>> found;
  for (const auto& objective : objectives) {
    for (const auto& reward : rewards::WrappedRewardExtension::ToWrappedRewards(objective->Rewards)) {
      if (std::ranges::find(supportedRewardTypes, reward->Type) != supportedRewardTypes.end()) found.push_back(reward);
    }
  }
  return found;
}

}  // namespace qs::missions
