/*
 * Runs the inbox menu from opening to closing. Initialize subscribes to the view and to the
 * model's list, then Refresh asks the model to update, and the items arrive through the list's
 * change event. A selection goes through OnItemSelected to Show, which loads the picture, hands it
 * to the view and marks the item as seen. Several loads can run at once, so _selected records the
 * latest choice and is checked again after each load.
 */
#include "client/features/inbox/screens/ui/crm_inbox_menu_presenter.h"

#include "base/log/log.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/inbox/crm_inbox_analytics_model.h"
#include "client/features/inbox/crm_inbox_item.h"
#include "client/features/inbox/crm_inbox_model.h"
#include "client/features/inbox/screens/ui/inbox_item_steps.h"
#include "client/features/shop/open_shop_commands.h"
#include "engine/waits.h"

namespace qs::inbox {

using errors::CRMInboxError;

void CrmInboxMenuPresenter::Initialize() {
  _interactions.StartRecording(monitoring::Interaction::CrmInbox);
  View().InboxItemSelected += {this, &CrmInboxMenuPresenter::OnItemSelected};
  // Reloading is the same as selecting the item again, so it starts a new load of the picture.
  View().ReloadButtonClicked += {this, &CrmInboxMenuPresenter::OnItemSelected};
  View().ShopButtonClicked += {this, &CrmInboxMenuPresenter::OnShopClicked};
  View().CloseClicked += {this, &CrmInboxMenuPresenter::CloseView};
  _inbox.InboxItems().OnChange += {this, &CrmInboxMenuPresenter::OnItemsChanged};
  // Comes after the subscriptions, so the handlers are in place when the refresh publishes items.
  Spawn(Refresh());
}

void CrmInboxMenuPresenter::Dispose() {
  _interactions.StopRecording();
  _inbox.CancelItemClickedTaskIfNeeded();
}

// The model publishes the items.
Task<> CrmInboxMenuPresenter::Refresh() {
  const CancellationToken viewClosed = Token();
  co_await NextFrame(viewClosed);  // the menu cannot be closed while it is created
  try {
    co_await _inbox.RefreshInbox();
    // Logged after the refresh, so that the counts are those of the new list.
    _analytics.LogCrmInboxOpened(_inbox.UnseenCrmCount().Value(), ItemCount());
    _analytics.LogCrmInboxButtonClicked();
  } catch (const OperationCancelledException&) {
    CloseView();  // the client restarts
  } catch (...) {
    if (viewClosed.IsCancelled()) co_return;
    _errors.Report(CRMInboxError::InboxUpdateError().CloneWithException(std::current_exception()),
                   _restarts.RestartAction());
    CloseView();
  }
}

void CrmInboxMenuPresenter::OnItemSelected(const ItemPtr& item) {
  // Set for an expired item too, so a picture still loading for the former item is no longer
  // shown.
  _selected = item;
  if (item->IsExpired()) return View().CrmInboxItemExpiredClicked();
  Spawn(Show(item));
}

// The player may select another item meanwhile.
Task<> CrmInboxMenuPresenter::Show(ItemPtr item) {
  const CancellationToken viewClosed = Token();
  std::shared_ptr<assets::ICachedTexture> picture;
  try {
    picture = co_await LoadPicture(_textures, item->Url(), viewClosed);
  } catch (...) {
    if (viewClosed.IsCancelled()) co_return;
    Log::Warn(this, "Failed to load CRM popup: {0}", MessageOf(std::current_exception()));
    _errors.ReportNewRelicHandledException(CRMInboxError::InboxLoadError().CloneWithException(std::current_exception()),
                                           errors::ErrorSeverity::Silent);
  }
  // Reached after a failed load as well as after one that returned no picture.
  if (!picture) {
    ShowFailure(item->InboxItemId());
    co_return;
  }
  // If the player selects A and then B, a late picture of A is dropped here. A is still logged as
  // shown and marked as seen.
  if (item == _selected) View().SetInboxItemView(std::move(picture));
  _analytics.LogCrmInboxShown(item->OfferId());
  if (!item->Seen()) co_await _inbox.MarkCrmInboxItemAsSeen(item->InboxItemId());
}

void CrmInboxMenuPresenter::ShowFailure(int itemId) {
  _analytics.LogCrmInvalidConfig(itemId);
  // The failure is logged in any case, but the panel appears only if the player is still on that
  // item.
  if (_selected->InboxItemId() == itemId) View().ShowFailedToLoadPanel();
}

void CrmInboxMenuPresenter::OnShopClicked() {
  // The menu closes before the shop opens.
  CloseView();
  _shop.OpenDefault();
}

void CrmInboxMenuPresenter::CloseView() {
  // The counts are read before the base class closes the view.
  if (!HasPlayerLeft()) _analytics.LogCrmInboxClosed(_inbox.UnseenCrmCount().Value(), ItemCount());
  BaseClosablePresenter::CloseView();
}

int CrmInboxMenuPresenter::ItemCount() const { return static_cast<int>(_inbox.InboxItems().Value().ToVector().size()); }

}  // namespace qs::inbox
