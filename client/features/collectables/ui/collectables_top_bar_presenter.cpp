/*
 * Keeps the currency displays above the cards in step with the wallet and registers them as
 * targets for flying rewards. Initialize sets the starting balances, subscribes to changes and
 * registers the targets; Dispose takes the targets back with the same arguments.
 */
#include "client/features/collectables/ui/collectables_top_bar_presenter.h"

#include "client/features/fly_ins/collection_animation_model_extension.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::collectables {

using effects::CollectionAnimationModelExtension;
using wallet::CurrencyType;

widgets::IncrementalCurrencyComponent* CollectablesTopBarView::DisplayOf(CurrencyType currency) const {
  switch (currency) {
    case CurrencyType::Coins:
      return Coins.Get();
    case CurrencyType::Gems:
      return Gems.Get();
    case CurrencyType::Zarnel:
      return Zarnel.Get();
    default:
      return nullptr;
  }
}

void CollectablesTopBarPresenter::Initialize() {
  for (const auto currency : {CurrencyType::Coins, CurrencyType::Gems, CurrencyType::Zarnel}) {
    // DisplayOf must have a case for each currency in this list, because its result is used here
    // without a null check.
    View().DisplayOf(currency)->InitializeWithFormat(_wallets.DisplayBalance(currency));
  }
  _wallets.DisplayBalanceChanged += {this, &CollectablesTopBarPresenter::OnDisplayBalanceChanged};
  for (const auto& target : View().AnimationTargetDefinitions) {
    CollectionAnimationModelExtension::RegisterCurrencyAnimationTargets(
        _flights, target->CollectionItemType, *target->RectTransform, *target->IncrementalCurrencyComponent);
  }
}

void CollectablesTopBarPresenter::Dispose() {
  // The target definitions belong to the view, so they can be read only while it still exists.
  if (HasView()) {
    for (const auto& target : View().AnimationTargetDefinitions) {
      if (!target->RectTransform || !target->IncrementalCurrencyComponent) continue;
      CollectionAnimationModelExtension::UnregisterCurrencyAnimationTargets(
          _flights, target->CollectionItemType, *target->RectTransform, *target->IncrementalCurrencyComponent);
    }
  }
  // Called even without a view, so the model hears of the removal in either case.
  _flights.OnAnimationTargetsRemoved();
}

void CollectablesTopBarPresenter::OnDisplayBalanceChanged(CurrencyType currency, std::int64_t balance) {
  // A change in a currency that the bar does not show yields null and is ignored.
  if (auto* const display = View().DisplayOf(currency)) display->IncrementTo(balance);
}

}  // namespace qs::collectables
