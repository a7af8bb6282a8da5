/*
 * Joins the wheel, the purchase offer and the respin subviews into one popup: it listens to their
 * events, adjusts the animator, close button and panels, and raises its own events for a presenter
 * to act on. A free spin resets the offer, SetSupremeSpinPopup shows it, and either
 * UnlockSupremeWheel or the continue button closes it.
 */
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_view.h"

#include "client/core/audio/audio_manager.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::daily_spin {
namespace {

[[maybe_unused]] const bool kHasPopupSkeleton = FinishSkeleton<DailySupremeSpinView>([](DailySupremeSpinView& view) {
  view.LoadingPanel->SetActive(false);
  view.DisclaimerFooter->SetActive(false);
});

// Ties the IsSupreme flag to the appear event, which Initialize routes to SupremeSpinDisplayed.
const bool kOfferAppearsWithoutArt = [] {
  using View = DailySupremeSpinView;
  AnimatorScript::Add(AnimatorStimulus::Bool(View::IsSupreme, true), View::AppearAnimatorProperty);
  return true;
}();

}  // namespace

void DailySupremeSpinView::Initialize() {
  BaseClosableView::Initialize();
  Wheel->SpinStart += {this, &DailySupremeSpinView::OnSpinStart};
  Wheel->SpinEnd += {this, &DailySupremeSpinView::OnSpinEnd};
  Wheel->RespinOffered += {this, &DailySupremeSpinView::OnRespinOffered};
  Purchase->ContinueClicked += {this, &DailySupremeSpinView::OnContinueClicked};
  Purchase->PurchaseClicked += {this, &DailySupremeSpinView::OnPurchaseClicked};
  InfoButton->Clicked += {this, &DailySupremeSpinView::OnInfoClicked};
  PopupAnimator->AddListener(AppearAnimatorProperty, {this, &DailySupremeSpinView::OnSupremeAppeared});
  RespinConfirmation->CollectBonusFailed += {this, &DailySupremeSpinView::OnCollectBonusFailed};
  RespinConfirmation->LoadingUpdated += {this, &DailySupremeSpinView::OnLoadingUpdated};
}

void DailySupremeSpinView::Configure(bool featureInCooldown) {
  // A turning wheel keeps the button hidden even in the cooldown, so Configure has to be called
  // again after the spin to bring it back.
  CloseButton->Owner().SetActive(featureInCooldown && !_isSpinning);
}

void DailySupremeSpinView::SetSupremeSpinPopup(const PurchaseViewModel& model) {
  PopupAnimator->SetBool(IsSupreme, true);
  Purchase->Configure(model);
  DisclaimerFooter->SetActive(true);
}

void DailySupremeSpinView::UnlockSupremeWheel(int multiplierId) {
  Wheel->WheelUnlocked(multiplierId);
  CloseSupremeSpinPopup();
}

// Shared by a purchase and a refusal, because IsPurchased records only that the offer was
// answered.
void DailySupremeSpinView::CloseSupremeSpinPopup() {
  PopupAnimator->SetBool(IsPurchased, true);
  if (_purchaseSound && _purchaseSound->AudioClip) audio::SharedAudioManager().Play(_purchaseSound);
}

void DailySupremeSpinView::SetTierBonusConfiguration(bool isShown) { TierTextContainer->SetActive(isShown); }

// The flags and buttons keep the last answer until this runs. Without it a later offer would start
// out as answered, with its buttons off.
void DailySupremeSpinView::PrepareNextOffer() {
  PopupAnimator->SetBool(IsPurchased, false);
  PopupAnimator->SetBool(IsSupreme, false);
  EnablePurchasePopupButtons();
}

void DailySupremeSpinView::ShowRespinButton() {
  Respin->Owner().SetActive(true);
  DisclaimerFooter->SetActive(false);
}

void DailySupremeSpinView::OnSpinStart(bool isSupremeSpin) {
  _isSpinning = true;
  // The free spin starts the cooldown, in which respins are sold, but the wheel can take only one spin at a time.
  RespinConfirmation->SetRespinButtonDisabled();
  if (!isSupremeSpin) PrepareNextOffer();
  SpinStart(isSupremeSpin);
}

void DailySupremeSpinView::OnSpinEnd(bool isSupremeSpin) {
  // Cleared before the event, so that a handler calling Configure(true) can show the close button.
  _isSpinning = false;
  SpinEnd(isSupremeSpin);
}

void DailySupremeSpinView::OnRespinOffered() {
  Respin->ShowAndSelectTooltip();
  Configure(true);
}

void DailySupremeSpinView::OnContinueClicked() {
  CloseSupremeSpinPopup();
  SupremeSpinEnd();
}

void DailySupremeSpinView::OnLoadingUpdated(bool isLoading) { LoadingPanel->SetActive(isLoading); }

}  // namespace qs::daily_spin
