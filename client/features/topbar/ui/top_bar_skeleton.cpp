#include "client/features/topbar/ui/top_bar_view_provider.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

// The bar's skeleton, used when there is no art: sets the values that its templates would provide.

namespace qs::topbar {
namespace {

using effects::CollectionItemType;

class FrenzyPointsWidget final : public TopBarZarnelPointsWidget {
 public:
  FrenzyPointsWidget() { WidgetType = TopBarWidgetType::Frenzy; }
};

// Each currency lands on its counter, and an orb lands on the badge for uncollected rewards.
void AddTargets(TopBarView& bar, const Component& zarnelCounter) {
  const auto add = [&](CollectionItemType type, const Component& counter) {
    auto& target = bar.AnimationTargetDefinitions.Add();
    target.CollectionItemType = type;
    target.RectTransform = &counter.Rect();
  };
  bar.AnimationTargetDefinitions.Clear();
  add(CollectionItemType::Coins, *bar.MoneyBalanceText);
  add(CollectionItemType::Gems, *bar.StellarPointBalanceText);
  add(CollectionItemType::Zarnel, zarnelCounter);
  add(CollectionItemType::RewardPack, *bar.UncollectedRewardWidget);
}

// Sets the idle state: no sale, no package, no tier. A client without those features keeps this state.
void FinishBar(TopBarView& bar) {
  AddTargets(bar, *bar.QuellstarBalanceText);
  bar.ShopButtons = {bar.BuyButtonDefault->Get<Button>(), bar.BuyButtonGold->Get<Button>(),
                     bar.BuyButtonSale->Get<Button>()};
  bar.SaleTimeDisplay->Owner().SetParent(bar.SaleTimerContainer.Get());
  bar.UpdateSalesStatus(false, false);
  if (bar.ProfileBadge) bar.ProfileBadge->Owner().SetActive(false);
}

// Both skeletons are created with the parts of both designs, so hide the parts that do not belong.
void TellApart(TopBarViewProvider& provider) {
  TopBarView& old = *provider.OldTopBarTemplate.Original().Owner().Get<TopBarView>();
  old.WidgetController->Owner().SetActive(false);
  old.WidgetController = nullptr;

  TopBarView& redesigned = *provider.NewTopBarTemplate.Original().Owner().Get<TopBarView>();
  redesigned.QuellstarBalanceText->Owner().SetActive(false);
  redesigned.RewardsButton->Owner().SetActive(false);
  AddTargets(redesigned, redesigned.WidgetController->ZarnelCurrency());
}

bool AmendBar() {
  for (const char* each : {"QuellstarBalanceText", "RewardsButton", "FXAnimator", "_widgetController"}) {
    AmendSkeleton<TopBarView>(each, {.IsAlwaysThere = true});
  }
  for (const char* each : {"BuyButtonDefault", "BuyButtonGold", "BuyButtonSale"}) {
    AmendSkeleton<TopBarView>(each, {.Make = &ComponentType::Of<Button>()});
  }
  AmendSkeleton<TopBarView>("BuyButtonDripRewardMarker", {.Make = &ComponentType::Of<Image>()});
  for (const char* each : {"AnimationTargetDefinitions", "ShopButtons"}) AmendSkeleton<TopBarView>(each, {.Count = 0});
  return FinishSkeleton<TopBarView>(FinishBar) && FinishSkeleton<TopBarViewProvider>(TellApart);
}

bool AmendWidgets() {
  AmendSkeleton<ZarnelPointsWidgetController>("_additionalWidgets",
                                              {.Make = &ComponentType::Of<FrenzyPointsWidget>(), .Count = 1});
  for (const char* each : {"_timer", "_frenzyTopbarWidget"}) {
    AmendSkeleton<TopBarZarnelPointsWidget>(each, {.StaysEmpty = true});
    AmendSkeleton<FrenzyPointsWidget>(each, {});
  }
  return FinishSkeleton<ZarnelPointsWidgetController>([](ZarnelPointsWidgetController& controller) {
    if (Image* badge = controller.ProfileBadge()) badge->Owner().SetActive(false);
  });
}

[[maybe_unused]] const bool kAreAmended = AmendBar() && AmendWidgets();

}  // namespace
}  // namespace qs::topbar
