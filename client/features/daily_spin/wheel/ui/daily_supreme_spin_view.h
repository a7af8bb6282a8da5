#pragma once

#include "client/core/audio/audio_config.h"
#include "client/features/daily_spin/respin/daily_respin_confirmation_subview.h"
#include "client/features/daily_spin/respin/daily_respin_subview.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_purchase_subview.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_subview.h"
#include "client/gui/views/closable_view.h"

namespace qs::daily_spin {

// The popup of the daily wheel: the wheels, the offer to buy the supreme one, and the respin for diamonds.
class DailySupremeSpinView final : public views::BaseClosableView {
 public:
  static constexpr AnimatorHash IsSupreme = "isSupreme";                   // whether the offer shows
  static constexpr AnimatorHash IsPurchased = "isPurchased";               // whether the player has answered it
  static constexpr AnimatorHash AppearAnimatorProperty = "SupremeAppear";  // an event: the offer has appeared

  Event<> InfoClicked;
  Event<bool> SpinStart;  // the flag of both tells whether the supreme wheel turns
  Event<bool> SpinEnd;
  Event<> SupremeSpinDisplayed;
  Event<> SupremeSpinEnd;  // the player has declined the offer
  Event<> PurchaseStart;

  Ref<DailySupremeSpinWheelSubview> Wheel{"_wheelSubview"};
  Ref<DailySupremeSpinWheelPurchaseSubView> Purchase{"_purchaseSubview"};
  Ref<DailyRespinConfirmationSubview> RespinConfirmation{"_respinConfirmationSubview"};
  Ref<DailyRespinSubview> Respin{"_respinSubview"};
  Ref<Animator> PopupAnimator{"_animator"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<GameObject> DisclaimerFooter{"_disclaimerFooter"};
  Ref<GameObject> TierTextContainer{"_tierTextContainer"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};

  void Initialize() override;

  void SpinToReward(int segment) { Wheel->SpinWheelToReward(segment); }
  // During the cooldown the player may leave, unless a wheel turns.
  void Configure(bool featureInCooldown);
  void SetSupremeSpinPopup(const PurchaseViewModel& model);
  void UnlockSupremeWheel(int multiplierId);
  void EnablePurchasePopupButtons() { Purchase->EnableButtons(); }
  void ToggleCloseButton(bool interactable) { CloseButton->Interactable = interactable; }
  void SetTierBonusConfiguration(bool isShown);
  void ShowRespinButton();

 private:
  void CloseSupremeSpinPopup();
  void PrepareNextOffer();

  void OnSpinStart(bool isSupremeSpin);
  void OnSpinEnd(bool isSupremeSpin);
  void OnRespinOffered();
  void OnContinueClicked();
  void OnPurchaseClicked() { PurchaseStart(); }
  void OnInfoClicked() { InfoClicked(); }
  void OnSupremeAppeared() { SupremeSpinDisplayed(); }
  void OnCollectBonusFailed() { OnCloseButtonClick(); }
  void OnLoadingUpdated(bool isLoading);

  Asset<audio::AudioConfig> _purchaseSound{"PurchaseSound", Presence::Optional};
  bool _isSpinning = false;
};

}  // namespace qs::daily_spin
