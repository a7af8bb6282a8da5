/*
 * Declares the popup that turns an offer into a spin of three reels. Its owner subscribes to the
 * events, calls Configure and, after PurchaseClicked, hands the results to Spin; the view does not
 * buy anything itself. Which buttons react and which panels are visible depends on the state, and
 * once the reels turn, the private steps advance it. The reels and the configuration are kept
 * between calls, so Initialize and Configure have to come before Spin.
 */
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "client/features/store/upsale/ui/upsale_info_popup_view.h"
#include "client/features/store/upsale/ui/upsale_reels.h"
#include "client/features/store/upsale/ui/upsale_slot_panel_view.h"
#include "client/features/store/upsale/upsale_slot_view_config.h"
#include "client/gui/views/closable_view.h"
#include "engine/ui/canvas_group.h"

namespace qs::store {

// The usual path is Init, WaitingForPurchase, Spinning, Win, WinReveal. Closing is entered from
// Init or WinReveal when the earlier purchase brought orbs; it blocks the buttons without fading
// their panels.
enum class UpsaleSlotViewState { Init, WaitingForPurchase, Spinning, Win, WinReveal, Closing };

// What is above one reel.
struct ReelRewards {
  Setting<float> Delay{"_delay"};  // from the win to its animation
  Ref<Animator> RewardAnimator{"_animator"};
  Ref<GameObject> IconParent{"_reelIconTransform"};
  Handle<UpsaleReelRewardIcon> Icon;  // null for an award without a look

  void SetBool(AnimatorHash parameter, bool value) const;
};

// Offers something after a purchase, and then reveals on three reels what the backend has drawn.
class UpsaleSlotView final : public views::BaseClosableView {
 public:
  using AwardInfos = std::vector<std::shared_ptr<api::payments::IUpsaleAwardsInfo>>;

  // Used for a main award of any type other than coins.
  static constexpr widgets::LocalizableKey GemsUpSaleMinMaxHeaderKey{"POPUP:PAYMENT_UPSALE_HEADING_GEMS"};

  Event<Vector3> CollectButtonClicked;  // with the button's world position
  // Raised in WaitingForPurchase; the subscriber has to move the view on with Spin or SetState.
  Event<> PurchaseClicked;
  Event<> OrbInfoClicked;

