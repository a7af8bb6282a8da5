/*
 * Connects the lobby's models to the bar view and rebuilds the feature buttons on request. A build
 * drops the old buttons, the features' views and the provider's entries, then asks the view for
 * one button per listed name. The view answers each creation with BottomBarButtonCreated, which
 * leads back here to the feature that sets the button up. Clicks arrive as view events and become
 * UI state, analytics or opened views.
 */
#include "client/features/lobby/bottom_bar/ui/lobby_bottom_bar_presenter.h"

#include "base/enum_name.h"
#include "base/log/log.h"
#include "base/scope_guard.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"
#include "client/features/lobby/bottom_bar/impl/bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/impl/lobby_bottom_bar_analytics_model.h"
#include "client/features/lobby/bottom_bar/lobby_bottom_bar_model.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::lobby {

void LobbyBottomBarPresenter::Initialize() {
  // AddListenerAndCallIt also delivers the current value, so the view starts out in step with the
  // model. The listeners added with += hear only what happens later.
  _bottomBarModel.DisplayBottomBar().AddListenerAndCallIt({this, &LobbyBottomBarPresenter::OnDisplayChanged});
  _lobbyModel.IsInMaximisedState().AddListenerAndCallIt({this, &LobbyBottomBarPresenter::OnMaximisedChanged});
  _zarnelBonusModel.StackCount().OnChange += {this, &LobbyBottomBarPresenter::OnStackCountChanged};
  _bottomBarModel.OnReloadFeatureButtons += {this, &LobbyBottomBarPresenter::ReloadFeatureButtons};
  _bottomBarModel.OnUpdated += {this, &LobbyBottomBarPresenter::ReloadFeatureButtons};
  _dailySupremeSpinModel.DailySpinAvailableUpdated += {this, &LobbyBottomBarPresenter::OnDailySpinAvailableUpdated};
  View().BonusReadyClicked += {this, &LobbyBottomBarPresenter::OnBonusReadyClicked};
  View().OnExpandButtonClicked += {this, &LobbyBottomBarPresenter::OnExpanded};
  View().ExpandButtonCollapsed += {this, &LobbyBottomBarPresenter::OnCollapsed};
  View().BottomBarButtonCreated += {this, &LobbyBottomBarPresenter::OnButtonCreated};

  // The features get the provider before the first build, because that build already calls their
  // ClearView and SetupView. The listener for BottomBarButtonCreated must be in place by then too,
  // or no feature would set up its button.
  for (const auto& each : _features) each->SetViewProvider(_provider);
  ReloadFeatureButtons();
  // The listener above reports only later changes, so the current value is applied by hand.
  View().ShowBonusReadyAndDailyWheel(_dailySupremeSpinModel.IsDailySpinAvailable());
}

void LobbyBottomBarPresenter::Dispose() {
  // Without this, the expanded state would outlast a bar that goes away with its menu open.
  _uiStateModel.UpdateState(app::UIState::BottomBarExpanded, false);
  // If another lobby replaces this one, its bar has the features by now.
  for (const auto& each : _features) {
    if (each->ViewProvider() == _provider.get()) each->ClearView();
  }
}

// A feature may ask for a rebuild while the bar is being built. That rebuild runs after the current one.
void LobbyBottomBarPresenter::ReloadFeatureButtons() {
  // A nested call sets this flag and returns, and the loop of the outer call picks it up. Three
  // requests during one build therefore lead to a single further build.
  _isRebuildDue = true;
  if (std::exchange(_isBuilding, true)) return;
  // Resets the flag even if a build throws; otherwise every later reload would return early.
  const ScopeGuard done([this] { _isBuilding = false; });
  while (std::exchange(_isRebuildDue, false)) BuildFeatureButtons();
}

void LobbyBottomBarPresenter::BuildFeatureButtons() {
  View().DeleteFeatureButtons();
  for (const auto& each : _features) each->ClearView();
  // An entry left over from the last build would make AddButton refuse the new button of the same
  // type.
  _provider->Clear();
  for (const std::string& name : _bottomBarModel.GetFeatureNames()) View().CreateNewFeatureButton(name);
  View().ConfigureView();
}

// Runs inside the view's CreateNewFeatureButton, when the button is registered but not yet
// counted. If SetupView hides the button, it takes up no place in the count.
void LobbyBottomBarPresenter::OnButtonCreated(BottomBarFeatureType type) {
  if (type == BottomBarFeatureType::None) return;
  for (const auto& each : _features) {
    if (each->FeatureType() == type) return each->SetupView();
  }
  Log::Error(this, "No bottom bar feature class found for type: {0}", EnumName(type));
}

void LobbyBottomBarPresenter::OnBonusReadyClicked() {
  using views::ViewDefinitions;
  // Without extra tiers the bonus opens directly. With them a transition view opens first and
  // receives the opening of the tiers view as its payload.
  if (!_extraTiersV2Model.IsFeatureEnabled()) return _viewManager.OpenView(ViewDefinitions::HoldAndSpinBonusView);
  const Action openBonus(this, [this] { _viewManager.OpenView(ViewDefinitions::HoldAndSpinBonusTiersView); });
  _viewManager.OpenView(ViewDefinitions::BonusReadyTransitionView, {.Payload = views::Payload(openBonus)});
}

void LobbyBottomBarPresenter::OnExpanded() {
  _analytics.LogExpandedMenuClicked();
  _analytics.LogExpandedMenuShown();
  _uiStateModel.UpdateState(app::UIState::BottomBarExpanded, true);
}

void LobbyBottomBarPresenter::OnCollapsed() { _uiStateModel.UpdateState(app::UIState::BottomBarExpanded, false); }

}  // namespace qs::lobby
