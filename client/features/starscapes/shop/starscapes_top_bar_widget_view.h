/*
 * Declares a top bar whose balances, reward widget and animation targets are public, so that code
 * outside can fill and animate them. The buttons stay private and are reported as events. The orbs
 * widget isn't a fixed part: the view has a provider, a container and a handle for it, and
 * SetupUncollectedOrbsWidget as the way in.
 */
#pragma once

#include "client/features/fly_ins/animation_target_definition.h"
#include "client/features/rewards/uncollected/uncollected_reward_widget.h"
#include "client/features/starscapes/shop/top_bar_uncollected_orbs_widget_provider.h"
#include "client/features/starscapes/starscapes_info_page.h"
#include "client/features/wallet/stored_wallet_balance_model.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/incremental_currency_component.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/button.h"

namespace qs::starscapes {

// The top bar of the star map's screens: the balances, to which rewards fly, and the orbs.
class StarscapesTopBarWidgetView final : public views::SubView {
 public:
  // Carries the page from _infoPage, so a listener needn't know which screen the bar belongs to.
  Event<StarscapesInfoPage> InfoButtonClicked;
  Event<> BuyCoinsClicked;
  Event<> BuyGemsClicked;

  // Whose snapshot the balances count up from.
  Setting<wallet::StoredWalletBalanceViewType> StoredViewType{"_storedViewType"};
  // The string names the bound part and differs from the field's name here, so renaming the field
  // leaves the binding intact.
  Ref<widgets::IncrementalCurrencyComponent> Coins{"_coinBalance"};
  Ref<widgets::IncrementalCurrencyComponent> Gems{"_gemsBalance"};
  Ref<widgets::IncrementalCurrencyComponent> Zarnel{"_zarnelBalance"};
  Ref<rewards::UncollectedRewardWidget> UncollectedRewards{"_uncollectedRewardWidget"};
  RecordList<effects::AnimationTargetDefinition> AnimationTargets{"_animationTargetDefinitions"};
  RecordList<effects::AnimationIncrementalCurrencyComponentDefinition> AnimationCounters{
      "_currencyComponentDefinitions"};

  void Initialize() override;

  void SetupUncollectedOrbsWidget(bool isNew);
  void SetButtonsInteractableStatus(bool isInteractable);

 private:
  Asset<TopBarUncollectedOrbsWidgetProvider> _orbsWidgetProvider{"_orbsWidgetProvider"};
  Ref<GameObject> _uncollectedOrbsWidgetContainer{"_uncollectedOrbsWidgetContainer"};
  Ref<Button> _buyCoinsButton{"_buyCoinsButton"};
  Ref<Button> _buyGemsButton{"_buyGemsButton"};
  Ref<Button> _infoButton{"_infoButton"};
  Setting<StarscapesInfoPage> _infoPage{"_infoPage"};

  // Has no bound name, unlike the parts above, since the widget isn't there from the start.
  Handle<rewards::UncollectedOrbsTopBarView> _orbs;
};

}  // namespace qs::starscapes
