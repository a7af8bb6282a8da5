/*
 * Steps a popup through the reward packs by answering animator events. Configure must run first,
 * because the handlers reach the packs through _configuration. For each orb the reveal sets
 * Proceed, banking adds its rewards to the top bar, and _index moves on until no pack follows.
 * Opening all shows the packs after the current one as a single orb, which ends the stepping.
 */
#include "client/features/rewards/reveal/ui/reward_packs_reveal_view.h"

#include <utility>

#include "api/shared/records.h"
#include "base/format.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::RewardPacksRevealView>;

namespace qs::rewards {

void RewardPacksRevealView::Configure(RewardPacksRevealViewConfiguration configuration) {
  _configuration = std::move(configuration);
  Showcase->OpenRewardPack += {this, &RewardPacksRevealView::OnOpenClicked};
  Showcase->OpenAllRewardPacks += {this, &RewardPacksRevealView::OnOpenAllClicked};
  Showcase->SkipOpeningRewardPack += {this, &RewardPacksRevealView::OnSkipClicked};
  Showcase->CloseClicked += {this, &RewardPacksRevealView::OnCollectClicked};
  Showcase->OpenLabClicked += {this, &RewardPacksRevealView::OnLabClicked};
  Showcase->SetMaxRewardPacksFlow(_configuration.MaxRewardPacksFlow);

  TopBarRewards->ClearAllRewardItemViews();
  // One is added for the current pack: a remaining count of 4 gives 5, and a missing count gives
  // 1.
  _totalRewardPacks = Packs().TryGetRemainingRewardPacksCount(_index).value_or(0) + 1;
  _areOrbsShownAsOne = _configuration.MaxRewardPacksFlow;
  if (_areOrbsShownAsOne) RewardPacksCount->SetText(Format("({0})", _totalRewardPacks));
  ShowCurrentOrbs();

  Timeline->AddListener("RewardPackOpening", {this, &RewardPacksRevealView::OnRewardPackOpening});
  Timeline->AddListener("RewardsRevealed", {this, &RewardPacksRevealView::OnRewardsRevealed});
  Timeline->AddListener("ProceedNext", {this, &RewardPacksRevealView::OnProceedNext});
  Timeline->AddListener("RewardsBanked", {this, &RewardPacksRevealView::OnRewardsBanked});
  Timeline->AddListener("RewardsInitTotal", {this, &RewardPacksRevealView::OnRewardsInitTotal});
  Timeline->AddListener("RewardsAddTotal", {this, &RewardPacksRevealView::OnRewardsAddTotal});
  Timeline->Rebind();
  Timeline->SetBool("OpenSomeOrbsFlow", _configuration.MaxRewardPacksFlow);
  Timeline->SetTrigger("Idle");
}

void RewardPacksRevealView::ShowCurrentOrbs() {
  if (_areOrbsShownAsOne) {
    Showcase->ShowAll(Packs(), _index);
  } else {
    Showcase->Show(Packs(), _index);
  }
}

void RewardPacksRevealView::OnOpenAllClicked() {
  // Stays set for the rest of the reveal, since the later orb must open without another click.
  _isOpeningAll = true;
  Timeline->SetTrigger("Open");
}

void RewardPacksRevealView::OnSkipClicked() {
  if (_configuration.MaxRewardPacksFlow) {
    Showcase->OnSkipMaxRewardsFlowClicked();
    CompleteReveal();
  }
  Timeline->SetTrigger("Skip");
}

void RewardPacksRevealView::OnRewardPackOpening() {
  // With three packs opened one by one, only the third gets past this test, as it has no next
  // index. Opening all passes it right away.
  if (!_isOpeningAll && Packs().TryGetNextIndex(_index)) return;
  Timeline->SetBool("DisplayFinalRewards", true);
  Timeline->SetInteger("TotalRewardPacks", _totalRewardPacks);
}

void RewardPacksRevealView::OnRewardsRevealed() {
  TopBarRewards->DisableHeader();
  // The handler returns void and cannot await, so a separate task waits for the showcase and then
  // sets Proceed.
  Spawn(RevealRewards());
}

Task<> RewardPacksRevealView::RevealRewards() {
  co_await Showcase->RevealRewards();
  CompleteReveal();
}

void RewardPacksRevealView::CompleteReveal() {
  Timeline->SetTrigger("Proceed");
  UpdateLabButton();
}

void RewardPacksRevealView::UpdateLabButton() {
  const int boxes = _configuration.CollectablesUnopenedBoxesCount;
  if (_configuration.HasCollectableBoxReward && boxes != 0 && !_configuration.ShouldHideCollectablesButton) {
    Showcase->ShowLabButton(boxes);
  } else {
    Showcase->HideLabButton();
  }
}

void RewardPacksRevealView::OnProceedNext() {
  // The callback captures this, so it must not be called after the view is gone. A reward without
  // a top bar item gets null.
  Showcase->SetOrbViewRewardItemsMilestoneTarget([this](const std::shared_ptr<IReward>& reward) {
    auto* view = TopBarRewards->TryGetRewardItemView(reward, true);
    return view ? &view->Owner() : nullptr;
  });
}

void RewardPacksRevealView::OnRewardsBanked() {
  // Nothing follows such an orb, so the index stays and the animator is not resumed.
  if (_areOrbsShownAsOne) return TopBarRewards->AddRewards(Packs().GetAllRewardsFromRewardPacks(_index));
  // Must come before _index moves, or the next pack's rewards would be added instead.
  TopBarRewards->AddRewards(Packs()[_index]->Value->Rewards);
  const auto next = Packs().TryGetNextIndex(_index);
  if (!next) return;
  _index = *next;
  // With 5 packs and open all pressed on the first, that one is shown alone and the other 4 as one
  // orb.
  _areOrbsShownAsOne = _isOpeningAll;
  ShowCurrentOrbs();
  StartRoutine(ResumeOnNextFrame());
}

Routine RewardPacksRevealView::ResumeOnNextFrame() {
  // The pause moves Rebind out of the animator event that started this routine.
  co_yield Wait::NextFrame();
  Timeline->Rebind();
  Timeline->Play("Resume");
  if (_isOpeningAll) Timeline->SetTrigger("Open");  // the player has pressed the button already
}

void RewardPacksRevealView::OnRewardsInitTotal() {
  // The reverse of OnProceedNext: here the top bar items get their targets from the showcase.
  TopBarRewards->SetActiveRewardItemViewsMilestoneTarget([this](const std::shared_ptr<IReward>& reward) {
    return Showcase->GetRewardItemFromCurrentRewardPackRewardView(reward);
  });
}

void RewardPacksRevealView::OnRewardsAddTotal() {
  Showcase->UpdateTotalRewards(_configuration.TotalRewards);
  UpdateLabButton();  // a skipped reveal has not shown it
}

void RewardPacksRevealView::UpdateCollectablesAvailability(bool isAvailable) {
  // Availability is only withdrawn here: a later true does not bring the button back.
  if (isAvailable || !_configuration.HasCollectableBoxReward) return;
  _configuration.HasCollectableBoxReward = false;  // so that no later orb shows the button again
  Showcase->HideLabButton();
}

}  // namespace qs::rewards
