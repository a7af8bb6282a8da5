/*
 * Shows the lobby button and its badge when the player has charms and no charm tutorial is active,
 * and opens the charms hub on a click. The visibility is worked out at setup and again each time
 * charms are received.
 */
#include "client/features/charms/ui/charms_lobby_widget.h"

#include "client/core/analytics/analytics_source_location.h"
#include "client/features/charms/models/charms_model.h"

namespace qs::charms {

void CharmsLobbyWidgetView::SetShown(bool isShown) {
  LobbyButton->Owner().SetActive(isShown);
  NotificationBadge->SetActive(isShown);
}

void CharmsLobbyWidgetPresenter::Initialize() {
  View().LobbyButton->Clicked += {this, &CharmsLobbyWidgetPresenter::OnCharmsButtonClicked};
  _charms.CharmsReceived += {this, &CharmsLobbyWidgetPresenter::UpdateCharmsWidget};
  // Covers charms that were received before the subscription, for which no event would come.
  UpdateCharmsWidget();
}

void CharmsLobbyWidgetPresenter::UpdateCharmsWidget() {
  View().SetShown(_charms.HasAnyCharms() && !_charms.IsAnyTutorialActive());
}

void CharmsLobbyWidgetPresenter::OnCharmsButtonClicked() {
  _openCharms.Execute(analytics::AnalyticsSourceLocation::LobbyLowerCase, CharmsDestinationView::HUB);
}

}  // namespace qs::charms
