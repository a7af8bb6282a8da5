/*
 * Distributes rewards over a fixed set of item views, for an open orb and for the strip of totals.
 * TryGetRewardItemView finds the view for a reward; the strip adds the reward and shows its value
 * at once, while the orb first gives the view a place in a container and leaves the value for a
 * later reveal. In the orb, the place counters and the cancellation source _reveal are shared
 * state: clearing resets the counters, and clearing, updating or skipping ends a running reveal.
 */
#include "client/features/rewards/reveal/ui/orb_rewards_view.h"

#include <algorithm>

#include "base/format.h"
#include "base/log/log.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::RewardPacksRevealTopBarRewardsView>;
template class qs::KnownComponent<qs::rewards::RewardPackRevealOrbRewardsView>;

namespace qs::rewards {

RewardPackRevealOrbRewardItemView* RewardPackRevealRewardsView::TryGetRewardItemView(
    const std::shared_ptr<IReward>& reward, bool preactivate) const {
  const auto found = std::ranges::find_if(
      RewardItemViews, [&](const Handle<ItemView>& each) { return each && each->IsRewardSupported(reward); });
  if (found == RewardItemViews.end()) {
    Log::Warn(this, "Unable to find available Reward Item View that supports Reward with typeof {0}", TypeOf(reward));
    return nullptr;
  }
  // Prepare comes before the view becomes visible, so that it does not appear unprepared.
  if (preactivate) {
    (*found)->Prepare(reward);
    (*found)->Owner().SetActive(true);
  }
  return found->Get();
}

void RewardPackRevealRewardsView::ClearAllRewardItemViews() {
  for (const auto& each : RewardItemViews) {
    each->Owner().SetActive(false);
    each->Clear();
  }
}

std::vector<RewardPackRevealOrbRewardItemView*> RewardPackRevealRewardsView::ActiveRewardItemViews() const {
  std::vector<ItemView*> active;
  for (const auto& each : RewardItemViews) {
    if (each && each->LastAddedReward()) active.push_back(each.Get());
  }
  return active;
}

void RewardPackRevealRewardsView::SetActiveRewardItemViewsMilestoneTarget(const FindTarget& findTarget) {
  for (ItemView* each : ActiveRewardItemViews()) {
    if (GameObject* target = findTarget(each->LastAddedReward())) each->SetTweenMilestoneTarget(target->Rect());
  }
}

void RewardPackRevealRewardsView::SortRewardItemViewsByAnimationIndex() {
  std::vector<Handle<ItemView>> views(RewardItemViews.begin(), RewardItemViews.end());
  // The list order is the order of the reveal, as StartRevealRewardsAndValues walks through it;
  // views with the same index keep their order.
  std::ranges::stable_sort(views, {}, [](const Handle<ItemView>& each) { return each->AnimationIndex; });
  RewardItemViews = std::move(views);
}

void RewardPacksRevealTopBarRewardsView::AddRewards(const RewardSeq& rewards) {
  for (const auto& each : rewards) {
    if (ItemView* view = TryGetRewardItemView(each, true)) view->AddReward(each, true);
  }
}

void RewardPackRevealOrbRewardsView::Configure(const RewardSeq& rewards, bool isSuper) {
  // Clearing first sets the counters of places back to 0, so the new pack fills the containers
  // from the start.
  ClearAllRewardItemViews();
  AddRewards(rewards);
  SetSuperAnimationStatus(isSuper);
}

void RewardPackRevealOrbRewardsView::AddRewards(const RewardSeq& rewards) {
  for (const auto& each : rewards) {
    ItemView* view = TryGetRewardItemView(each, true);
    // A view that already holds a reward keeps its place. For coins, gems, coins the first two
    // take places 1 and 2 and the third adds to the coins; a reward whose view finds no place is
    // dropped.
    if (view && (view->LastAddedReward() || Place(*view))) view->AddReward(each, false);
  }
  SortRewardItemViewsByAnimationIndex();
}

bool RewardPackRevealOrbRewardsView::Place(ItemView& view) {
  RectTransform* container = GetNextContainer();
  if (!container) {
    Log::Warn(this, "Unable to show further rewards due to inadequate reward containers");
    // TryGetRewardItemView has already made the view visible.
    view.Owner().SetActive(false);
    return false;
  }
  view.SetContainer(*container);
  view.AnimationIndex = ++_placedCount;
  view.Owner().SetName(Format("Reward_{0:D2}", _placedCount));  // by this name the template's clips find the view
  return true;
}

RectTransform* RewardPackRevealOrbRewardsView::GetNextContainer() {
  const int count = static_cast<int>(Containers.size());
  // A loop, as containers with a maximum of 0 are passed over too. With maxima 1 and 0 the first
  // call gets container 0; the second moves on to 1, then to 2, and returns null if there are just
  // two.
  while (_containerIndex < count && _countInContainer >= Containers[_containerIndex].MaximumReward) {
    ++_containerIndex;
    _countInContainer = 0;
  }
  if (_containerIndex >= count) return nullptr;
  RectTransform& container = *Containers[_containerIndex].ContainerTransform;
  if (_countInContainer++ == 0) container.Owner().SetActive(true);
  return &container;
}

void RewardPackRevealOrbRewardsView::UpdateRewards(const RewardSeq& rewards) {
  TokenSourceUtils::Destroy(_reveal);
  for (ItemView* each : ActiveRewardItemViews()) each->ResetNewValue();
  AddRewards(rewards);
  RevealAllValues();
}

void RewardPackRevealOrbRewardsView::RevealAllValues() {
  for (ItemView* each : ActiveRewardItemViews()) each->RevealValue();
}

void RewardPackRevealOrbRewardsView::ClearAllRewardItemViews() {
  TokenSourceUtils::Destroy(_reveal);
  RewardPackRevealRewardsView::ClearAllRewardItemViews();
  _containerIndex = _countInContainer = _placedCount = 0;
  for (const auto& each : RewardItemViews) each->Owner().SetName("Reward");  // the names of places are given anew
  if (!DefaultMilestone) return;
  for (const auto& each : Containers) each->ContainerTransform->Owner().SetActive(false);
  for (const auto& each : RewardItemViews) each->SetTweenMilestoneTarget(*DefaultMilestone);
}

void RewardPackRevealOrbRewardsView::SetSuperAnimationStatus(bool isSuper) {
  for (const auto& each : RegularObjects) each->SetActive(!isSuper);
  for (const auto& each : SuperObjects) each->SetActive(isSuper);
}

Task<> RewardPackRevealOrbRewardsView::StartRevealRewardsAndValues() {
  const CancellationToken token = TokenSourceUtils::Renew(_reveal);
  // The list is a snapshot: a view that gets its first reward meanwhile is not revealed by this
  // run.
  for (ItemView* each : ActiveRewardItemViews()) co_await each->RevealRewardAndValue(token);
}

void RewardPackRevealOrbRewardsView::OnSkipMaxRewardsFlowClicked() {
  // Cancelled first, so that the reveal one by one does not go on beside the reveal of all values.
  TokenSourceUtils::Destroy(_reveal);
  RevealAllValues();
}

}  // namespace qs::rewards
