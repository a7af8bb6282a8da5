/*
 * Starts a one-currency bar at a stored balance, registers it as the target of reward animations,
 * forwards balance changes to it, and withdraws the target on disposal.
 */
#include "client/features/topbar/single_currency_topbar_presenter.h"

#include "client/features/fly_ins/collection_animation_model_extension.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::topbar {

using effects::CollectionAnimationModelExtension;

void SingleCurrencyTopbarPresenter::Initialize() {
  _walletsModel.DisplayBalanceChanged += {this, &SingleCurrencyTopbarPresenter::OnDisplayBalanceChanged};
  const auto stored =
      _storedWalletBalances.GetStoredBalanceValues(wallet::StoredWalletBalanceViewType::UncollectedRewards);
  // The member pointer picks the coins or the diamonds, as the derived class has chosen.
  View().InitializeCurrency(stored.*_storedBalance);

  const auto& target = View().GetCollectablesAnimationTargetDefinition();
  CollectionAnimationModelExtension::RegisterCurrencyAnimationTargets(_collectionAnimationModel,
                                                                      target.CollectionItemType, *target.RectTransform,
                                                                      *target.IncrementalCurrencyComponent);
}

void SingleCurrencyTopbarPresenter::Dispose() {
  // A destroyed target does not need to be unregistered.
  if (!HasView()) return;
  const auto& target = View().GetCollectablesAnimationTargetDefinition();
  // The view can outlast the parts of its target, and both are dereferenced below.
  if (!target.RectTransform || !target.IncrementalCurrencyComponent) return;
  CollectionAnimationModelExtension::UnregisterCurrencyAnimationTargets(
      _collectionAnimationModel, target.CollectionItemType, *target.RectTransform,
      *target.IncrementalCurrencyComponent);
}

void SingleCurrencyTopbarPresenter::OnDisplayBalanceChanged(wallet::CurrencyType currency, std::int64_t balance) {
  // The event is raised for other currencies too, which are dropped here.
  if (currency == _currency) View().UpdateBalance(balance);
}

void CoinsTopbarPresenter::Dispose() {
  SingleCurrencyTopbarPresenter::Dispose();
  // Comes after the base has unregistered the target, so that listeners find it gone.
  _collectionAnimationModel.OnAnimationTargetsRemoved();
}

}  // namespace qs::topbar
