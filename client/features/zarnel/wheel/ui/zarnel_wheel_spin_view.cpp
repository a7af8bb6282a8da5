/*
 * Carries the spin screen through its stages: launch animation, timed spin, landing, win animation
 * and claim popup. Each stage starts from an event of the animator or the wheel. The prizes come
 * from outside through ShowWheel, and what was won arrives with the landing.
 */
#include "client/features/zarnel/wheel/ui/zarnel_wheel_spin_view.h"

#include <algorithm>
#include <utility>

namespace qs::zarnel {
namespace {

// Initialised at start-up for the side effect of the lambda. The returned value only gives the
// constant something to hold.
[[maybe_unused]] const bool kSpinScreenIsScripted = [] {
  AnimatorScript::Add(AnimatorStimulus::Start(), ZarnelWheelSpinView::Launch);
  AnimatorScript::Add(AnimatorStimulus::Bool(ZarnelWheelSpinView::Win, true), ZarnelWheelSpinView::Win);
  return true;
}();

}  // namespace

void ZarnelWheelSpinView::Initialize() {
  ScreenAnimator->AddListener(Launch, {this, &ZarnelWheelSpinView::OnLaunched});
  ScreenAnimator->AddListener(Win, {this, &ZarnelWheelSpinView::ShowClaimRewardView});
  Wheel->OnSpinButtonClick += {this, &ZarnelWheelSpinView::OnSpinTriggered};
  Wheel->WheelSpinFinished += {this, &ZarnelWheelSpinView::OnWheelSpinFinished};
  Wheel->WheelTargetReached += {this, &ZarnelWheelSpinView::OnWheelTargetReached};
}

void ZarnelWheelSpinView::ShowWheel(ZarnelWheelRings rings) {
  Wheel->ConfigureZarnelWheel(std::move(rings));
  _hasPrizes = true;
  // Prizes and launch may come in either order. Each side sets its own flag and then tests the
  // other's, so whichever comes second starts the timed spin.
  if (_isLaunched) Wheel->InitiateTimedSpin();
}

void ZarnelWheelSpinView::OnLaunched() {
  _isLaunched = true;
  if (_hasPrizes) Wheel->InitiateTimedSpin();
}

void ZarnelWheelSpinView::OnSpinTriggered() {
  Wheel->StartSpin();
  OnSpinButtonClicked();
  ScreenAnimator->SetBool(Spin, true);
}

void ZarnelWheelSpinView::OnWheelTargetReached(const ZarnelWheelView::Rewards& won) {
  // Stored before the animator is told, since ShowClaimRewardView reads it when the win animation
  // has ended.
  _wonRewards = won;
  ScreenAnimator->SetBool(Win, true);
  ScreenAnimator->SetBool(Claim, true);
}

void ZarnelWheelSpinView::ShowClaimRewardView() {
  // A repeated Win event must not create a second popup.
  if (_claimRewardView) return;
  _claimRewardView = &ClaimRewardViewTemplate.Create(&Owner());
  _claimRewardView->Owner().SetActive(true);
  _claimRewardView->ClaimButton->Clicked += {this, &ZarnelWheelSpinView::OnClaimButtonClicked};
  const auto& containers = _claimRewardView->RewardContainers;
  // The smallest limit counts: 1 prize and 2 containers give 1, and the loop switches the second
  // container off.
  const std::size_t shown = std::min({_wonRewards.size(), MaxRewardsSupported, containers.size()});
  for (std::size_t i = 0; i < containers.size(); ++i) {
    containers[i]->Owner().SetActive(i < shown);
    // The views come from this screen's provider, but the coin picture from the wheel, so an
    // amount keeps the picture it had on the ring.
    if (i < shown) Wheel->ConfigureRewardSegmentItem(*containers[i], _wonRewards[i], *RewardViews);
  }
}

void ZarnelWheelSpinView::OnClaimButtonClicked() {
  Button& claim = *_claimRewardView->ClaimButton;
  // Disabled before the event is raised, so that one prize can't be claimed twice.
  claim.Interactable = false;
  ClaimButtonClicked(claim.Rect().Position());
}

}  // namespace qs::zarnel
