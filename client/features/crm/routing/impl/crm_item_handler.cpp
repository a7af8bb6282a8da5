/*
 * Shows the next offer when the popup queue asks for one, or as soon as a CRM arrives while the
 * handler is enabled. Both ways lead to `Show`, which remembers the last item so that it is not
 * opened twice.
 */
#include "client/features/crm/routing/impl/crm_item_handler.h"

#include <utility>

#include "client/core/app/ui_state_model.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_model.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/features/crm/show_crm_command.h"
#include "client/features/inbox/crm_outside_inbox_model.h"
#include "client/features/offers/deals_menu_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::crm {

bool CrmItemHandler::TryExecuteAction() {
  if (!_uiState.State().Value()->CanPopupsBeShown) return false;
  if (HasCrmToShow()) {
    // Returns true even while the popup is still loading, so the inbox and the menu of deals do
    // not get their turn meanwhile.
    Show(_crmModel.Crm().Value());
    return true;
  }
  if (_inbox.TryShowCrmInLobby() || _dealsMenu.TryShowDealsMenu()) return true;
  // Reached only if nothing could be shown, so a CRM that is held but cannot be shown is dropped.
  _crmModel.ClearCrm();
  return false;
}

void CrmItemHandler::Enable() {
  if (_uiState.Location() == app::UIState::Lobby) _analytics.LogLobbyReadyForCRM(_coins.DisplayBalance().Value());
  _crmModel.SetIsEnabled(true);
  _crmModel.Crm().OnChange += {this, &CrmItemHandler::OnCrmChanged};
}

void CrmItemHandler::Disable() {
  // Reverses the order of `Enable`: the listener goes first, so a change caused by disabling opens
  // no popup.
  _crmModel.Crm().OnChange -= {this, &CrmItemHandler::OnCrmChanged};
  _crmModel.SetIsEnabled(false);
}

void CrmItemHandler::OnCrmChanged(std::shared_ptr<ICrmItem> item) {
  if (_tileModel.CanShowCrmImagePopup(item)) Show(item);
}

// Some popups first load pictures or prices. Until then, this handler is asked in every frame.
void CrmItemHandler::Show(const std::shared_ptr<ICrmItem>& item) {
  // On the first call `_lastOpened` differs and the command runs. In the next frames the same item
  // is not shown yet, so the command is skipped. The weak pointer does not keep the item alive.
  const bool isOpening = !item->IsShown() && _lastOpened.lock() == item;
  _lastOpened = item;
  if (!isOpening) _showCrm.Execute(item);
}

bool CrmItemHandler::HasCrmToShow() const {
  const auto item = _crmModel.Crm().Value();
  // The validity check comes first because `item` is dereferenced right after it.
  return _crmModel.HasValidCrm() && !item->IsShown() && _tileModel.CanShowCrmImagePopup(item);
}

}  // namespace qs::crm
