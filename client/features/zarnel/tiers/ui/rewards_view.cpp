/*
 * Passes events from the rewards container and the footer on to the presenter, and shows what the
 * presenter sends back. SetupView has to come first, because it wires the container and creates
 * the first footer; counts and times that arrive without a footer are dropped. The footer is
 * replaced whenever the frenzy state is set up anew, while the container stays until Dispose.
 */
#include "client/features/zarnel/tiers/rewards_view.h"

#include "client/core/audio/audio_manager.h"
#include "client/core/utils/percentage_utils.h"

namespace qs::zarnel {

using utils::FloatExtensions;

void RewardsView::SetupView(const MilestoneRewardsViewModel& viewModel) {
  RewardsContainer->IntroAnimationSeen += {this, [this] { IntroAnimationSeen(); }};
  RewardsContainer->LeaderboardButtonClicked +=
      {this, [this](const std::string& location) { LeaderboardButtonClicked(location); }};
  RewardsContainer->TierFiveBannerInfoButtonClicked += {this, [this] { BannerInfoButtonClicked(); }};
  RewardsContainer->ShowDiamondConfirmationPopup += {this, [this] { ShowDiamondConfirmationPopup(); }};
  RewardsContainer->OpenShop += {this, [this](shop::ShopTab tab) { OpenShop(tab); }};
  RewardsContainer->InfoButtonClicked += {this, [this] { InfoButtonClicked(); }};
  RewardsContainer->SetupSubView(viewModel, {this, [this](auto milestone, int tierId, Vector3 buttonPosition) {
                                               CollectRewardClicked(milestone, tierId, buttonPosition);
                                             }});
  FrenzyTutorialElement->ElementActivated += {this, &RewardsView::AdvanceFrenzyTutorial};
  SetupFooterSubView(viewModel.IsFrenzyActive, viewModel.MultiplierValue);
  // Covers an element that is already active at this point; the subscription above covers one that
  // is activated later.
  AdvanceFrenzyTutorial();
}

void RewardsView::SetupFooterSubView(bool isFrenzyActive, float multiplier) {
  // Without this, a second call would leave the old footer on screen beside the new one.
  if (_footer) _footer->DestroySubView();
  if (isFrenzyActive) {
    _footer = &FrenzyFooterTemplate.Create(FooterParent.Get());
  } else {
    _footer = &DefaultFooterTemplate.Create(FooterParent.Get());
  }
  _footer->SetupSubView();
  _footer->SetText(FloatExtensions::AsPercentage(multiplier));
  // The event belongs to the footer object, so each new footer needs its own subscription, or its
  // collect-all button would do nothing.
  _footer->CollectAllRewardsSelected +=
      {this, [this](Vector3 buttonPosition) { CollectAllRewardsClicked(buttonPosition); }};
}

void RewardsView::ToggleLoadingScreen(bool isLoading) {
  // The two panels get opposite values, so exactly one of them is switched on after the call.
  LoadingPanel->SetActive(isLoading);
  ContentPanel->SetActive(!isLoading);
}

void RewardsView::OnUncollectedRewardsUpdated(int count) {
  if (_footer) _footer->UpdateSubView(count);
}

void RewardsView::SetFrenzyTime(TimeSpan remaining) {
  if (_footer) _footer->SetTime(remaining);
}

void RewardsView::ShowFrenzyEndPopup(float multiplier) { FrenzyEnd->Show(FloatExtensions::AsPercentage(multiplier)); }

void RewardsView::PlayUnveilingMusic() {
  if (UnveilingSound) audio::SharedAudioManager().Play(UnveilingSound);
}

void RewardsView::Dispose() {
  RewardsContainer->Dispose();
  SeasonsSubView::Dispose();
}

void RewardsView::AdvanceFrenzyTutorial() {
  if (FrenzyTutorialElement->IsActive()) StartRoutine(GoToNextTutorialStep());
}

// The tutorial listens to the element only after it has activated it.
Routine RewardsView::GoToNextTutorialStep() {
  co_yield Wait::NextFrame();
  // Checked again because the element may have been switched off during the frame that was waited.
  if (FrenzyTutorialElement->IsActive()) FrenzyTutorialElement->ProgressTutorialStep();
}

}  // namespace qs::zarnel
