/*
 * Connects the inbox model to the backend, through requests to the API and events from the push
 * channel. Once the feature is on and the gateway is configured, it opens the channel and then
 * asks for the overview, which goes out through OnCrmOverviewReceived. Most requests take their
 * token from _requests, which a reset or a change of player cancels and replaces. Failures of the
 * start or of the overview set _hasFailed, and an overview clears it again while the channel is
 * connected.
 */
#include "client/features/inbox/impl/crm_inbox_service.h"

#include <algorithm>
#include <utility>

#include "api/crm/records.h"
#include "api/inbox/client.h"
#include "base/log/log.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/api_endpoint_provider.h"
#include "client/core/network/data_router.h"
#include "client/features/inbox/impl/crm_inbox_item.h"
#include "client/features/inbox/impl/crm_inbox_push_service.h"

namespace qs::inbox {

using api::inbox::IInboxContentItem;
using errors::CRMInboxError;

void CrmInboxService::Initialize() {
  _push.OnItemAdded += {this, &CrmInboxService::OnItemAdded};
  _push.OnInboxItemClicked += {this, &CrmInboxService::OnInboxItemClickProcessed};
  _dataRouter.Subscribe<api::shared::IPlayer>({this, &CrmInboxService::OnPlayer});
}

// The new source is in place before the old one is cancelled, so a request started in response to
// the cancellation gets a token that is still valid.
void CrmInboxService::Reset() { std::exchange(_requests, {}).Cancel(); }

void CrmInboxService::CheckServiceStatus(bool isFeatureEnabled) {
  const Callback<bool> listener{this, &CrmInboxService::OnUrlConfigured};
  // This method runs repeatedly. Unbinding first keeps a single binding, without which one change
  // of the gateway would start the service several times. With the feature off, it also stops the
  // listening.
  _endpoints.ApiGatewayConfigured().UnBind(listener);
  if (isFeatureEnabled) _endpoints.ApiGatewayConfigured().Bind(listener);
}

void CrmInboxService::OnUrlConfigured(bool isConfigured) {
  if (isConfigured) Spawn(StartInboxService());
}

Task<> CrmInboxService::StartInboxService() {
  try {
    co_await _push.Connect(_requests.Token());
    // Asked for only after the channel is open, because RefreshOverview clears the failure only
    // while connected.
    GetOverview();
  } catch (...) {
    Fail(CRMInboxError::InboxServiceError, std::current_exception());
  }
}

Task<> CrmInboxService::TryToGetOverview() {
  // Spawn has no caller to take an exception, so the failure ends here. Those who await
  // RefreshOverview directly get it themselves.
  try {
    co_await RefreshOverview();
  } catch (...) {
    Fail(CRMInboxError::InboxOverviewError, std::current_exception());
  }
}

// After a failure, ICatchUp repeats the request, and a success shows the inbox again.
Task<> CrmInboxService::RefreshOverview() {
  const auto overview = co_await _api.GetOverview(_requests.Token());
  // An overview can arrive although the channel has not opened. The inbox then stays hidden, since
  // no click could be confirmed.
  if (IsConnected()) SetHasFailed(false);
  OnCrmOverviewReceived(*overview);
}

// Hides the inbox. A cancelled request belongs to a former run or player.
void CrmInboxService::Fail(const errors::CataloguedError& error, const std::exception_ptr& failure) {
  if (IsCancellation(failure)) return;
  SetHasFailed(true);
  _errors.ReportNewRelicHandledException(error().CloneWithException(failure), errors::ErrorSeverity::Silent);
}

void CrmInboxService::SetHasFailed(bool hasFailed) {
  // Raises the event only on a change: a second failure in a row, from true to true, stays silent.
  if (std::exchange(_hasFailed, hasFailed) != hasFailed) ServiceFailedChanged();
}

// The next player's settings follow and start the service again, if he takes part in the inbox.
void CrmInboxService::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  // An update of the same account must not interrupt the running requests or close the channel.
  if (!player || !_accounts.HasChanged(*player)) return;
  std::exchange(_requests, {}).Cancel();
  _push.Disconnect();
}

bool CrmInboxService::IsConnected() const { return _push.IsConnected(); }

Task<std::vector<CrmInboxService::ItemPtr>> CrmInboxService::RefreshItems() {
  const auto contents = co_await _api.GetInboxContents(_requests.Token());
  if (!contents->Items) throw InvalidOperationException("The response has no list of inbox items.");
  std::vector<ItemPtr> items;
  for (const auto& each : *contents->Items) {
    // One invalid record costs only itself: of three records with one invalid, two items are
    // returned. Each gets the current server time as it is built.
    if (IsValid(each)) items.push_back(std::make_shared<CrmInboxItem>(*each, _time.Time()));
  }
  co_return items;
}

Task<std::shared_ptr<IInboxContentItem>> CrmInboxService::MarkAsSeen(int itemId) {
  const auto seen = co_await _api.MarkAsSeen({itemId}, _requests.Token());
  // The list may hold null entries, which must be skipped before their id is read.
  const auto item = std::ranges::find_if(seen->Items, [&](const auto& each) { return each && each->Id == itemId; });
  const std::shared_ptr<IInboxContentItem> found = item == seen->Items.end() ? nullptr : *item;
  // An item that is present but invalid also gives null, so the caller has one case to handle.
  co_return IsValid(found) ? found : nullptr;
}

Task<> CrmInboxService::Click(int itemId, int targetId, std::string token, CancellationToken cancellation) {
  if (IsConnected()) co_await ClickUsingApiCall(itemId, targetId, std::move(token), std::move(cancellation));
}

Task<> CrmInboxService::ClickUsingApiCall(int itemId, int targetId, std::string token, CancellationToken cancellation) {
  // Uses the caller's token instead of _requests, so a reset or a change of player does not cancel
  // a click here.
  co_await _api.ActivateItem(itemId, targetId, std::move(token), std::move(cancellation));
}

void CrmInboxService::OnItemAdded(api::inbox::IInboxUpdateData& update) {
  // The status goes first, so listeners have handled the new overview before the item itself
  // arrives. An update may carry either one alone.
  if (update.InboxStatus) OnCrmOverviewReceived(*update.InboxStatus);
  if (!IsValid(update.ShowItem)) return;
  OnCrmLobbyItemReceived(std::make_shared<CrmInboxItem>(*update.ShowItem, _time.Time()));
}

bool CrmInboxService::IsValid(const std::shared_ptr<IInboxContentItem>& record) const {
  if (CrmInboxItem::IsValid(record)) return true;
  Log::Warn(this, "Crm Inbox item id:{0} - offer id:{1} -> arrived with invalid configuration.",
            record ? std::to_string(record->Id) : "", record && record->Data ? record->Data->OfferId : "");
  return false;
}

}  // namespace qs::inbox
