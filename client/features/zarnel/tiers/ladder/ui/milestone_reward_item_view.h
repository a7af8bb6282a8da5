#pragma once

#include <memory>
#include <string>

#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/features/shop/shop_tab.h"
#include "client/features/wallet/trade/diamond_trade_buttons_item_view.h"
#include "client/features/zarnel/tiers/ladder/reward_item_view.h"
#include "client/gui/widgets/button_localization.h"
#include "client/gui/widgets/button_text.h"

namespace qs::rewards {
struct RewardMilestone;
}

namespace qs::zarnel {

// A milestone in the tier ladder: what it needs, what it grants, and the button that collects it.
class MilestoneRewardItemView final : public RewardItemView {
 public:
  Event<Vector3> CollectClicked;  // with the button's world position
  Event<> ShowDiamondConfirmationPopup;
  Event<shop::ShopTab> OpenShop;

  Ref<rewards::RewardsListView> RewardsList{"_rewardsListView"};
  Ref<Button> CollectButton{"_collectButton"};
  Ref<widgets::ButtonText> CollectButtonStyle{"_collectButtonText"};
  Ref<widgets::ButtonLocalization> CollectButtonLabel{"_collectButtonLocalization"};
  Ref<wallet::DiamondTradeButtonsItemView> TradeButtons{"_diamondTradeButtonsItemView"};
  Ref<qs::Animator> MilestoneAnimator{"_milestoneAnimator"};
  // For the label of the disabled button.
  Setting<std::string> UncollectedKey{"_uncollectedButtonLocalisation"};
  Setting<std::string> CollectedKey{"_collectedButtonLocalisation"};
  Record<app::ButtonTextStyles> UnlockedStyles{"_unlockedButtonTextStyles"};
  Record<app::ButtonTextStyles> LockedStyles{"_lockedButtonTextStyles"};

  // Call it once, before the other functions.
  void Configure(const rewards::RewardMilestone& milestone, bool isUnlocked, bool isFrenzyActive);
  void RefreshRewardDisplay(const rewards::RewardMilestone& milestone, bool isUnlocked, bool isFrenzyActive);

  void SetRewardCollected(bool isCollected, bool isUnlocked);
  // Between these, the backend is asked to collect the milestone.
  void BeginCollection() { SetIsBeingCollected(true); }
  void EndCollection() { SetIsBeingCollected(false); }

  void SetTradeButton(const wallet::BasicDiamondTradeViewModel& trade);
  void HideTradeButton() { TradeButtons->Owner().SetActive(false); }

 private:
  void OnCreated() override;

  void ShowRewards(const rewards::RewardMilestone& milestone);
  void ShowState(const rewards::RewardMilestone& milestone, bool isUnlocked);
  void SetIsBeingCollected(bool isBeingCollected);

  bool _isFrenzyActive = false;
  bool _isCollectable = false;
  bool _isBeingCollected = false;
};

}  // namespace qs::zarnel
