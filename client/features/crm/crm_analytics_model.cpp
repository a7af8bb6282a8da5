/*
 * Logs CRM events that need state or a subscription. A flag links app navigation to the visit
 * count: the state listener raises it, and logging a ready lobby uses it up. Separately, a
 * recording starts for every CRM that the data router delivers, once Initialize has subscribed.
 */
#include "client/features/crm/crm_analytics_model.h"

#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/crm/crm_interaction_utility.h"

namespace qs::crm {

using api::crm::ICrm;

CrmAnalyticsModel::CrmAnalyticsModel() {
  Inject<app::IUIStateModel>().State().AddListenerAndCallIt({this, &CrmAnalyticsModel::OnStateChanged});
}

void CrmAnalyticsModel::Initialize() {
  _dataRouterService.Subscribe<ICrm>({this, &CrmAnalyticsModel::OnCrmFromServerReceived});
}

void CrmAnalyticsModel::LogLobbyReadyForCRM(std::int64_t coinBalance) {
  // Reading the flag also clears it, so repeated calls during one stay log the same number: 1, 1,
  // then 2 after a game.
  if (std::exchange(_shouldIncrementLobbyVisitCount, false)) ++_numberOfLobbyVisits;
  LogEvent("lobby_ready_for_crms", {.ItemType = "visit_number",
                                    .ItemId = std::to_string(_numberOfLobbyVisits),
                                    .ArgumentType = "balance",
                                    .ArgumentChange = 0,
                                    .ArgumentNewValue = coinBalance});
}

void CrmAnalyticsModel::OnStateChanged(std::shared_ptr<const app::StateProperties> state) {
  // Only raises the flag. Clearing it here on the way back to the lobby would lose the visit
  // before it is logged.
  if (state->IsFullscreen || state->Location == app::UIState::Game) _shouldIncrementLobbyVisitCount = true;
}

void CrmAnalyticsModel::OnCrmFromServerReceived(const std::shared_ptr<ICrm>& crm) {
  _interactionAnalyticsModel.StartRecording(
      CrmInteractionUtility::CreateInteractionName(monitoring::Interaction::CrmReceivedServer, *crm));
}

}  // namespace qs::crm
