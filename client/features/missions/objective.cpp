/*
 * Turns the objective records of the API into the client's own objects and copies them.
 * Objective::Construct takes over the plain fields, then the completion time, then the four lists,
 * each of which has to be present. Clone starts from a member-wise copy and replaces the parts
 * that must not be shared.
 */
#include "client/features/missions/objective.h"

#include "base/collection_utils.h"

namespace qs::missions {
namespace {

template <class T>
const std::vector<T>& Require(const std::optional<std::vector<T>>& list, const char* name) {
  // Only an absent list is an error; an empty one passes. The result refers into the source, which
  // has to outlive its use.
  if (!list) throw ArgumentException(std::string("An objective came without its ") + name);
  return *list;
}

template <class T>
std::vector<std::shared_ptr<T>> Copies(const std::vector<std::shared_ptr<T>>& originals) {
  std::vector<std::shared_ptr<T>> copies;
  // Copies the elements, not just the pointers, so no element may be null.
  for (const auto& each : originals) copies.push_back(std::make_shared<T>(*each));
  return copies;
}

}  // namespace

void ObjectiveTarget::Construct(const std::shared_ptr<api::missions::IMissionObjectiveTarget>& source) {
  Type = source->Type.value_or(MissionObjectiveTargetType::Unknown);
  Value = source->Value;
  TargetValue = source->TargetValue;
}

void MissionObjectiveLimit::Construct(const std::shared_ptr<api::missions::IMissionObjectiveLimit>& source) {
  Type = source->Type.value_or(MissionObjectiveLimitType::Unknown);
  Value = source->Value;
  LimitValue = source->LimitValue;
  Reached = source->Reached;
}

std::shared_ptr<MissionObjectiveCompletionTime> TimedMissionObjectivesExtensions::GetMissionObjectiveCompletionTime(
    api::missions::IMissionCompletionTime& source) {
  auto completionTime = std::make_shared<MissionObjectiveCompletionTime>();
  completionTime->Construct(source);
  return completionTime;
}

void Objective::Construct(const std::shared_ptr<api::missions::IMissionObjective>& source) {
  InstanceId = source->InstanceId;
  TemplateId = source->TemplateId;
  Name = source->Name;
  Description = source->Description;
  Status = source->Status;
  Type = source->Type;

  const auto& completionTime = source->CompletionTime;
  // A disabled completion time is still stored below, so test this flag, not the pointer, to learn
  // whether the objective is timed.
  IsTimedObjective = completionTime && completionTime->Enabled;
  MissionCompletionTime =
      completionTime ? TimedMissionObjectivesExtensions::GetMissionObjectiveCompletionTime(*completionTime) : nullptr;

  // A missing list throws when the fields above are already set, which leaves the objective partly
  // filled.
  Targets = CreateConcreteListFromInterface<ObjectiveTarget>(Require(source->Targets, "targets"));
  Limits = CreateConcreteListFromInterface<MissionObjectiveLimit>(Require(source->Limits, "limits"));
  Rewards = Require(source->Rewards, "rewards");
  Conditions = Require(source->Conditions, "conditions");
}

std::shared_ptr<Objective> Objective::Clone() const {
  auto clone = std::make_shared<Objective>(*this);
  clone->Targets = Copies(Targets);
  clone->Limits = Copies(Limits);
  return clone;
}

}  // namespace qs::missions
