#pragma once

#include <cstdint>

#include "base/ordered_map.h"
#include "client/features/fly_ins/animation_target_definition.h"
#include "client/features/rewards/uncollected/uncollected_reward_widget.h"
#include "client/features/shop/shop_tab.h"
#include "client/features/topbar/topbar_currency_item.h"
#include "client/gui/views/sub_view.h"

namespace qs::topbar {

// The bar of a screen that shows several currencies of its own. Each such screen derives a class from it, because a
// view class has one presenter. The template needs an entry for coins, gems, diamonds and Zarnel.
class TopBarCurrencyView : public views::SubView {
 public:
  using Amounts = OrderedMap<wallet::CurrencyType, std::int64_t>;

  Event<shop::ShopTab> OpenShopTab;
  Event<> OpenRewardsView;

  RecordList<TopbarCurrencyItem> Currencies{"_currencies"};
  RecordList<effects::AnimationTargetDefinition> AnimationTargets{"_animationTargetDefinitions"};
  Ref<rewards::UncollectedRewardWidget> RewardsBadge{"_uncollectedRewardWidget"};

  void Initialize() override;

  // Shows these balances at once and hides the other currencies.
  void SetCurrenciesToBeDisplayed(const Amounts& balances);
  void UpdateCurrency(wallet::CurrencyType currency, std::int64_t balance);
  // Counts each currency up by its amount.
  void InitializeCurrencyAnimations(const Amounts& gains);
  void UpdateUncollectedRewards(int count) { RewardsBadge->UpdateUncollectedRewards(count); }

 private:
  void OnClicked(wallet::CurrencyType currency);
};

}  // namespace qs::topbar
