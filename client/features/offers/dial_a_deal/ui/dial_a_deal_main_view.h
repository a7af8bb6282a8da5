#pragma once

#include <string>
#include <vector>

#include "client/features/offers/dial_a_deal/ui/dial_a_deal_audio_manager.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_console_view.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_dial_view.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_payment_receipt_view.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_purchase_view.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/generic_expiry_view.h"
#include "client/gui/widgets/verbose_timer.h"

namespace qs::offers {

// The dial, with the price of the selected product and its buttons. After a purchase, a receipt takes their place.
class DialADealMainView final : public views::BaseClosableView {
 public:
  static constexpr AnimatorHash IntroAnimationFinished = "IntroAnimationFinished";
  static constexpr AnimatorHash ShipLeapAnimationFinished = "ShipLeapFinished";  // raised after PurchaseSuccessful
  static constexpr AnimatorHash ShowCtaButtons = "ShowCTAButtons";
  static constexpr AnimatorHash PurchaseSuccessful = "Purchase";

  Event<> OpenOddsInfo;
  Event<> ExpiryViewClosed;
  Event<std::string, int> PurchaseProduct;  // carries the product's id and index
  Event<Vector3> ClaimRewards;              // carries the button's position
  Event<int> PlusClicked;                   // both carry the new index
  Event<int> MinusClicked;

  Ref<Animator> ScreenAnimator{"_animator"};
  Ref<DialADealDialView> Dial{"_dialView"};
  Ref<DialADealPurchaseView> Purchase{"_purchaseView"};
  Ref<widgets::GenericExpiryView> Expiry{"_expiryView"};
  Ref<DialADealPaymentReceiptView> Receipt{"_paymentReceiptView"};
  Ref<DialADealConsoleView> Consoles{"_consoleView"};
  Ref<DialADealAudioManager> Sounds{"_audioManager"};
  Ref<Button> InfoButton{"_infoButton"};  // the template's animation makes it interactable
  Ref<widgets::VerboseTimer> DealTimer{"_dealTimer"};

  void Initialize() override;

  void Setup(DialADealViewModel model);
  void SetTimeRemaining(TimeSpan time) { DealTimer->SetTime(time); }
  // Showing it also ends the offer on the dial.
  void SetExpiryViewVisibility(bool isVisible);
  void EnablePurchase() { Purchase->EnablePurchase(); }
  void ShowPaymentsReceiptView(const std::vector<std::shared_ptr<api::shared::IAward>>& awards,
                               const std::string& productId);

 private:
  // The introduction can end while the screen is being removed, when ViewCancellationToken no longer stops anything.
  void OnIntroFinished() { Spawn(AnimateSegmentsAndConsole(DestroyToken())); }
  Task<> AnimateSegmentsAndConsole(CancellationToken removed);
  void OnShipLeapFinished() { Receipt->Owner().SetActive(true); }

  void ChangeProduct(int index);
  void ChangeSegment(int index);
  void OnPlusClicked(int index);
  void OnMinusClicked(int index);
  void OnPurchaseClicked(const std::string& productId, int index);
  void OnClaimClicked(Vector3 position);
  void PlaySegmentSound(int index);

  DialADealViewModel _model;
};

}  // namespace qs::offers
