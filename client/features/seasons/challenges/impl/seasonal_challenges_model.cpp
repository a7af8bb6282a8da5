#include "client/features/seasons/challenges/impl/seasonal_challenges_model.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/missions/active_objective.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/mission_notifications.h"
#include "client/features/missions/objective.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"

namespace qs::seasons {

using missions::MissionExtensions;
using missions::SeasonalChallengeObjective;
using rewards::RewardSourceType;
using rewards::RewardType;

bool SeasonalChallengeData::IsCompleted() const {
  return std::ranges::all_of(Objectives, [](const auto& milestone) {
    return milestone->Objective->Status == missions::MissionObjectiveStatusType::Completed &&
           !milestone->HasUncollectedRewards;
  });
}

void SeasonalChallengesModel::Initialize() {
  _uncollectedRewards.Updated += {this, &SeasonalChallengesModel::UpdateWithUncollectedRewards};
  _missions.ObjectivesCompleted += {this, &SeasonalChallengesModel::OnObjectivesCompleted};
  _missions.MissionsUpdatedPreprocess += {this, &SeasonalChallengesModel::Rebuild};
  FilterRewards();
}

void SeasonalChallengesModel::Reset() {
  _challenges.clear();
  _waitingBonus.reset();
  _unclaimedMilestones = 0;
  _bonusAmount = 0;
  _totalDuration = {};
  _hasUncollectedRewards.Set(false);
}

bool SeasonalChallengesModel::IsSwitchedOn() const {
  return _featureFlags.IsFeatureEnabled(app::FeatureFlags::ShowSeasonalChallenges) &&
         app::SeasonalChallengesAbExperiment::IsSeasonalChallengesEnabled(_abTests);
}

bool SeasonalChallengesModel::AreLoaded() const {
  return !IsSwitchedOn() ||
         (_missions.MissionsReceived().Value() && _uncollectedRewards.AnyUncollectedRewardsReceived());
}

bool SeasonalChallengesModel::IsFeatureAvailable() const {
  return IsSwitchedOn() &&
         std::ranges::any_of(_challenges, [](const auto& challenge) { return !challenge->Objectives.empty(); }) &&
         std::ranges::any_of(_missions.AllMissions(), MissionExtensions::IsSeasonalChallenge);
}

int SeasonalChallengesModel::CurrentCompletedChallengeAmount() const {
  return static_cast<int>(std::ranges::count_if(_challenges, [](const auto& each) { return each->IsCompleted(); }));
}

void SeasonalChallengesModel::UpdateWithUncollectedRewards() {
  FilterRewards();
  Rebuild();
}

void SeasonalChallengesModel::FilterRewards() {
  _collection.SetFilteringBySourceType(
      {RewardSourceType::SeasonalChallengeMissionObjective, RewardSourceType::SeasonalChallengeObjective});
}

void SeasonalChallengesModel::Rebuild() {
  ReadBonus();
  _challenges.clear();
  _unclaimedMilestones = 0;
  for (const auto& mission : _missions.AllMissions()) {
    if (!MissionExtensions::IsSeasonalChallengeMission(mission)) continue;
    if (_challenges.empty()) _totalDuration = mission->EndTime - mission->StartTime;
    _challenges.push_back(Build(*mission));
  }
  if (_unclaimedMilestones == 0 && _hasUncollectedRewards.Value()) {
    // A banner that still waits would lead to nothing.
    _notifications.DropPending<missions::SeasonalChallengeProgressNotification>();
  }
  _hasUncollectedRewards.Set(_unclaimedMilestones > 0);
  SeasonalChallengesUpdated();
}

void SeasonalChallengesModel::ReadBonus() {
  const auto& all = _missions.AllMissions();
  const auto mission = std::ranges::find_if(all, MissionExtensions::IsSeasonalChallenge);
  if (mission != all.end() && !(*mission)->Objectives.empty()) {
    const auto& promised = (*mission)->Objectives.front()->Rewards;
    const auto points = std::ranges::find(promised, RewardType::Zarnel, rewards::TypeOf);
    if (points != promised.end()) _bonusAmount = rewards::RewardExtensions::GetAmount(*points);
  }
  _waitingBonus.reset();
  for (const auto& each : _collection.UncollectedRewards()) {
    if (each->Source != RewardSourceType::SeasonalChallengeObjective) continue;
    if (rewards::TypeOf(each->Item) != RewardType::Zarnel) continue;
    _waitingBonus = each;
    break;
  }
}

std::shared_ptr<SeasonalChallengeData> SeasonalChallengesModel::Build(const missions::Mission& mission) {
  const auto waiting = _collection.UncollectedRewards().ToVector();
  const auto challenge = std::make_shared<SeasonalChallengeData>();
  challenge->Description = mission.Name;
  for (const auto& objective : mission.Objectives) {
    const auto milestone = std::make_shared<SeasonalChallengeObjective>();
    milestone->Objective = objective;
    milestone->Progress = MissionExtensions::CalculateMissionItemProgress(objective);
    milestone->HasUncollectedRewards =
        std::ranges::any_of(waiting, [&](const auto& each) { return each->LinkedId == objective->InstanceId; });
    if (milestone->HasUncollectedRewards) ++_unclaimedMilestones;
    challenge->Objectives.push_back(milestone);
  }
  if (!mission.Objectives.empty() && !mission.Objectives.back()->Targets.empty()) {
    const missions::ObjectiveTarget& last = *mission.Objectives.back()->Targets.front();
    challenge->TotalProgressAmount = last.TargetValue.value_or(0);
    challenge->CurrentProgressAmount = std::min(last.Value, challenge->TotalProgressAmount);
  }
  return challenge;
}

// The milestone's reward is new, so the list of uncollected rewards is fetched. Its update then rebuilds everything.
void SeasonalChallengesModel::OnObjectivesCompleted(const missions::ObjectiveList& objectives) {
  if (!IsFeatureAvailable()) return;
  if (std::ranges::any_of(objectives, [this](const auto& each) { return IsMilestone(*each); })) {
    _uncollectedRewards.GetUncollectedRewards();
  }
}

bool SeasonalChallengesModel::IsMilestone(const missions::Objective& objective) const {
  return std::ranges::any_of(_challenges, [&](const auto& challenge) {
    return std::ranges::any_of(challenge->Objectives,
                               [&](const auto& milestone) { return milestone->InstanceId() == objective.InstanceId; });
  });
}

}  // namespace qs::seasons
