/*
 * Fills in the animation target of a one-currency bar so that rewards fly to its balance, and
 * implements the bar's start value and visibility.
 */
#include "client/features/topbar/single_currency_topbar_view.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::topbar {
namespace {

// Rewards land on the balance, which is all that the bar shows.
void LandOnBalance(SingleCurrencyTopbarView& bar) {
  using effects::CollectionItemType;
  // A bar without the diamonds interface counts as one for coins.
  const bool showsDiamonds = dynamic_cast<IDiamondsTopbarView*>(&bar);
  bar.AnimationTarget->CollectionItemType = showsDiamonds ? CollectionItemType::Diamonds : CollectionItemType::Coins;
  bar.AnimationTarget->RectTransform = &bar.Balance->Rect();
  bar.AnimationTarget->IncrementalCurrencyComponent = bar.Balance.Get();
  // Under the container, the balance is hidden along with it by SetTopbarActive.
  bar.Balance->Owner().SetParent(bar.TopBarContainer.Get());
}

// The two fields are declared empty because LandOnBalance sets them from the balance.
[[maybe_unused]] const bool kHasSkeleton =
    AmendSkeleton<SingleCurrencyTopbarView>("_animationTargetDefinition/RectTransform", {.StaysEmpty = true}) &&
    AmendSkeleton<SingleCurrencyTopbarView>("_animationTargetDefinition/IncrementalCurrencyComponent",
                                            {.StaysEmpty = true}) &&
    FinishSkeleton<SingleCurrencyTopbarView>(LandOnBalance);

}  // namespace

void SingleCurrencyTopbarView::InitializeCurrency(std::int64_t balance) { Balance->InitializeWithFormat(balance); }

void SingleCurrencyTopbarView::SetTopbarActive(bool isActive) { TopBarContainer->SetActive(isActive); }

}  // namespace qs::topbar
