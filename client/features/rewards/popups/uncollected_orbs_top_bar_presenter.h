/*
 * Declares a presenter that keeps a top bar button in step with a balance and an enabled flag,
 * forwarding both to its view. It can be derived from, but its handlers and services are private,
 * so a subclass can override Initialize without reaching them directly.
 */
#pragma once

#include <cstdint>

#include "client/core/utils/collection_item_type.h"
#include "client/features/rewards/popups/uncollected_orbs_top_bar_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
// Forward declarations are enough here because only references are held; code that calls these
// services needs their full headers.
class ITopbarModel;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::views {
class IOpenViewBasedOnOrientationCommand;
class IQuellstarViewManager;
}  // namespace qs::views
namespace qs::wallet {
class IUncollectedOrbWalletModel;
}

namespace qs::rewards {

class UncollectedOrbsTopBarPresenter : public views::BasePresenter<UncollectedOrbsTopBarView> {
 public:
  void Initialize() override;

 private:
  void OnClicked();
  void OnEnabledChanged(bool isEnabled) { View().SetButtonEnabled(isEnabled); }
  void OnAnimationCompleted(std::int64_t animationId, effects::CollectionItemType type);
  // Passes the balance on in full, as the view itself limits what is displayed.
  void OnBalanceChanged(std::int64_t balance) { View().SetUncollectedRewardsCount(balance); }

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  views::IOpenViewBasedOnOrientationCommand& _inLandscape = Inject<views::IOpenViewBasedOnOrientationCommand>();
  app::ITopbarModel& _topbar = Inject<app::ITopbarModel>();
  wallet::IUncollectedOrbWalletModel& _orbs = Inject<wallet::IUncollectedOrbWalletModel>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
};

}  // namespace qs::rewards
