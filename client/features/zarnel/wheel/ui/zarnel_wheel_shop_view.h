#pragma once

#include "client/features/zarnel/wheel/ui/zarnel_wheel_rewards_odds_info_popup.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_view.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/verbose_timer.h"

namespace qs::zarnel {

// Thanks for the purchase and leads to the spin.
class ZarnelWheelPurchaseCompleteView final : public Component {
 public:
  Ref<Button> ProceedButton{"_proceedButton"};
};

// The wheel with its price.
class ZarnelWheelShopView final : public views::BaseClosableView {
 public:
  Event<> OnPurchaseButtonClicked;
  Event<> OpenZarnelWheelSpinView;
  Event<> RewardsOddsInfoPopupOpened;
  Event<> RewardsOddsInfoPopupClosed;

  Ref<Button> PurchaseButton{"_purchaseButton"};
  Ref<Button> OddsInfoButton{"_oddsInfoButton"};
  Ref<widgets::VerboseTimer> Timer{"_timer"};
  Ref<Text> BannerInfoText{"_bannerInfoText"};
  Ref<Text> PriceText{"_priceText"};
  Ref<GameObject> LoadingContainer{"_loadingContainer"};
  TemplateRef<ZarnelWheelRewardsOddsInfoPopup> OddsInfoPopupTemplate{"_rewardsOddsInfoPopupTemplate"};
  Ref<ZarnelWheelPurchaseCompleteView> PurchaseCompletePopup{"_purchaseCompletePopup"};
  Ref<ZarnelWheelView> Wheel{"_zarnelWheel"};

  void Initialize() override;

  // While it loads, there is no wheel yet, and only the way out can be used.
  void SetLoadingState(bool isLoading);
  void ConfigureZarnelWheel(ZarnelWheelRings rings);
  void ShowPurchaseCompletePopup();
  bool IsRewardsOddsInfoPopupOpen() const { return static_cast<bool>(_oddsInfoPopup); }
  void CloseRewardsOddsInfoPopup();

 private:
  void Purchase() { OnPurchaseButtonClicked(); }
  void Proceed();
  void OpenRewardsOddsInfoPopup();

  ZarnelWheelRings _rings;
  Handle<ZarnelWheelRewardsOddsInfoPopup> _oddsInfoPopup;
};

}  // namespace qs::zarnel
