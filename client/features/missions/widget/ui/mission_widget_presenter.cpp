/*
 * Decides what the mission widget shows and keeps it in step with the missions, the bet and the UI
 * state. CheckWidgetState rebuilds the mission lists and derives a state from them, and
 * ShowWidgetState turns that state into a panel. Both lists are caches between such rebuilds, and
 * the bet locks, the chase timer and the event handlers work on them. Coins from rewards wait in
 * _coinIncrements until their animation ends or the completed objectives are settled, and progress
 * on premium missions, chases and seasonal challenges is passed on as notifications.
 */
#include "client/features/missions/widget/ui/mission_widget_presenter.h"

#include <algorithm>
#include <iterator>

#include "api/shared/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/missions/active_objective.h"
#include "client/features/missions/eligibility_extension.h"
#include "client/features/missions/mission_chase_model.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/mission_notifications.h"
#include "client/features/missions/missions_notifications_model_extensions.h"
#include "client/features/missions/premium_mission_notification_manager.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/rewards/allocated_items/zarnel_boosts_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/reward_type_extensions.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/seasons/challenges/seasonal_challenges_model.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/root_view_manager_extensions.h"

namespace qs::missions {
namespace {

using rewards::RewardType;

// Returns null if no mission holds the objective; if several do, the first in the list wins.
std::shared_ptr<Mission> FindMissionOf(const MissionList& missions, const std::string& objectiveId) {
  const auto found = std::ranges::find_if(
      missions, [&](const auto& each) { return MissionExtensions::GetObjectiveById(each, objectiveId) != nullptr; });
  return found == missions.end() ? nullptr : *found;
}

}  // namespace

void MissionWidgetPresenter::Initialize() {
  // The clocks and the orientation are handed over before the first check, since showing missions
  // may build countdowns that depend on them.
  View().SetupModelReferences(_serverTime, _timeManager);
  View().SetIsPortrait(_orientation.IsInPortraitGame());
  // The events subscribed to below only tell of later changes, so the present state is shown once
  // here.
  CheckCurrentWidgetState();

  _missionsModel.ObjectivesUpdated += {this, &MissionWidgetPresenter::OnObjectivesUpdated};
  _missionsModel.ObjectivesCompleted += {this, &MissionWidgetPresenter::OnObjectivesCompleted};
  _missionsModel.MissionsUpdatedPostprocess += {this, &MissionWidgetPresenter::CheckCurrentWidgetState};
  _missionsModel.MissionRewarded += {this, &MissionWidgetPresenter::OnMissionRewarded};
  _missionsModel.GetMissionsFailed += {this, &MissionWidgetPresenter::OnGetMissionsFailed};
  _uiState.State().OnChange += {this, &MissionWidgetPresenter::OnStateModelChanged};
  View().CreateCollectionAnimation += {this, &MissionWidgetPresenter::CreateNotificationAnimation};
  View().MissionCompletedAnimationFinished += {this, &MissionWidgetPresenter::OnMissionCompletedAnimationFinished};
  View().OnObjectiveExpired += {this, &MissionWidgetPresenter::CheckCurrentWidgetState};
}

MissionWidgetState MissionWidgetPresenter::CheckWidgetState() {
  using enum MissionWidgetState;
  if (!_missionsModel.MissionsReceived().Value()) return NoMissions;
  SetCurrentMissions();
  if (_availableMissions.empty()) return NoMissions;
  // The empty list has to be ruled out before this line: all_of is true for an empty range, and
  // having no missions would be reported as having completed them all.
  if (std::ranges::all_of(_availableMissions, MissionExtensions::IsComplete)) return AllMissionsCompleted;
  if (_currentMissions.empty()) return OtherMissions;

  const auto bet = _player.BetConfiguration();
  // A null bet is passed on too, which ends the subscription to the previous one. Without a bet
  // configuration the result is FailedMission, even though there are missions for this game.
  FollowBet(bet);
  return bet ? CurrentMission : FailedMission;
}

void MissionWidgetPresenter::ShowWidgetState(MissionWidgetState state) {
  NotifyIfPremiumMissionAvailableInLobby();
  switch (state) {
    case MissionWidgetState::NoMissions:
      return View().ShowNoMissionsAvailableWidget();
    case MissionWidgetState::AllMissionsCompleted:
      return View().ShowAllMissionsCompletedWidget();
    case MissionWidgetState::OtherMissions:
      return View().ShowNoCurrentMissionWidget(_availableMissions);
    case MissionWidgetState::CurrentMission:
      return ShowCurrentMissions();
    case MissionWidgetState::FailedMission:
      return View().ShowGetMissionsFailedWidget();
  }
}

// Daily missions come first, followed by the valid chase if there is one: two daily missions and a
// chase give three entries. Only without a valid chase are the completed ones looked up, and they
// must still be available by server time.
MissionList MissionWidgetPresenter::GetAvailableMissions() const {
  MissionList missions = _missionsModel.DailyMissions();
  if (_missionChaseModel.HasValidMissionChase()) {
    missions.push_back(_missionChaseModel.CurrentMissionChase());
    return missions;
  }
  // A chase that is completed still counts, like a daily mission.
  const DateTime now = _serverTime.Time().Now();
  std::ranges::copy_if(_missionsModel.AllMissions(), std::back_inserter(missions), [now](const auto& each) {
    return MissionExtensions::IsMissionChase(each) && MissionExtensions::IsComplete(each) &&
           MissionExtensions::IsMissionAvailable(each, now);
  });
  return missions;
}

// Rebuilds both lists, the second as a subset of the first. In a session of game A, an uncompleted
// mission for games A and B is current, while a mission for B alone or a completed one for A is
// merely available. Outside a game session nothing is current.
void MissionWidgetPresenter::SetCurrentMissions() {
  _availableMissions = GetAvailableMissions();
  _currentMissions.clear();
  if (!_currentGameSession.IsActive()) return;
  std::ranges::copy_if(_availableMissions, std::back_inserter(_currentMissions), [this](const auto& mission) {
    return std::ranges::count(mission->GameIds, _currentGameSession.GameId()) > 0 &&
           !MissionExtensions::IsComplete(mission);
  });
}

void MissionWidgetPresenter::ShowCurrentMissions() {
  View().CreateMissionWidgetLists(GetBetLocks());
  View().ShowMissionWidgets();
  // This follows the showing because a widget ignores a chase timer while its state selector
  // reports no active mission timer.
  SetMissionChaseTimer();
}

std::shared_ptr<Mission> MissionWidgetPresenter::CurrentMissionChase() const {
  const auto found = std::ranges::find_if(_currentMissions, MissionExtensions::IsMissionChase);
  return found == _currentMissions.end() ? nullptr : *found;
}

void MissionWidgetPresenter::SetMissionChaseTimer() {
  const auto mission = CurrentMissionChase();
  if (!mission) return;
  // The presenter holds one chase timer at a time, so the previous one is disposed of before
  // another is made.
  if (const auto old = std::exchange(_missionChaseTimer, nullptr)) old->Dispose();
  // _currentMissions is a cache and may still hold a chase that the model no longer regards as
  // valid, so the model is asked before its chase is dereferenced.
  if (!_missionChaseModel.HasValidMissionChase()) return;
  const Mission& chase = *_missionChaseModel.CurrentMissionChase();
  _missionChaseTimer =
      Make<MissionChaseTimerViewModel>(_timeManager, _serverTime, _missionsModel.MissionsExpirationTime().Value(),
                                       chase.CompletionEndTime, chase.CompletionDuration);
  View().SetMissionChaseTimer(*mission, _missionChaseTimer);
}

void MissionWidgetPresenter::FollowBet(const std::shared_ptr<slots::IBetConfiguration>& bet) {
  const auto followed = _followedBet.lock();
  // CheckWidgetState may pass the same bet many times. Without this comparison each pass would
  // subscribe again, and one change of the bet would be handled repeatedly.
  if (followed == bet) return;
  // The followed bet is held weakly, so it may be gone by now; then there is nothing to
  // unsubscribe from.
  if (followed) followed->TotalBetChanged -= {this, &MissionWidgetPresenter::OnBetChanged};
  if (bet) bet->TotalBetChanged += {this, &MissionWidgetPresenter::OnBetChanged};
  _followedBet = bet;
}

// With no objective or no bet configuration the answer is unlocked, as there is nothing to judge
// by.
bool MissionWidgetPresenter::IsBetLocked(const std::shared_ptr<const Objective>& objective) const {
  const auto bet = _player.BetConfiguration();
  return objective && bet && !EligibilityExtension::DoesQualifyForBet(objective, bet->TotalBet());
}

MissionWidgetPresenter::BetLocks MissionWidgetPresenter::GetBetLocks() const {
  BetLocks locks;
  for (const auto& each : _currentMissions) {
    // The lock of a mission is that of its first uncompleted objective, the same one that a widget
    // picks when it synchronises with its mission.
    locks.emplace(each, IsBetLocked(MissionExtensions::GetFirstUncompletedObjective(each)));
  }
  return locks;
}

void MissionWidgetPresenter::UpdateActiveMissionsWithCurrentBet(bool shouldReset) {
  if (!_currentMissions.empty()) View().UpdateMissionStatusForBet(GetBetLocks(), shouldReset);
}

void MissionWidgetPresenter::OnStateModelChanged(const std::shared_ptr<const app::StateProperties>&) {
  const app::UIState rootState = _uiState.GetLocationOfLayer(app::UILayer::Root);
  // The exchange stores the new root state and yields the previous one, so changes in other layers
  // that leave the root as it was do not trigger a check.
  if (std::exchange(_lastRootState, rootState) != rootState) CheckCurrentWidgetState();
}

void MissionWidgetPresenter::OnObjectivesUpdated(const std::vector<UpdatedObjectiveEventPayload>& changes) {
  // This precedes the early return, so the notice is also given when no mission of the current
  // game is being shown.
  NotifyIfPrerequisiteObjectiveProgress(changes);
  if (_currentMissions.empty()) return;
  // The progress may have completed a mission, which then drops out of the list and gets no update
  // below.
  SetCurrentMissions();

  MissionWidgetQueueManager::ObjectivesToMissions updated;
  for (const auto& mission : _currentMissions) {
    const auto found = std::ranges::find_if(changes, [&](const auto& change) {
      return MissionExtensions::GetObjectiveById(mission, change.CachedObjective->InstanceId) != nullptr;
    });
    // The match is made by the id of the cached objective, but the updated one is the key, as the
    // widgets are to receive the new progress. A mission contributes the first change that matches
    // it.
    if (found != changes.end()) updated[found->UpdatedObjective] = mission;
  }
  View().UpdateObjectives(std::move(updated));
}

void MissionWidgetPresenter::OnObjectivesCompleted(const ObjectiveList& objectives) {
  // Done for the whole batch up front, as the loop below skips objectives that belong to no
  // available mission.
  NotifyIfSeasonalChallengeProgressed(objectives);

  MissionWidgetView::CompletedObjectives completed;
  for (const auto& objective : objectives) {
    const auto mission = FindMissionOf(_availableMissions, objective->InstanceId);
    if (!mission) continue;
    completed.emplace_back(objective, mission);
    // The coins are deferred before the view gets the objectives, so the increment is already in
    // place when the view asks for an animation of the reward.
    for (const auto& each : objective->Rewards) DeferCoins(each);
    ProcessMissionObjectiveOrbRewards(objective->Rewards);
    NotifyIfMissionChaseCompleted(*objective);
    NotifyIfPremiumMissionAvailableInLobby();
  }
  if (completed.empty()) return;
  View().EnqueueCompletedObjectives(std::move(completed));
  UpdateActiveMissionsWithCurrentBet(false);
}

void MissionWidgetPresenter::OnMissionCompletedAnimationFinished(const ObjectiveList& objectives) {
  for (const auto& each : objectives) {
    for (const auto& reward : each->Rewards) {
      // CreateNotificationAnimation takes out the entry of a reward that it animates, so an entry
      // found here has not been used. Extracting it as well ensures that the same increment is not
      // run twice.
      if (const auto left = _coinIncrements.extract(reward)) left.mapped()();  // nothing flew for it
    }
    MissionsNotificationsModelExtensions::TryShowZarnelBoostNotificationForObjective(
        _notifications, _zarnelBoosts.CurrentZarnelBoost(), *each);
    NotifyIfPremiumMissionWasUnlocked(each);
  }
  // This comes last so that the coins and notifications of the finished objectives are settled
  // before the widget moves on to another state.
  CheckCurrentWidgetState();
}

void MissionWidgetPresenter::OnMissionRewarded(
    const std::vector<std::shared_ptr<rewards::IUncollectedReward>>& rewarded) {
  std::vector<std::shared_ptr<rewards::IReward>> items;
  for (const auto& each : rewarded) items.push_back(each->Item);
  // Coins are not deferred in this method; that happens in CreateNotificationAnimation if the view
  // requests an animation for one of these rewards.
  View().SynchroniseMissionRewards(items);
  ProcessMissionObjectiveOrbRewards(items);
}

// The model has just dropped its missions, so a change of the bet must not bring them back.
void MissionWidgetPresenter::OnGetMissionsFailed() {
  // An empty list also makes OnObjectivesUpdated return before it rebuilds anything.
  _currentMissions.clear();
  ShowWidgetState(MissionWidgetState::FailedMission);
}

void MissionWidgetPresenter::CreateNotificationAnimation(Vector3 position,
                                                         const std::shared_ptr<rewards::IReward>& reward) {
  const auto payload = std::make_shared<effects::CollectionAnimationPayload>();
  payload->From = position;
  payload->CollectionItemType = rewards::RewardTypeExtensions::ToIconType(reward->Type);
  // Coins are the exception because their increment is run by the callback at the end of the
  // animation; other rewards get no callback here.
  payload->DoNotSyncBalance = reward->Type == RewardType::Coins;
  if (payload->DoNotSyncBalance) {
    // Does nothing if OnObjectivesCompleted has already deferred this reward, and creates the
    // entry otherwise. The next line relies on it, since mapped() must not be called on an empty
    // node.
    DeferCoins(reward);
    payload->AnimationCompleteCallback = _coinIncrements.extract(reward).mapped();
  }
  _collectionAnimations.CreateCollectionAnimation(payload);
}

// Keeps at most one pending increment for a reward. Without the contains check, a second call
// would overwrite the first callback, which could then never be run.
void MissionWidgetPresenter::DeferCoins(const std::shared_ptr<rewards::IReward>& reward) {
  if (rewards::TypeOf(reward) != RewardType::Coins || _coinIncrements.contains(reward)) return;
  _coinIncrements[reward] = _coinWallet.DeferIncrement(rewards::RewardExtensions::GetAmount(reward));
}

void MissionWidgetPresenter::ProcessMissionObjectiveOrbRewards(
    const std::vector<std::shared_ptr<rewards::IReward>>& rewards) {
  // Packs are counted, not their amounts: with two packs among three rewards the displayed balance
  // rises by 2. With none, the request for uncollected rewards is spared as well.
  const auto count = std::ranges::count(rewards, RewardType::RewardPack, rewards::TypeOf);
  if (count == 0) return;
  _orbWallet.IncrementDisplayBalance(count);
  _uncollectedRewards.GetUncollectedRewards();
}

void MissionWidgetPresenter::NotifyIfPrerequisiteObjectiveProgress(
    const std::vector<UpdatedObjectiveEventPayload>& changes) {
  const auto found = std::ranges::find_if(changes, MissionExtensions::IsPreRequisiteObjective,
                                          &UpdatedObjectiveEventPayload::UpdatedObjective);
  // Only the first prerequisite among the changes is considered, and only while it is in progress.
  // A completed one is announced as an unlock instead, once its animation has finished.
  if (found != changes.end() && found->UpdatedObjective->Status == MissionObjectiveStatusType::InProgress) {
    _premiumMissions.NotifyPreRequisiteObjectiveProgress();
  }
}

void MissionWidgetPresenter::NotifyIfPremiumMissionWasUnlocked(const std::shared_ptr<Objective>& objective) {
  if (MissionExtensions::IsPreRequisiteObjective(objective)) _premiumMissions.NotifyPremiumMissionUnlocked();
}

// Called on each showing of a state and for completed objectives, so the conditions are tested
// here: the player is in the lobby and the notification for this mission has not been seen.
void MissionWidgetPresenter::NotifyIfPremiumMissionAvailableInLobby() {
  if (!IsInLobby()) return;
  const auto mission = MissionExtensions::GetActivePremiumMission(_missionsModel);
  if (mission && !_premiumMissions.IsPremiumMissionNotificationSeen(mission->Id)) {
    _premiumMissions.NotifyPremiumMissionAvailable(mission->Id);
  }
}

void MissionWidgetPresenter::NotifyIfMissionChaseCompleted(const Objective& objective) {
  // SetCurrentMissions leaves out completed missions, so rebuilding the list before this search
  // would hide a chase that its last objective has just completed.
  if (MissionExtensions::GetObjectiveById(CurrentMissionChase(), objective.InstanceId)) {
    _notifications.Queue(Make<MissionChaseCompletedNotification>());
  }
}

void MissionWidgetPresenter::NotifyIfSeasonalChallengeProgressed(const ObjectiveList& objectives) {
  if (!_seasonalChallenges.IsFeatureAvailable()) return;
  for (const auto& challenge : _seasonalChallenges.SeasonalChallenges()) {
    for (const auto& milestone : challenge->Objectives) {
      if (std::ranges::count(objectives, milestone->InstanceId(), &Objective::InstanceId) > 0) {
        // Returning at the first match gives one notification for the batch, however many
        // milestones are among the objectives.
        return ShowSeasonalChallengeProgressNotification();
      }
    }
  }
}

// Progress during a spin is announced again after it.
void MissionWidgetPresenter::ShowSeasonalChallengeProgressNotification() {
  if (_uiState.GetActiveStatus(app::UIState::IsPlaying)) {
    _player.PlayEnded += {this, &MissionWidgetPresenter::ShowSeasonalChallengeProgressNotificationAgain};
  }
  _notifications.Queue(Make<SeasonalChallengeProgressNotification>());
}

void MissionWidgetPresenter::ShowSeasonalChallengeProgressNotificationAgain() {
  // Without this, the end of every later spin would announce the same progress once more.
  _player.PlayEnded -= {this, &MissionWidgetPresenter::ShowSeasonalChallengeProgressNotificationAgain};
  _notifications.Queue(Make<SeasonalChallengeProgressNotification>());
}

bool MissionWidgetPresenter::IsInLobby() const { return views::RootViewManagerExtensions::IsPlayerInLobby(_rootViews); }

}  // namespace qs::missions
