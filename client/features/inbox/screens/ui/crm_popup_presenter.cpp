/*
 * Runs the life of a popup for one inbox item: load the picture, show it, send the player's click,
 * and end the offer. Show and Click are spawned coroutines that can outlast the popup, so they
 * check its cancellation token after a wait before they touch the view. Errors while loading are
 * reported silently, errors of a click are reported openly, and both close the popup. CloseView
 * and Dispose meet in EndOffer, which takes effect once.
 */
#include "client/features/inbox/screens/ui/crm_popup_presenter.h"

#include "base/log/log.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/inbox/crm_inbox_analytics_model.h"
#include "client/features/inbox/crm_inbox_item.h"
#include "client/features/inbox/crm_inbox_model.h"
#include "client/features/inbox/crm_outside_inbox_model.h"
#include "client/features/inbox/screens/ui/inbox_item_steps.h"
#include "engine/waits.h"

namespace qs::inbox {

using errors::CRMInboxError;

void CrmPopupPresenter::Initialize() {
  View().CloseClicked += {this, &CrmPopupPresenter::CloseView};
  View().CloseViewRequested += {this, &CrmPopupPresenter::CloseView};
  View().ImageClick += {this, &CrmPopupPresenter::OnImageClicked};
  Spawn(Show());
}

// Another popup can replace this one, for example to wait for an orb that the item gives.
void CrmPopupPresenter::Dispose() {
  EndOffer();
  _inbox.CancelItemClickedTaskIfNeeded();
}

Task<> CrmPopupPresenter::Show() {
  const CancellationToken viewClosed = Token();
  std::shared_ptr<assets::ICachedTexture> picture;
  try {
    picture = co_await LoadPicture(_textures, _item->Url(), viewClosed);
  } catch (...) {
    // If the popup was closed meanwhile, the exception is the result of that and not worth a
    // report.
    if (viewClosed.IsCancelled()) co_return;
    Log::Warn(this, "Failed to load CRM popup: {0}", MessageOf(std::current_exception()));
    _errors.ReportNewRelicHandledException(
        CRMInboxError::OutsideInboxLoadError().CloneWithException(std::current_exception()),
        errors::ErrorSeverity::Silent);
  }
  // Reached with null both for an item without a picture and after the failure caught above, so
  // either one is logged as an invalid configuration and closes the popup.
  if (!picture) {
    _analytics.LogCrmInvalidConfig(_item->InboxItemId());
    co_await NextFrame(viewClosed);  // a popup cannot be closed while it is created
    CloseView();
    co_return;
  }
  View().SetView(_item, std::move(picture));
  _analytics.LogCrmPopupShown(_item->OfferId());
  if (!_item->Seen()) _inbox.MarkCrmInboxItemAsSeenAndRefreshOverview(_item);
}

Task<> CrmPopupPresenter::Click(std::shared_ptr<ICrmInboxItem> item) {
  if (item->IsExpired()) co_return;
  const CancellationToken viewClosed = Token();
  View().SetLoadingPanel(true);
  try {
    co_await SendClick(std::move(item), viewClosed);
  } catch (const OperationCancelledException&) {
    // The click can be cancelled while the popup stays open, for instance by another click in the
    // inbox model. The loading panel must then go, because it hides the close button.
    if (!viewClosed.IsCancelled()) View().SetLoadingPanel(false);
  } catch (...) {
    if (viewClosed.IsCancelled()) co_return;
    View().SetLoadingPanel(false);
    _errors.Report(CRMInboxError::OutsideInboxClickError().CloneWithException(std::current_exception()));
    CloseView();
  }
}

Task<> CrmPopupPresenter::SendClick(std::shared_ptr<ICrmInboxItem> item, CancellationToken token) {
  // The result is ignored on purpose of the flow: if the channel is still closed after the wait,
  // the click is sent all the same.
  co_await WaitForPushChannel(_channel, _alarms, token);
  const auto answered = co_await _inbox.CrmInboxItemClicked(std::move(item), true);
  // The popup may have closed during the request, and the answer must not reach its view then.
  token.ThrowIfCancelled();
  View().CrmItemClickedResponseReceived(answered);
  // The call above can raise CloseViewRequested, which closes the popup before it returns, so the
  // token is checked a second time.
  if (!token.IsCancelled()) View().SetLoadingPanel(false);
}

void CrmPopupPresenter::CloseView() {
  EndOffer();
  BaseClosablePresenter::CloseView();
}

void CrmPopupPresenter::EndOffer() {
  // Closing the popup can lead here twice, first from CloseView and then from Dispose. The
  // exchange lets the first call through and stops the second, so the close is logged once and a
  // later item is not ended by mistake.
  if (std::exchange(_hasEnded, true)) return;
  _analytics.LogCrmPopupClosed(_item->OfferId());
  _outsideInbox.TryCrmCloseOutsideInbox();
}

}  // namespace qs::inbox
