/*
 * Declares the top bar's view, which maps currencies to their displays, and the presenter, which
 * feeds those displays from the wallet and offers the bar's targets to the collection animations.
 */
#pragma once

#include "base/container.h"
#include "client/features/collectables/collectables_animation_target_definition.h"
#include "client/features/wallet/currency_type.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/incremental_currency_component.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::collectables {

// The balances above the cards, to which rewards fly.
class CollectablesTopBarView final : public views::SubView {
 public:
  // Each record joins an item type with a rectangle and a display, which are registered together
  // as a target.
  RecordList<CollectablesAnimationTargetDefinition> AnimationTargetDefinitions{"_animationTargetDefinitions"};
  Ref<widgets::IncrementalCurrencyComponent> Coins{"_coinsBalance"};
  Ref<widgets::IncrementalCurrencyComponent> Gems{"_gemsBalance"};
  Ref<widgets::IncrementalCurrencyComponent> Zarnel{"_zarnelBalance"};

  // Null for a currency that the bar does not show.
  widgets::IncrementalCurrencyComponent* DisplayOf(wallet::CurrencyType currency) const;
};

// Initialize needs a view, whereas Dispose also copes with a view that is gone.
class CollectablesTopBarPresenter final : public views::BasePresenter<CollectablesTopBarView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnDisplayBalanceChanged(wallet::CurrencyType currency, std::int64_t balance);

  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
};

}  // namespace qs::collectables
