/*
 * Moves the fill, the row of milestones and the animator of both bars. Once a caller has set
 * TargetFill and put State to AnimatingProgress, OnUpdate moves the fill and, on arrival, returns
 * State to Normal and calls OnTargetReached, which the big bar passes on as
 * CheckMilestoneCompleted. Clicks and swipes go out as events, so what they lead to is decided by
 * the listeners.
 */
#include "client/features/persistence_missions/bars/ui/persistence_bar.h"

#include <algorithm>

#include "client/core/utils/scene_object_extensions.h"
#include "client/features/missions/mission.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceBigBar>;
template class qs::KnownComponent<qs::persistence_missions::PersistenceLittleBar>;

namespace qs::persistence_missions {

void PersistenceBar::OnCreated() {
  // RewardCollection is a flag, not a trigger: it stays set until the animation reports its end,
  // and without this a second collection would change nothing in the animator.
  BarAnimator->AddListener(OnRewardCollected, {this, [this] { BarAnimator->SetBool(RewardCollection, false); }});
}

void PersistenceBar::Reset() {
  BarAnimator->Rebind();
  ClearMilestones();
  ObjectiveProgress->SetProgress(0);
  // Leaving AnimatingProgress stops OnUpdate from moving the fill on towards an old target.
  State = PersistenceBarState::Initial;
  TargetFill = 0;
  _fill.Reset();
}

void PersistenceBar::InstantiateMilestoneList(const missions::Mission& mission) {
  ClearMilestones();
  // The last milestone comes first in the row, which grows from its end.
  for (auto each = mission.Objectives.rbegin(); each != mission.Objectives.rend(); ++each) {
    // rbegin is the mission's last objective, so a mission with a single objective gets just the
    // final template.
    const auto& original = each == mission.Objectives.rbegin() ? FinalMilestoneTemplate : MilestoneTemplate;
    Milestones.push_back({*each, &original.Create(MilestoneParent.Get())});
  }
  // Objectives A, B, C were created as C, B, A. Turning the list round makes Milestones[0] A
  // again, so an index means the same here as in mission.Objectives.
  std::ranges::reverse(Milestones);
}

void PersistenceBar::ClearMilestones() {
  for (const auto& each : Milestones) {
    if (each.MilestoneProperties) utils::SceneObjectExtensions::HideAndDestroy(each.MilestoneProperties->Owner());
  }
  Milestones.clear();
}

void PersistenceBar::SetReward(const missions::Objective& objective) {
  ShowTopReward(*RewardView, *MoreRewardsIndicator, objective.Rewards);
}

void PersistenceBar::UpdateUncollectedRewards(int count) {
  RewardsIndicatorPanel->SetActive(count > 0);
  RewardsCount->SetText(std::to_string(count));
  BarAnimator->SetBool(NoRewards, count == 0);
}

void PersistenceBar::OnUpdate(float seconds) {
  const bool isAnimating = State == PersistenceBarState::AnimatingProgress;
  // Touches the animator only when the flag differs. For a little bar with a target of 0.05 the
  // flag is left alone, while the fill below still moves.
  if (ShowsProgress() && BarAnimator->GetBool(IsProgressing) != isAnimating) {
    BarAnimator->SetBool(IsProgressing, isAnimating);
  }
  if (!isAnimating || !_fill.Advance(*ObjectiveProgress, TargetFill, seconds)) return;
  // State changes before OnTargetReached, because a listener may start the next animation at once
  // and its State must not be overwritten.
  State = PersistenceBarState::Normal;
  ObjectiveProgress->SetProgress(TargetFill);
  OnTargetReached();
}

void PersistenceLittleBar::OnCreated() {
  PersistenceBar::OnCreated();
  BarButton->Clicked += {this, [this] { BarClick(); }};
}

void PersistenceBigBar::OnCreated() {
  PersistenceBar::OnCreated();
  CollectButton->Clicked += {this, [this] { CollectButtonClicked(); }};
  ToolTip->CollectBarButton->Clicked += {this, [this] { CollectButtonClicked(); }};
  // The event trigger is optional, so the buttons are wired before this return.
  if (!Touches) return;
  Touches->Clicked += {this, [this](PointerEvent&) { BarClick(); }};
  Touches->DragEnded += {this, [this](PointerEvent& drag) {
                           // Only the end points count: a drag from x 100 to 140 is a swipe, one
                           // that ends at 100 or 60 is ignored.
                           if (drag.Position.X > drag.PressPosition.X) BarDrag();
                         }};
}

void PersistenceBigBar::Reset() {
  PersistenceBar::Reset();
  BarTimer->Reset();
  ToolTip->Reset();
}

void PersistenceBigBar::InstantiateMilestoneList(const missions::Mission& mission) {
  PersistenceBar::InstantiateMilestoneList(mission);
  // back() needs at least one milestone.
  if (Milestones.empty()) return;
  Milestones.back().MilestoneProperties->ObjectiveLockedPanel = ObjectiveLockedPanel.Get();
  Milestones.back().MilestoneProperties->ObjectiveInProgressPanel = ObjectiveInProgressPanel.Get();
  for (const auto& each : Milestones) each.MilestoneProperties->SetPersistentValues(each.Milestone->Status);
}

// With three milestones, 0 to 2 are found, while -1 and 3 give null. The pointer goes into the
// vector, so it holds only until the row is cleared or built again.
PersistenceMilestoneBar* PersistenceBigBar::FindMilestone(int index) {
  const auto position = static_cast<std::size_t>(index);
  return index >= 0 && position < Milestones.size() ? &Milestones[position] : nullptr;
}

void PersistenceBigBar::SetCollectable(bool isCollectable) {
  CollectButton->Interactable = isCollectable;
  ToolTip->CollectBarButton->Interactable = isCollectable;
}

void PersistenceBigBar::FlyReward(int index) {
  const PersistenceMilestoneBar* milestone = FindMilestone(index);
  if (!milestone || !milestone->MilestoneProperties->MilestoneRewardIconTransform) return;
  auto& icon = milestone->MilestoneProperties->MilestoneRewardIconTransform;
  RewardAnimation->SetUpRewardAnim(*icon);
  // The reference is to the item's own field. Emptying it makes a second call for this milestone
  // return early, and it must follow SetUpRewardAnim, which still needs the icon.
  icon = nullptr;
  RewardPath->Reset();
}

}  // namespace qs::persistence_missions
