/*
 * Declares the scene parts of the top bar and the calls by which the presenter's parts drive it.
 * The Ref fields name what a template fills in; those marked Optional may be null. Clicks leave
 * through events, while balances, sale, package and tab states come in through methods.
 * SetIsRedesignEnabled decides which set of parts the later calls use, and ConfigureView creates
 * _currenciesDisplay, which the coin, gem and play handlers need.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "client/features/fly_ins/animation_target_definition.h"
#include "client/features/rewards/uncollected/uncollected_reward_widget.h"
#include "client/features/seasons/seasons_view_state.h"
#include "client/features/topbar/ui/top_bar_currencies_display.h"
#include "client/features/topbar/ui/zarnel_points_widget_controller.h"
#include "client/gui/views/sub_view.h"

namespace qs::topbar {

// The strip across the top of the lobby and the games, in its old form or redesigned.
class TopBarView final : public views::SubView {
 public:
  using Counter = widgets::BaseIncrementalCurrencyComponent;

  // Pairs a kind of collected item with the rectangle on the bar where it lands, for example coins
  // with MoneyBalanceText.
  RecordList<effects::AnimationTargetDefinition> AnimationTargetDefinitions{"AnimationTargetDefinitions"};
  Ref<RectTransform> MainContainer{"MainContainer"};
  Ref<Counter> MoneyBalanceText{"MoneyBalanceText"};
  Ref<Counter> StellarPointBalanceText{"StellarPointBalanceText"};  // gems

  // The Zarnel points: the old bar has these parts, the redesigned one has the controller.
  Ref<Counter> QuellstarBalanceText{"QuellstarBalanceText", Presence::Optional};
  Ref<Button> RewardsButton{"RewardsButton", Presence::Optional};
  Ref<Animator> FXAnimator{"FXAnimator", Presence::Optional};
  Ref<Image> ProfileBadge{"_profileBadge", Presence::Optional};
  Ref<ZarnelPointsWidgetController> WidgetController{"_widgetController", Presence::Optional};

  Ref<Button> ProfileButton{"ProfileButton", Presence::Optional};
  Ref<Button> MissionsButton{"MissionsButton"};
  // Clicks on each of these raise the one ShopButtonClicked, so a listener cannot tell which
  // button it was.
  RefList<Button> ShopButtons{"ShopButtons"};
  Ref<GameObject> BuyButtonDefault{"BuyButtonDefault"};
  Ref<GameObject> BuyButtonGold{"BuyButtonGold"};
  Ref<GameObject> BuyButtonDripRewardMarker{"BuyButtonDripRewardMarker"};
  Ref<GameObject> BuyButtonSale{"BuyButtonSale"};
  Ref<GameObject> SaleTimerContainer{"SaleTimerContainer"};
  Ref<widgets::BaseDisplayTimer> SaleTimeDisplay{"SaleTimeDisplay"};
  Ref<Canvas> SaleTimeCanvas{"SaleTimeCanvas"};
  Ref<rewards::UncollectedRewardWidget> UncollectedRewardWidget{"UncollectedRewardWidget"};

  Ref<Animator> EnabledStateAnimatorController{"EnabledStateAnimatorController"};
  Ref<Animator> FxControllerAnimator{"FxControllerAnimator"};
  Ref<Animator> RewardsButtonArrowAnimator{"RewardsButtonArrowAnimator"};
  Ref<Animator> CurrencyDisplayAnimator{"CurrencyDisplayAnimator"};

  Event<> ProfileButtonClicked;
  Event<> ShopButtonClicked;
  Event<> MissionsButtonClicked;
  Event<> RewardsButtonClicked;

  // Call before any other method.
  void SetIsRedesignEnabled(bool isEnabled) { _isRedesignEnabled = isEnabled; }
  bool IsRedesignEnabled() const { return _isRedesignEnabled; }
  // Call before coins or gems change, and before a game is played.
  void ConfigureView(std::int64_t coins, std::int64_t gems, std::int64_t zarnel, bool shouldPlayDecrement);
  void Dispose() override;

  // This and the next three calls dereference _currenciesDisplay unchecked, and it is null until
  // ConfigureView has run.
  void HandleCoinBalanceChange(std::int64_t balance) { _currenciesDisplay->HandleCoinBalanceChange(balance); }
  void HandleGemsBalanceChange(std::int64_t balance) { _currenciesDisplay->HandleGemsBalanceChange(balance); }
  void HandlePlayStarted() { _currenciesDisplay->HandlePlayStarted(); }
  void HandlePlayEnded() { _currenciesDisplay->HandlePlayEnded(); }
  void SetZarnelBalance(std::int64_t balance, bool shouldPlayDecrement);

  void SetUiEnabled(bool isEnabled);
  // Disables the button of the open tab.
  void SetCurrentScreenState(seasons::SeasonsViewState state);

  void UpdateDripPackageStatus(bool hasDripPackage, bool isReadyToCollect);
  void UpdateSalesStatus(bool isSaleEnabled, bool hasTimeEnd);
  void SetSaleTimer(TimeSpan time) { SaleTimeDisplay->SetTime(time); }
  void SetSaleTimerCanvas();

  void UpdateUncollectedRewards(int count) { UncollectedRewardWidget->UpdateUncollectedRewards(count); }
  void SetShowFrenzyEndBadge(bool isShown) { UncollectedRewardWidget->SetShowFrenzyEndBadge(isShown); }
  void SetShouldShowZarnelBoost(bool isShown);
  void SetProfileBadge(std::shared_ptr<const Sprite> sprite);
  void PlayFxAnimation();
  void AnimateRewardsButtonArrow(bool isOpen);

  // These do nothing on the old bar.
  void SetWidget(bool isFrenzyActive);
  void SetHighlightWidget(bool isHighlighted);
  void SetWidgetTimer(TimeSpan time);

  // Returns the view's own list, so the reference lasts only as long as the view.
  const RecordList<effects::AnimationTargetDefinition>& GetCollectionAnimationTargets() const {
    return AnimationTargetDefinitions;
  }

 private:
  // Looked up on each use, because SwitchWidget can replace the redesigned bar's counter; do not
  // keep the reference.
  Counter& ZarnelCounter() const;
  Button& CurrentRewardsButton() const;
  void WireButtons();
  void UpdateSeasonsButtons();
  void UpdateBuyButton();

  std::shared_ptr<TopBarCurrenciesDisplay> _currenciesDisplay;
  Handle<zarnel::FrenzyTopbarWidget> _frenzyWidget;  // the instance that belongs to this screen
  // None matches neither tab, so both tab buttons follow _uiEnabled alone until a screen is
  // reported.
  seasons::SeasonsViewState _currentScreenState = seasons::SeasonsViewState::None;
  // Until SetUiEnabled(true), a change of tab leaves the missions and rewards buttons disabled.
  bool _uiEnabled = false;
  // Kept apart from the sale state: when a sale ends, the gold button returns if a package was
  // reported before or during it.
  bool _hasDripPackage = false;
  bool _isReadyToCollect = false;
  bool _isSaleEnabled = false;
  // Has to match the template: when true, WidgetController is dereferenced unchecked, and when
  // false, QuellstarBalanceText, RewardsButton and FXAnimator are.
  bool _isRedesignEnabled = false;
};

}  // namespace qs::topbar
