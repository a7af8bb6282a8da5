/*
 * Builds the popup's rows and switches between its in-progress, completed and time-up layouts.
 * Configure can run repeatedly: it replaces all rows, while _claimed and the suspension outlive
 * them and are applied to the new buttons. A tap goes through OnCollectClicked to the
 * CollectPressed event, and the listener has to end the claim with ShowClaimed or AllowClaim, or
 * the button stays blocked. The last claim moves to the completed layout after a delay.
 */
#include "client/features/persistence_missions/popups/ui/persistence_slot_view.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "api/missions/records.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/missions/mission_extensions.h"
#include "engine/motion/value_tween.h"
#include "engine/scene/game_object.h"

namespace qs::persistence_missions {

// With 10 rows of which 4 fit, 6 are hidden: row 2 gives 1 - 2/6, about 0.67. Row 8 is capped at 6
// and gives 0, the bottom, so the result can't drop below 0.
float FindScrollTarget(int current, int count, int visible) {
  const int hidden = count - visible;
  return hidden > 0 ? 1 - static_cast<float>(std::min(current, hidden)) / static_cast<float>(hidden) : 1;
}

void PersistenceSlotView::Initialize() {
  BaseClosableView::Initialize();
  AllRewardsClaimedCloseButton->Clicked += {this, &PersistenceSlotView::OnCloseButtonClick};
}

void PersistenceSlotView::Configure(const std::shared_ptr<missions::Mission>& mission, std::int64_t totalBet,
                                    bool areAllRewardsCollected,
                                    const std::vector<PersistenceViewObjective>& milestones, bool isWithDiamonds) {
  DiamondsTopbar->SetTopbarActive(isWithDiamonds);
  Title->SetText(mission->Name);
  Info->SetText(mission->TemplateDescription);

  const auto current = missions::MissionExtensions::GetFirstUncompletedObjective(mission);
  const bool isLabOverdrive = missions::LabOverdriveMissionExtensions::IsPersistentLabOverdrive(mission);
  // The exchange empties the map before the rows are destroyed, so it keeps no handle to a row
  // that is gone.
  for (const auto& [id, row] : std::exchange(_rows, {})) DestroyNow(row->Owner());
  int number = 0;
  int currentIndex = 0;
  for (const auto& each : milestones) {
    const bool isCurrent = each.Objective == current;
    // The index counts from 0 for scrolling, while the row shows the number from 1. If no
    // milestone is current, it stays 0 and the list aims for the top.
    if (isCurrent) currentIndex = number;
    ++number;
    MilestoneSlotView& row = MilestoneTemplate.Create(ObjectivesContainer.Get());
    // In a Lab Overdrive each row is drawn as final, otherwise just the last one. Comparing
    // addresses works because the loop variable refers to the vector's own element.
    row.Show(each, number, isCurrent, isLabOverdrive || &each == &milestones.back(), totalBet);
    row.CollectButton->Clicked += {this, [this, objective = each.Objective] { OnCollectClicked(objective); }};
    _rows[each.Objective->InstanceId] = &row;
  }
  // The new buttons know nothing of a claim in progress, so the current suspension and the claimed
  // ids are applied to them again.
  SuspendRewardCollection(_isRewardCollectionSuspended);

  // Without this, the timer started by ShowClaimed would still fire and hide the list that now has
  // something to claim.
  if (_completion) _completion->Destroy();  // another reward has arrived
  if (areAllRewardsCollected) return SetupCompletedState();
  SetupInProgressState(*mission);
  SetupScrolling(currentIndex);
}

void PersistenceSlotView::SetupScrolling(int currentIndex) {
  const int count = static_cast<int>(_rows.size());
  const float rowHeight = MilestoneTemplate.Original().Rect().SizeDelta().Y;
  const Vector4 padding = MilestoneContentContainer->Padding;
  const float height = MilestoneContainer->SizeDelta().Y - padding.Y - padding.W;
  // With a height of 500 and rows of 120, ceil(4.17) gives 5. A row height of 0 would mean a
  // division by zero, so all rows are taken to fit.
  const int visible = rowHeight > 0 ? static_cast<int>(std::ceil(height / rowHeight)) : count;
  ObjectivesScroll->Vertical = visible < count;
  if (visible >= count) {  // without a scroll bar, both margins are equal
    RectTransform& list = MilestoneContentContainer->Rect();
    return list.SetOffsetMax({-list.OffsetMin().X, list.OffsetMax().Y});
  }
  ScrollView& scroll = *ObjectivesScroll;
  TweenTo<float>([&scroll] { return scroll.NormalizedPosition(Axis::Vertical); },
                 [&scroll](float position) { scroll.SetNormalizedPosition(Axis::Vertical, position); },
                 FindScrollTarget(currentIndex, count, visible), ScrollSeconds)
      .SetEase(Easing::Linear)
      .SetTarget(scroll);
}

void PersistenceSlotView::SetupCompletedState() {
  AllRewardsClaimedContainer->SetActive(true);
  CompletedGlows->SetActive(true);
  MilestoneContentContainer->Owner().SetActive(false);
  RepeatableNotice->SetActive(false);
  TimeExpiredContainer->SetActive(false);
  CountdownTimerContainer->SetActive(false);
}

void PersistenceSlotView::SetupInProgressState(const missions::Mission& mission) {
  AllRewardsClaimedContainer->SetActive(false);
  CompletedGlows->SetActive(false);
  MilestoneContentContainer->Owner().SetActive(true);
  TimeExpiredContainer->SetActive(false);
  CountdownTimerContainer->SetActive(!mission.ShouldHideTimer);

  const auto& replays = mission.Replayability;
  const bool isRepeatable = replays && replays->Enabled;
  RepeatableNotice->SetActive(isRepeatable);
  if (!isRepeatable) return;
  const auto print = [](std::optional<int> number) { return number ? std::to_string(*number) : std::string(); };
  // A limit of 2 replays is printed as 3 rounds; without a limit the text is empty.
  const auto rounds = replays->Limit ? std::optional(*replays->Limit + 1) : std::nullopt;  // the first is no replay
  RepeatableInfo->Translate(*RepeatableInfo->TranslationKey, {print(replays->Current), print(rounds)});
}

void PersistenceSlotView::SetupTimeUpState() {
  AllRewardsClaimedContainer->SetActive(false);
  CompletedGlows->SetActive(false);
  MilestoneContentContainer->Owner().SetActive(false);
  RepeatableNotice->SetActive(false);
  TimeExpiredContainer->SetActive(true);
  CountdownTimerContainer->SetActive(false);
}

void PersistenceSlotView::SetupMissionExpiredWithUncollectedRewards() {
  CompletedGlows->SetActive(false);
  RepeatableNotice->SetActive(false);
  CountdownTimerContainer->SetActive(false);
}

void PersistenceSlotView::OnCollectClicked(const ObjectivePtr& objective) {
  // The insert fails for an id already there, which stops a second tap on the same reward. The
  // suspension is tested first, so a tap during it leaves no id behind that would block the button
  // later.
  if (_isRewardCollectionSuspended || !_claimed.insert(objective->InstanceId).second) return;
  // The count becomes a bool: one reward pack is enough to suspend all buttons. With none, the
  // call still matters, as it disables the tapped button through _claimed.
  SuspendRewardCollection(std::ranges::count(objective->Rewards, rewards::RewardType::RewardPack, rewards::TypeOf));
  CollectPressed(objective, RowOf(objective->InstanceId).CollectButton->Rect().Position());
}

void PersistenceSlotView::ShowClaimed(const std::string& objectiveId, bool areAllRewardsCollected) {
  SuspendRewardCollection(false);
  // The id stays in _claimed after a success, so the button remains disabled even if the rows are
  // rebuilt.
  RowOf(objectiveId).SetState(MilestoneState::ClaimToComplete);
  if (areAllRewardsCollected) {
    // The delay of 2 seconds leaves the row's ClaimToComplete state on screen before the list is
    // hidden.
    _completion = utils::SetTimeout(*this, {this, &PersistenceSlotView::SetupCompletedState}, ClaimToCompleteSeconds);
  }
}

void PersistenceSlotView::AllowClaim(const std::string& objectiveId) {
  // A failed claim gives up its id first, so that the refresh on the next line enables the button
  // for another try.
  _claimed.erase(objectiveId);
  SuspendRewardCollection(false);
}

void PersistenceSlotView::SuspendRewardCollection(bool isSuspended) {
  _isRewardCollectionSuspended = isSuspended;
  ProgressSpinnerContainer->SetActive(isSuspended);
  for (const auto& [id, row] : _rows) row->CollectButton->Interactable = !isSuspended && !_claimed.contains(id);
}

}  // namespace qs::persistence_missions
