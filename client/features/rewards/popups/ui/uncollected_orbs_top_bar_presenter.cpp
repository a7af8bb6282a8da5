/*
 * Keeps the orb button in the top bar up to date and opens the orbs popup from it. Initialize
 * subscribes to the button, the top bar state, the finished animations and the orb balance.
 */
#include "client/features/rewards/popups/uncollected_orbs_top_bar_presenter.h"

#include "client/core/app/topbar_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::rewards {

void UncollectedOrbsTopBarPresenter::Initialize() {
  View().ShowUncollectedRewardsButtonClicked += {this, &UncollectedOrbsTopBarPresenter::OnClicked};
  // Calls the listener at once as well, as the balance does below, so the bar has its first state
  // before it becomes visible.
  _topbar.IsEnabled().AddListenerAndCallIt({this, &UncollectedOrbsTopBarPresenter::OnEnabledChanged});
  _animations.AnimationCompleted += {this, &UncollectedOrbsTopBarPresenter::OnAnimationCompleted};
  _orbs.DisplayBalance().AddListenerAndCallIt({this, &UncollectedOrbsTopBarPresenter::OnBalanceChanged});
  View().SetVisible(true);
}

// The player may answer the orientation prompt after the bar is destroyed, so the callback does not depend on it.
void UncollectedOrbsTopBarPresenter::OnClicked() {
  using views::ViewLayerNames;
  // Puts the open popup into the history before the orbs replace it, so that it can come back
  // afterwards.
  if (View().IsStarscapesTopBar && _viewManager.HasViewOnLayer(ViewLayerNames::Popups)) {
    _viewManager.AddViewToHistoryOnLayer(ViewLayerNames::Popups);
  }
  _inLandscape.Execute(
      [self = Self(this)] { self->_viewManager.OpenView(views::ViewDefinitions::UncollectedOrbsView); }, false);
}

void UncollectedOrbsTopBarPresenter::OnAnimationCompleted(std::int64_t, effects::CollectionItemType type) {
  // Other collected items also end their animations here, but only packs concern this button.
  if (type == effects::CollectionItemType::RewardPack) View().PlayAwardAnimation();
}

}  // namespace qs::rewards
