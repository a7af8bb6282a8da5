#pragma once

#include <vector>

#include "base/event.h"
#include "client/features/piggybank/piggy_bank_shop_popup_stamps_rewards_view.h"
#include "client/features/piggybank/shop/piggy_bank_shop_popup_stamps_item_view.h"
#include "client/features/piggybank/shop/piggy_bank_shop_popup_stamps_tooltip_view.h"

namespace qs::piggybank {

class IPiggyBankStampsReader;

// The card of stamps: a place for each stamp, and what the full card brings. It animates once its panel has appeared.
class PiggyBankShopPopupStampsView final : public Component {
 public:
  Event<> OddsInfoButtonPressed;

  Ref<GameObject> MainPanel{"_mainPanel"};
  Ref<GameObject> StampsContainer{"_stampsContainer"};
  Ref<Button> MainPanelButton{"_mainPanelButton"};
  Ref<Animator> MainPanelAnimator{"_mainPanelAnimator"};
  Ref<PiggyBankShopPopupStampsRewardsView> RewardsView{"_rewardsView"};
  Ref<PiggyBankShopPopupStampsTooltipView> Tooltip{"_tooltipView"};
  TemplateRef<PiggyBankShopPopupStampsItemView> StampTemplate{"_stampItemTemplate"};
  Setting<float> StampShowSeconds{"_individualStampShowInterval", 0.25f};
  Setting<float> TooltipSeconds{"_tooltipVisibilityTimeOut", 4};
  Setting<float> StampCompleteSeconds{"_individualStampCompleteInterval", 0.35f};
  Setting<float> TransitionToCompletedSeconds{"_transitionToCompletedInterval", 0.25f};

  // Stamps that came since the player last saw the card appear one by one if `animatesRecent`.
  void Initialise(const IPiggyBankStampsReader& stamps, bool animatesRecent, bool animatesCompletion);
  void SetActive(bool isShown) { MainPanel->SetActive(isShown); }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  void OnPanelShown();
  Routine ShowCollected();
  Routine ShowCompletion();
  void ShowTooltip();
  void HideTooltip();
  Routine TimeTooltip();

  std::vector<Handle<PiggyBankShopPopupStampsItemView>> _stamps;
  int _previous = 0;  // collected stamps
  int _current = 0;
  bool _isComplete = false;
  bool _animatesCompletion = false;
  bool _hasShownCollected = false;
  bool _isShowingCompletion = false;
  RoutineHandle _tooltipTime;  // while the tooltip is shown
};

}  // namespace qs::piggybank