  Ref<Button> PurchaseButton{"_purchaseButton"};
  Ref<Button> CollectButton{"_collectButton"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<GameObject> CollectSpinner{"_collectButtonSpinner"};
  Ref<GameObject> CollectText{"_collectButtonText"};
  Ref<Text> PriceText{"_priceText"};
  Ref<widgets::Localizable> HeaderWithMinAndMaxAwards{"_headerWithMinAndMaxAwards"};  // has the key for coins
  Ref<GameObject> FooterOrbWarning{"_footerOrbWarning"};
  Ref<GameObject> BlackBackground{"_blackBackground"};
  Ref<UpsaleInfoPopupView> InfoPopup{"_infoPopupView"};
  Ref<UpsaleSlotPanelView> Panel{"_panelView"};
  RecordList<ReelRewards> RewardsOfReels{"_reelRewards"};  // left, middle, right

  void Initialize() override;
  void Dispose() override;
  void OnUpdate(float seconds) override;
  void OnDestroyed() override;
  // Only hides the information panel.
  void OnBackButtonPressed() override;

  void Configure(const UpsaleSlotViewConfig& config);
  void SetBackgroundImage(bool isShown) { BlackBackground->SetActive(isShown); }
  // Configure does not fill this popup, so it takes a separate call.
  void PopulateDropRatesInfoPopup(const UpsaleSlotViewConfig& config) { InfoPopup->Populate(config); }
  // Lands the reels on what a purchase has brought.
  void Spin(const AwardInfos& won);
  // Going back to Init after an unfinished purchase brings the purchase and close buttons back.
  void SetState(UpsaleSlotViewState state);
  UpsaleSlotViewState State() const { return _state; }

  // Takes 0 to 2, unchecked, and needs the reels, which exist from Initialize to Dispose.
  const ReelView& Reel(int index) const { return *_reels->Reels[index]; }

 private:
  void SetMainRewardInfo();
  void SetUpReel(std::size_t index);
  void SetUpReward(std::size_t index);
  // The reel is not const, because a slot may have to be overwritten with the result.
  int LandingOf(ReelView& reel, const api::payments::IUpsaleAward& award, const AwardInfos& won) const;
  std::shared_ptr<api::payments::IUpsaleAwardsInfo> ResultOf(const api::payments::IUpsaleAward& award,
                                                             const AwardInfos& won) const;
  std::int64_t Multiply(std::int64_t amount, api::shared::AwardType type) const;
  bool IsShownBefore(std::size_t index) const;
  template <class Use>
  void ForEachReel(Use use);

  void Refresh(float seconds);
  void StartReels();
  void ShowWins();
  void ShowWinOf(std::size_t index);
  void RevealWins(bool areSeveral);
  void FinishReveal();
  void Fade(CanvasGroup& panel, bool isShown) const;

  void OnPurchaseClicked();
  void OnCollectClicked();
  void OnCloseButtonClick() override;
  void OnInfoClicked() { InfoPopup->Show(); }
  void OnOrbInfoClicked() { OrbInfoClicked(); }

  // A further panel must join these five in SetState and in the lists of Initialize and Dispose.
  Ref<CanvasGroup> _purchaseButtonPanel{"_purchaseButtonPanel"};
  Ref<CanvasGroup> _closeButtonPanel{"_closeButtonPanel"};
  Ref<CanvasGroup> _headerPanel{"_headerPanel"};
  Ref<CanvasGroup> _collectButtonPanel{"_collectButtonPanel"};
  Ref<CanvasGroup> _paymentProcessingPanel{"_paymentProcessingPanel"};
  Setting<float> _panelFadeDuration{"_panelFadeDuration", 0.5f};

  TemplateRef<UpsaleReels> _reelsTemplate{"_reelsTemplate"};
  Ref<RawImage> _reelsImage{"_reelsImage"};
  Ref<Animator> _mainAnimator{"_mainAnimator"};
  Asset<UpSaleRewardDataConfig> _rewardDataConfig{"_rewardDataConfig"};
  Asset<rewards::RewardPackIconSource> _rewardPackIconSource{"_rewardPackIconSource", Presence::Optional};
  Ref<GameObject> _showerEffectParent{"_showerEffectTransform"};

  Setting<float> _reelSpinDuration{"_reelSpinDuration", 3};
  Setting<float> _reelSpinDurationStep{"_reelSpinDurationStep", 0.5f};  // each reel spins longer than the one before
  Setting<float> _winPanelShowDuration{"_winPanelShowDuration", 0.5f};
  // Counts from the moment the win panel is shown: with the defaults, WinReveal comes 0.5 + 2 =
  // 2.5 after the reels have stopped.
  Setting<float> _winRevealDelay{"_winRevealDelay", 2};
  Asset<audio::AudioConfig> _spinSound{"_spinSound", Presence::Optional};
  Setting<float> _spinningSoundPeriod{"_spinningSoundPeriod", 1};
  Asset<audio::AudioConfig> _winSound{"_winSound", Presence::Optional};
  Setting<float> _winSoundDelay{"_winSoundDelay", 0.5f};

  UpsaleSlotViewState _state = UpsaleSlotViewState::Init;
  UpsaleSlotViewConfig _slotViewConfig;
  // One award may be at both 0 and 2; IsShownBefore relies on the pointers being equal then.
  std::array<std::shared_ptr<api::payments::IUpsaleAward>, 3> _awards;  // null for a reel that is not used
  Handle<UpsaleReels> _reels;
  // Time since the last spin sound, or since the start of the spin before the first one.
  float _spinTimer = 0;
};

}  // namespace qs::store
