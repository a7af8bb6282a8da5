/*
 * Logs that a CRM item was received and then opens the lobby view with that item as its payload.
 */
#include "client/features/inbox/screens/impl/show_inbox_crm_command.h"

#include "client/features/inbox/crm_inbox_analytics_model.h"
#include "client/features/inbox/crm_inbox_item.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::inbox {

void ShowInboxCrmCommand::Execute(std::shared_ptr<ICrmInboxItem> item) {
  // This must come first, because the next statement moves the item away. The item must not be
  // null.
  _analytics.LogCrmPopupReceived(item->OfferId());
  _viewManager.OpenView(views::ViewDefinitions::CrmLobbyView, {.Payload = views::Payload(std::move(item))});
}

}  // namespace qs::inbox
