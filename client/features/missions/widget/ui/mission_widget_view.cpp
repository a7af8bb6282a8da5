/*
 * Owns one MissionWidget per mission, keyed by InstanceId, and shows whichever part the queue
 * manager calls for. Missions go from CreateMissionWidgetLists into the queue, which answers with
 * WidgetDisplayed; ShowWidget then swaps the active scene object. Completed objectives take the
 * same way and come back as ObjectiveCompleted, which starts the flight of their rewards. Summary
 * panels bypass the rotation by ending it first. SetupModelReferences has to run before the first
 * widget is made, since widgets are built from _surroundings.
 */
#include "client/features/missions/widget/ui/mission_widget_view.h"

#include <algorithm>

#include "client/core/app/server_time_provider.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "engine/scene/game_object.h"

namespace qs::missions {

using rewards::RewardExtensions;
using rewards::RewardType;

void MissionWidgetView::SetupModelReferences(app::IServerTimeProvider& serverTime, app::ITimeManager& timeManager) {
  _surroundings.StateSelector = &*_missionWidgetStateSelector;
  _surroundings.ServerTime = &serverTime;
  _surroundings.TimeManager = &timeManager;
  _surroundings.OnExpired = {this, &MissionWidgetView::OnTimedMissionFinished};
}

void MissionWidgetView::Initialize() {
  SubView::Initialize();
  auto& queue = *_missionWidgetQueueManager;
  queue.WidgetDisplayed += {this, &MissionWidgetView::ShowWidget};
  queue.ObjectiveCompleted += {this, &MissionWidgetView::SynchroniseObjectiveRewards};
  // Passes the queue's report on. EnqueueCompletedObjectives makes the same call directly for
  // prerequisite objectives, which get no celebration.
  queue.MissionCompletedAnimationFinished +=
      {this, [this](const ObjectiveList& objectives) { MissionCompletedAnimationFinished(objectives); }};
}

void MissionWidgetView::Dispose() {
  Reset();
  _missionWidgetQueueManager->Dispose();
  SubView::Dispose();
}

// Touches neither the queue nor the part on screen; handles that the queue still holds keep their
// widgets alive.
void MissionWidgetView::Reset() {
  for (const auto& [id, widget] : _missionsWidgets) widget->Dispose();
  _missionsWidgets.clear();
}

MissionWidgetView::Entry MissionWidgetView::MakeWidget(std::shared_ptr<Mission> mission) const {
  return Make<MissionWidget>(_surroundings, std::move(mission));
}

// Gives null for a mission without a widget, so callers must check.
MissionWidgetView::Entry MissionWidgetView::FindWidget(const Mission& mission) const {
  const auto found = _missionsWidgets.find(mission.InstanceId);
  return found == _missionsWidgets.end() ? nullptr : found->second;
}

// Returns copies of the handles, which lets CreateMissionWidgetLists erase from the map while it
// walks through them.
std::vector<MissionWidgetView::Entry> MissionWidgetView::AllWidgets() const {
  std::vector<Entry> widgets;
  for (const auto& [id, widget] : _missionsWidgets) widgets.push_back(widget);
  return widgets;
}

void MissionWidgetView::ShowWidget(const Entry& widget) {
  if (!widget->IsObjectiveCompletedWidget()) widget->ShowWidget();
  IBaseWidgetProperties* part = widget->CurrentWidgetProperties();
  // Both comparisons are needed. Two missions can share a part, and the switch between them should
  // still play the animation; one mission can also change its part. Only when widget and part are
  // both unchanged is the animation spared.
  if (!part || (widget == _currentWidget && _currentWidgetProperties == part)) return;
  _currentWidget = widget;
  Show(*part);
}

// The missions share their parts, so a change of one may have replaced the texts of the one that is shown.
void MissionWidgetView::RefreshShownWidget() {
  if (!_currentWidget || _currentWidget->IsObjectiveExpired() || _missionWidgetQueueManager->CompletionInProgress()) {
    return;
  }
  // Passes a copy, as ShowWidget takes a reference and assigns _currentWidget itself.
  ShowWidget(Entry(_currentWidget));
}

// Hides the old part before activating the new one. In this order a part that follows itself ends
// up active; the other way round it would end up hidden.
void MissionWidgetView::Show(IBaseWidgetProperties& part) {
  if (_currentWidgetProperties) _currentWidgetProperties->SceneObject().SetActive(false);
  _currentWidgetProperties = &part;
  part.SceneObject().SetActive(true);
  _animator->SetTrigger("In");
}

// For panels without a mission: asking for the same panel repeatedly does not replay its
// animation.
void MissionWidgetView::ShowIfNew(IBaseWidgetProperties& part) {
  if (_currentWidgetProperties != &part) Show(part);
}

void MissionWidgetView::EndRotation() {
  _missionWidgetQueueManager->Clear();
  // Without this, RefreshShownWidget would bring the last mission back over the summary panel that
  // follows.
  _currentWidget = nullptr;
}

void MissionWidgetView::ShowNoCurrentMissionWidget(const MissionList& missions) {
  // Checked before EndRotation, so that a summary never covers a running celebration.
  if (_missionWidgetQueueManager->CompletionInProgress()) return;
  EndRotation();
  // The summary is not entered in _missionsWidgets, so it never joins the rotation.
  const Entry summary = MakeWidget(missions.empty() ? nullptr : missions.front());
  summary->SetupAsNoCurrentMission(missions);
  ShowWidget(summary);
}

void MissionWidgetView::ShowNoMissionsAvailableWidget() {
  // Comes before the check: the missions are dropped even during a celebration, and only the panel
  // is held back.
  Reset();
  if (_missionWidgetQueueManager->CompletionInProgress()) return;
  EndRotation();
  _missionWidgetStateSelector->Initialize("", _surroundings.IsPortraitGame, false);
  ShowIfNew(_missionWidgetStateSelector->NoMissionsAvailable());
}

void MissionWidgetView::ShowAllMissionsCompletedWidget() {
  if (_missionWidgetQueueManager->CompletionInProgress()) return;
  EndRotation();
  _missionWidgetStateSelector->Initialize("", _surroundings.IsPortraitGame, false);
  ShowIfNew(_missionWidgetStateSelector->AllMissionsCompleted());
}

void MissionWidgetView::ShowGetMissionsFailedWidget() {
  EndRotation();
  ShowIfNew(_missionWidgetStateSelector->GetMissionsFailed());
}

// A new day's missions can replace those of an open game.
void MissionWidgetView::CreateMissionWidgetLists(const BetLocks& missions) {
  for (const Entry& each : AllWidgets()) {
    const Mission& mission = *each->Mission();
    const bool isCurrent = std::ranges::any_of(
        missions, [&](const auto& current) { return current.first->InstanceId == mission.InstanceId; });
    // A widget goes only if its mission is missing from the new list and has also ended. At 12:00,
    // a missing mission that ended at 11:59 or ends at exactly 12:00 is removed, while one that
    // ends at 12:01 stays.
    if (isCurrent || mission.EndTime > _surroundings.ServerTime->Time().Now()) continue;
    each->Dispose();
    _missionsWidgets.erase(mission.InstanceId);
  }
  for (const auto& [mission, isBetLocked] : missions) {
    if (const Entry known = FindWidget(*mission)) {
      // Keeping the same widget object lets SetupWidgets recognise an unchanged list and go on
      // with the rotation instead of starting over.
      known->UpdateMission(mission);
    } else {
      _missionsWidgets[mission->InstanceId] = Make<MissionWidget>(_surroundings, mission, isBetLocked, true);
    }
  }
  _missionWidgetQueueManager->SetupWidgets(AllWidgets());
  // Needed because SetupWidgets displays nothing when the list is unchanged, though the missions'
  // data may be new.
  RefreshShownWidget();
}

void MissionWidgetView::ShowMissionWidgets() {
  // The exchange clears the flag while reading it, so later calls end here.
  if (!std::exchange(_isFirstTime, false) || _missionsWidgets.empty()) return;
  const Entry introduction = MakeWidget(_missionsWidgets.front().second->Mission());
  introduction->SetupAsAvailableMissionObjectives();
  Spawn(_missionWidgetQueueManager->ShowInstantWidget(introduction));
}

void MissionWidgetView::SetMissionChaseTimer(const Mission& mission,
                                             std::shared_ptr<MissionChaseTimerViewModel> timer) {
  if (const Entry widget = FindWidget(mission)) widget->SetMissionChaseTimer(std::move(timer));
}

void MissionWidgetView::UpdateMissionStatusForBet(const BetLocks& missions, bool shouldReset) {
  bool hasChanged = false;
  for (const auto& [mission, isBetLocked] : missions) {
    const Entry widget = FindWidget(*mission);
    // Every widget is updated, even after the first change has been found, as each has to learn
    // its own lock.
    if (widget && widget->UpdateBetStatus(isBetLocked)) hasChanged = true;
  }
  if (!hasChanged) return;
  // Restarts the rotation only if the new locks have altered the order by priority; otherwise the
  // refresh below is all that happens.
  if (shouldReset) _missionWidgetQueueManager->SetupWidgets(AllWidgets());
  RefreshShownWidget();
}

void MissionWidgetView::UpdateObjectives(MissionWidgetQueueManager::ObjectivesToMissions objectives) {
  _missionWidgetQueueManager->UpdateWidgets(std::move(objectives));
}

// Celebrates one objective per mission in a batch. With A1 and A2 of mission A and B1 of mission
// B, the queue gets A, the panel for A1, B and the panel for B1, while the rewards of A2 fly at
// once.
void MissionWidgetView::EnqueueCompletedObjectives(CompletedObjectives objectives) {
  std::ranges::stable_sort(objectives, {}, [this](const auto& completed) {
    const Entry widget = FindWidget(*completed.second);
    // A mission without a widget still needs a place in the order, so it sorts like a default one.
    return widget ? widget->Priority() : WidgetPriority::DefaultMission;
  });

  MissionWidgetQueueManager::CompletedWidgets completedWidgets;
  for (const auto& [objective, mission] : objectives) {
    if (MissionExtensions::IsPreRequisiteObjective(objective)) {
      MissionCompletedAnimationFinished({objective});
      continue;
    }
    const Entry widget = FindWidget(*mission);
    if (widget) widget->Dispose();  // the next objective brings a countdown of its own
    const bool isQueued = std::ranges::any_of(completedWidgets, [&](const auto& each) { return each.first == widget; });
    if (!widget || isQueued) {
      SynchroniseMissionRewards(objective->Rewards);  // the counters must learn of them without a celebration, too
      continue;
    }
    const Entry panel = MakeWidget(mission);
    panel->SetupAsObjectiveCompleted(objective);
    // The mission's own widget goes first, showing the objective as completed, and the panel with
    // the rewards follows.
    completedWidgets.emplace_back(widget, objective);
    completedWidgets.emplace_back(panel, objective);
  }
  if (!completedWidgets.empty()) _missionWidgetQueueManager->EnqueueCompletedWidgets(std::move(completedWidgets));
}

void MissionWidgetView::SynchroniseMissionRewards(const rewards::RewardSeq& rewards) {
  // The part serves only as the starting point of the flight, whether or not it is on screen.
  auto* part = dynamic_cast<ICompletedMissionObjective*>(&_missionWidgetStateSelector->ObjectiveCompleted());
  if (part) SynchroniseRewards(*part, rewards);
}

void MissionWidgetView::SynchroniseObjectiveRewards(const Entry& widget) {
  auto* part = dynamic_cast<ICompletedMissionObjective*>(widget->CurrentWidgetProperties());
  if (part) SynchroniseRewards(*part, widget->Objective()->Rewards);
}

void MissionWidgetView::SynchroniseRewards(const ICompletedMissionObjective& part, const rewards::RewardSeq& rewards) {
  // Rewards of other types get no flight and no sound.
  const auto flying = rewards::UncollectedRewardsUtilities::FilterByType(
      rewards, {RewardType::Coins, RewardType::Gems, RewardType::Zarnel, RewardType::Currency});
  for (const auto& reward : flying) {
    const bool isZarnel = RewardExtensions::GetRewardTypeIcon(reward) == effects::CollectionItemType::Zarnel;
    if (isZarnel) audio::SharedAudioManager().Play(_zarnelSound);
    CreateCollectionAnimation(part.CollectionOriginTransform().Position(), reward);
  }
}

void MissionWidgetView::RemoveFrenzyWidget() {
  const auto found = std::ranges::find_if(
      _missionsWidgets, [](const auto& each) { return MissionExtensions::IsMissionFrenzy(each.second->Mission()); });
  if (found == _missionsWidgets.end()) return;
  // Copied before the erase, which invalidates the iterator; the queue needs the handle to find
  // its entry.
  const Entry widget = found->second;
  _missionsWidgets.erase(found);
  _missionWidgetQueueManager->RemoveWidget(widget);
}

void MissionWidgetView::OnTimedMissionFinished(const Entry& widget) { Spawn(DisplayObjectiveExpiry(widget)); }

// Holds the widget by value, since the erase below may drop the map's handle while the widget is
// still needed.
Task<> MissionWidgetView::DisplayObjectiveExpiry(Entry widget) {
  // Fetched before the wait, because the view may be disposed of meanwhile; the local token can
  // then be checked without touching the view.
  const CancellationToken disposed = ViewCancellationToken();
  co_await _missionWidgetQueueManager->ShowInstantWidget(widget).Ended();
  if (disposed.IsCancelled()) co_return;
  widget->Dispose();
  _missionsWidgets.erase(widget->Mission()->InstanceId);
  _missionWidgetQueueManager->RemoveWidget(widget);
  // Comes last, so that whoever reacts by rebuilding the lists no longer finds the expired mission
  // in the map or the queue.
  OnObjectiveExpired();
}

}  // namespace qs::missions
