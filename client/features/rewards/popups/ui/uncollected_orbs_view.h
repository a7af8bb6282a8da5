#pragma once

#include <string>
#include <vector>

#include "client/features/rewards/popups/ui/uncollected_orbs_top_bar_currency_view.h"
#include "client/features/rewards/popups/ui/uncollected_orbs_view_model.h"
#include "client/features/rewards/popups/ui/uncollected_rewards_display_ads_view.h"
#include "client/features/rewards/popups/ui/uncollected_rewards_reward_tile.h"
#include "client/features/shop/shop_tab.h"
#include "client/features/wallet/trade/diamond_trade_buttons_item_view.h"
#include "client/gui/views/root_view.h"
#include "engine/motion/clip_player.h"
#include "engine/ui/canvas_group.h"

namespace qs::rewards {

// Lists the orbs that the player can open.
class UncollectedOrbsView final : public views::RootView {
 public:
  Event<> ClosePressed;
  Event<Vector3> CollectAllPressed;                         // the button's world position
  Event<std::string, Vector3> CollectOneRewardPackPressed;  // the orb's asset id, and the same
  Event<wallet::OrbDiamondTradeActionData> ShowDiamondConfirmationPopup;
  Event<shop::ShopTab, std::string> OpenShop;  // with the orb's asset id
  Event<> OddsInfoPressed;

  RefList<Button> CloseButtons{"_closeButtons"};
  RefList<UncollectedRewardsRewardTile> Tiles{"_rewardTiles"};
  Ref<Button> CollectAllButton{"_collectAllButton"};
  Ref<Button> CollectButton{"_collectButton"};
  Ref<Button> OddsInfoButton{"_oddsInfoButton"};
  Ref<GameObject> OpenAllText{"_openAllText"};
  Ref<Text> OpenMaxText{"_openMaxText"};
  Ref<GameObject> OpenMaxContainer{"_openMaxContainer"};
  Setting<std::vector<std::string>> BigOrbIds{"_bigOrbIds"};
  RefList<GameObject> BigOrbs{"_bigOrbs"};  // in the order of their ids
  Ref<CanvasGroup> MainCanvasGroup{"_mainCanvasGroup"};
  Ref<GameObject> CountPanel{"_countPanel"};
  Ref<Text> CountText{"_countText"};
  Ref<Text> OrbName{"_orbNameText"};
  Ref<ClipPlayer> OrbNameAnimation{"_orbNameAnimation"};
  RefList<GameObject> RewardsAvailablePanels{"_rewardsAvailablePanels"};
  RefList<GameObject> RewardsNotAvailablePanels{"_rewardsNotAvailablePanels"};
  Ref<wallet::DiamondTradeButtonsItemView> TradeButtons{"_diamondTradeButtons"};
  Ref<GameObject> TradeButtonContainer{"_tradeButtonContainer"};
  Ref<GameObject> LoadingSpinner{"_loadingSpinner"};

  // These have presenters of their own.
  Ref<UncollectedOrbsTopBarCurrencyView> CurrencyBar{"_currencyBar", Presence::Optional};
  Ref<UncollectedRewardsDisplayAdsView> AdButton{"_adButton", Presence::Optional};

  void Initialize() override;

  // Selects the rarest orb. Call it once; later changes go through RefreshView.
  void Configure(UncollectedOrbsViewModel model);
  void RefreshView(UncollectedOrbsViewModel model);
  void SetInputInteractability(bool isInteractable) { MainCanvasGroup->Interactable = isInteractable; }
  void SetLoadingSpinnerVisibility(bool isVisible) { LoadingSpinner->SetActive(isVisible); }

 private:
  void Select(std::string orbId);
  void Refresh();
  void RefreshTiles();
  void RefreshCollectionPanel();
  void ShowOrbPanel(std::size_t count, const std::string& name);
  void ShowPanels(bool areRewardsAvailable);
  void RefreshTradeButton();
  void RefreshOrbCounts();
  // Null if the orb is not for sale, or the player has none.
  const wallet::OrbDiamondTradeActionData* OfferOf(const std::string& orbId) const;
  const std::vector<UncollectedRewardPack>* OrbsOf(const std::string& orbId) const;

  std::string _selectedOrbId;  // empty if there is no selection
  UncollectedOrbsViewModel _model;
};

}  // namespace qs::rewards
