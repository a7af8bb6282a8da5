/*
 * Shows the support-chat button only while the chat is enabled, the UI state allows popups and no
 * crash game is active. A new level name rebuilds the button and a new unread count updates it,
 * while a change of the enabled flag or the UI state works out the visibility again from all the
 * conditions.
 */
#include "client/features/lobby/offers/ui/intercom_presenter.h"

#include "client/core/app/ab_experiments.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/lobby/intercom_model.h"
#include "client/features/slots/current_game_session.h"

namespace qs::lobby {

void IntercomPresenter::Initialize() {
  _intercomModel.VipCategoryName().Bind({this, &IntercomPresenter::OnCategoryName});
  _intercomModel.UnreadConversationCount().Bind({this, &IntercomPresenter::OnUnreadCount});
  _intercomModel.IsEnabled().Bind({this, &IntercomPresenter::UpdateVisibility}, false);
  _uiStateModel.State().OnChange += {this, &IntercomPresenter::OnUiStateChanged};
  View().Clicked += {this, &IntercomPresenter::OnClicked};
  UpdateVisibility();
}

void IntercomPresenter::OnCategoryName(std::string name) {
  View().CreateIntercomButton(name, app::TopBarAbExperiment::IsTopBarRedesignEnabled(_abTestModel),
                              _intercomModel.IsNewVipAssetsEnabled());
}

void IntercomPresenter::OnClicked() { _intercomModel.PresentMessenger(); }

void IntercomPresenter::UpdateVisibility() {
  // The state can be null, and then the button is hidden. The game session is read here but has no
  // subscription of its own.
  const auto state = _uiStateModel.State().Value();
  View().SetVisibility(_intercomModel.IsEnabled().Value() && state && state->CanPopupsBeShown &&
                       !IsPlayerInCrashGame());
}

// The session keeps its provider after the game is left, so the provider alone does not tell.
bool IntercomPresenter::IsPlayerInCrashGame() const {
  return _currentGameSession.IsActive() && _currentGameSession.GameProvider() == slots::ProviderEnum::CrashGame;
}

}  // namespace qs::lobby
