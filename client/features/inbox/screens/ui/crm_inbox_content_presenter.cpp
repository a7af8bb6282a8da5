/*
 * Takes a click on the shown item to the backend and passes the answer to the view, and refreshes
 * the list when an expired item is confirmed. Both run as coroutines during which the view can
 * close, so each keeps the view's token and checks it before touching the view again.
 */
#include "client/features/inbox/screens/ui/crm_inbox_content_presenter.h"

#include "base/log/log.h"
#include "base/scope_guard.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/inbox/crm_inbox_item.h"
#include "client/features/inbox/crm_inbox_model.h"
#include "client/features/inbox/screens/ui/inbox_item_steps.h"

namespace qs::inbox {

void CrmInboxContentPresenter::Initialize() {
  View().InboxItemImageClick += {this, &CrmInboxContentPresenter::OnCrmClicked};
  View().CrmItemExpiredOkButtonClicked += {this, &CrmInboxContentPresenter::OnExpiredOkClicked};
}

Task<> CrmInboxContentPresenter::Click(std::shared_ptr<ICrmInboxItem> item) {
  if (item->IsExpired()) {
    View().SetCrmItemExpiredPanelActive(true);
    co_return;
  }
  const CancellationToken viewClosed = Token();
  View().SetLoadingPanel(true);
  try {
    co_await SendClick(std::move(item), viewClosed);
  } catch (const OperationCancelledException&) {
    Log::Info(this, "Crm Clicked has been canceled");
    // The request can be cancelled while the view is still open, and then the panel would
    // otherwise block it.
    if (!viewClosed.IsCancelled()) View().SetLoadingPanel(false);
  } catch (...) {
    if (viewClosed.IsCancelled()) co_return;
    View().SetLoadingPanel(false);
    _errors.Report(errors::CRMInboxError::InboxClickError().CloneWithException(std::current_exception()));
    View().RequestInboxClose();
  }
}

Task<> CrmInboxContentPresenter::SendClick(std::shared_ptr<ICrmInboxItem> item, CancellationToken token) {
  if (!_isChannelLost) _isChannelLost = !co_await WaitForPushChannel(_channel, _alarms, token);
  if (!View().IsAbout(*item)) co_return;  // it has left the inbox meanwhile
  const auto answered = co_await _inbox.CrmInboxItemClicked(std::move(item), false);
  // The click itself doesn't get the token, so its answer can arrive after the view has closed.
  token.ThrowIfCancelled();
  if (View().HasCrmSubview()) {
    View().CrmItemClickedResponseReceived(answered);
  } else {
    // A plain picture has no presenter of its own to react, so the item is removed here.
    if (answered->NeedsToBeRemoved()) _inbox.RemoveCrmInboxItem(answered);
    View().SetLoadingPanel(false);
  }
}

Task<> CrmInboxContentPresenter::RefreshExpired() {
  const CancellationToken viewClosed = Token();
  View().SetLoadingPanel(true);
  View().SetCrmItemExpiredPanelActive(false);
  // Runs on success and on failure alike, after the catch block below has brought the expired
  // panel back.
  const ScopeGuard stopLoading([&] {
    if (!viewClosed.IsCancelled()) View().SetLoadingPanel(false);
  });
  try {
    co_await _inbox.RefreshInbox();
  } catch (...) {
    if (!viewClosed.IsCancelled()) View().SetCrmItemExpiredPanelActive(true);  // so the player can try again
    throw;
  }
}

}  // namespace qs::inbox
