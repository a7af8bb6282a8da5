/*
 * Drives the screen around the orb: it turns button clicks into events for its owner and fills the
 * orb, the open-all button and the footer from a payload. Show or ShowAll has to configure the orb
 * first, because RevealRewards and the other forwarding methods do nothing to an orb that does not
 * exist. The open and skip buttons lock themselves when clicked; Show unlocks the former and
 * RevealRewards the latter.
 */
#include "client/features/rewards/reveal/ui/reveal_showcase_view.h"

#include "api/shared/records.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::RewardPacksRevealShowcaseView>;

namespace qs::rewards {

void RewardPacksRevealShowcaseView::OnEnabled() {
  // Bound only while the view is enabled. OnDisabled must remove exactly these pairs, or enabling
  // the view again would run a handler twice for one click.
  OpenButton->Clicked += {this, &RewardPacksRevealShowcaseView::OnOpenClicked};
  OpenAllButton->Clicked += {this, &RewardPacksRevealShowcaseView::OnOpenAllClicked};
  SkipButton->Clicked += {this, &RewardPacksRevealShowcaseView::OnSkipClicked};
  CloseButton->Clicked += {this, &RewardPacksRevealShowcaseView::OnCloseClicked};
  LabButton->Clicked += {this, &RewardPacksRevealShowcaseView::OnLabClicked};
  DisabledLabButton->Clicked += {this, &RewardPacksRevealShowcaseView::OnDisabledLabClicked};
}

void RewardPacksRevealShowcaseView::OnDisabled() {
  OpenButton->Clicked -= {this, &RewardPacksRevealShowcaseView::OnOpenClicked};
  OpenAllButton->Clicked -= {this, &RewardPacksRevealShowcaseView::OnOpenAllClicked};
  SkipButton->Clicked -= {this, &RewardPacksRevealShowcaseView::OnSkipClicked};
  CloseButton->Clicked -= {this, &RewardPacksRevealShowcaseView::OnCloseClicked};
  LabButton->Clicked -= {this, &RewardPacksRevealShowcaseView::OnLabClicked};
  DisabledLabButton->Clicked -= {this, &RewardPacksRevealShowcaseView::OnDisabledLabClicked};
}

void RewardPacksRevealShowcaseView::OnOpenClicked() {
  // Locked before the event is raised. A subscriber that calls Show at once unlocks the buttons
  // again, and locking them afterwards would undo that.
  SetOpenButtonsInteractable(false);
  OpenRewardPack();
}

void RewardPacksRevealShowcaseView::OnOpenAllClicked() {
  SetOpenButtonsInteractable(false);
  OpenAllRewardPacks();
}

void RewardPacksRevealShowcaseView::OnSkipClicked() {
  SkipButton->Interactable = false;
  SkipOpeningRewardPack();
}

void RewardPacksRevealShowcaseView::OnCloseClicked() {
  // Locked first, so that a second click cannot raise the event again.
  CloseButton->Interactable = false;
  CloseClicked(CloseButton->Rect().Position());
}

void RewardPacksRevealShowcaseView::SetOpenButtonsInteractable(bool isInteractable) {
  OpenButton->Interactable = isInteractable;
  OpenAllButton->Interactable = isInteractable;
}

void RewardPacksRevealShowcaseView::Show(const RewardPacksPayload& payload, RewardPacksPayloadIndex index) {
  const auto& pack = *payload[index]->Value;
  OrbView->Configure(pack.AssetId, pack.Rewards, pack.SpecialAnimation);
  const auto next = payload.TryGetNextIndex(index);
  // Needs two more packs after this one. With three packs the button shows at the first and is
  // hidden from the second on, where opening all would be the same as opening the next.
  OpenAllContainer->SetActive(next && payload.TryGetNextIndex(*next));
  if (next) {
    // Starts at the next pack, since the current one is already in the orb.
    ShowFooter(payload, *next);
  } else {
    Footer->ClearView();
  }
  HideLabButton();
  SetOpenButtonsInteractable(true);
}

void RewardPacksRevealShowcaseView::ShowAll(const RewardPacksPayload& payload, RewardPacksPayloadIndex index) {
  // The orb's id comes from the last collection of the payload, whatever the index is, so the
  // choice of orb rests on the order of the collections.
  OrbView->Configure(payload.Collections().back().Key, payload.GetAllRewardsFromRewardPacks(index),
                     payload.ShouldActivateSuperAnimation(index));
  OpenAllContainer->SetActive(false);
  if (_isMaxRewardPacksFlow) {
    // Starts at the index itself, not after it as in Show.
    ShowFooter(payload, index);
  } else {
    Footer->ClearView();
  }
}

void RewardPacksRevealShowcaseView::ShowFooter(const RewardPacksPayload& payload, RewardPacksPayloadIndex start) {
  Footer->ConfigureRewardPackViewWithPayload(payload, start);
  // After the footer is filled, because the scale depends on its children.
  FooterScaler->AdjustScale();
}

Task<> RewardPacksRevealShowcaseView::RevealRewards() {
  SkipButton->Interactable = true;
  // Without an orb the task completes at once.
  if (auto* orb = OrbView->Orb()) co_await orb->StartRevealRewardsAndValues();
}

void RewardPacksRevealShowcaseView::OnSkipMaxRewardsFlowClicked() {
  if (auto* orb = OrbView->Orb()) orb->OnSkipMaxRewardsFlowClicked();
}

void RewardPacksRevealShowcaseView::UpdateTotalRewards(const RewardSeq& rewards) {
  if (auto* orb = OrbView->Orb()) orb->UpdateRewards(rewards);
}

void RewardPacksRevealShowcaseView::SetOrbViewRewardItemsMilestoneTarget(
    const RewardPackRevealRewardsView::FindTarget& findTarget) {
  if (auto* orb = OrbView->Orb()) orb->SetActiveRewardItemViewsMilestoneTarget(findTarget);
}

GameObject* RewardPacksRevealShowcaseView::GetRewardItemFromCurrentRewardPackRewardView(
    const std::shared_ptr<IReward>& reward) const {
  return OrbView->GetRewardItemFromInstantiatedOrbView(reward);
}

void RewardPacksRevealShowcaseView::ShowLabButton(int unopenedBoxCount) {
  LabButton->Owner().SetActive(true);
  // 99 is still shown as a number; 100 becomes the text.
  UnopenedBoxCount->SetText(unopenedBoxCount > MaxCollectablesUnopenedBoxCount ? MaxCollectablesUnopenedBoxCountText
                                                                               : std::to_string(unopenedBoxCount));
}

}  // namespace qs::rewards
