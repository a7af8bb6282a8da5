/*
 * Keeps the player's inbox items by id, publishes the list and the unseen count, and follows a
 * click from sending to confirmation. The confirmation of a click is an event of the service,
 * apart from the response to sending, and is matched by item id. _click is the click that a view
 * still waits for, while _unconfirmed also remembers clicks that were given up, so that a late
 * confirmation still takes effect. _isListFetched tells whether the items can be counted here or
 * only the backend knows the number.
 */
#include "client/features/inbox/impl/crm_inbox_model.h"

#include <algorithm>
#include <utility>

#include "api/crm/records.h"
#include "api/inbox/records.h"
#include "client/core/account/user_service.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/catch_up.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/features/account/user_model.h"
#include "client/features/inbox/impl/crm_inbox_item.h"
#include "client/features/inbox/impl/crm_inbox_service.h"
#include "engine/waits.h"

namespace qs::inbox {
namespace {

const TimeSpan kClickTimeout = TimeSpan::FromSeconds(20);

}  // namespace

// The sequence shares the map through a copy of the pointer, so other methods change the map's
// content and never replace the map itself. _items also has to be declared before _listedItems, or
// the copy would be taken too early.
CrmInboxModel::CrmInboxModel() : _listedItems(Seq<Item>::Deferred([items = _items] { return ItemsToList(*items); })) {}

void CrmInboxModel::Initialize() {
  _abTests.ABTestsRefreshed += {this, &CrmInboxModel::OnABTestsRefreshed};
  _user.UserChanged += {this, &CrmInboxModel::OnUserChanged};
  _service.ServiceFailedChanged += {this, [this] { IsCrmInboxAvailableUpdated(); }};
  _service.OnCrmOverviewReceived += {this, &CrmInboxModel::OnOverviewReceived};
  _service.OnCrmItemClicked += {this, &CrmInboxModel::OnClickConfirmed};
}

void CrmInboxModel::Reset() {
  CancelItemClickedTaskIfNeeded();
  // Leaves a fresh source behind, so that the next click can refresh the player with a token that
  // is not cancelled.
  std::exchange(_playerRefresh, {}).Cancel();
}

void CrmInboxModel::OnUserChanged() {
  Reset();
  // Cancels the former player's pending cleanup, which would otherwise run on the new player's
  // items.
  ScheduleExpiryCleanup(std::nullopt);
  _items->clear();
  _unconfirmed.clear();
  _isListFetched = false;
  PublishItems();
}

bool CrmInboxModel::IsExperimentOn() const { return app::CrmInboxAbExperiment::IsCrmInboxExperimentEnabled(_abTests); }

bool CrmInboxModel::IsCrmInboxAvailable() const { return IsExperimentOn() && !_service.ServiceFailed(); }

void CrmInboxModel::OnABTestsRefreshed() {
  IsCrmInboxAvailableUpdated();
  _service.CheckServiceStatus(IsExperimentOn());
}

std::vector<CrmInboxModel::Item> CrmInboxModel::ItemsToList(const Items& items) {
  std::vector<Item> listed;
  for (const auto& [id, item] : items) {
    if (!item->IsExpired() && !item->IsConsumed()) listed.push_back(item);
  }
  // Lower numbers come first, and equal ones keep the order of the map: priorities 2, 1, 2 become
  // 1, 2, 2.
  std::ranges::stable_sort(listed, {}, [](const Item& each) { return each->Data()->Priority; });
  return listed;
}

std::vector<int> CrmInboxModel::ListedIds() const {
  std::vector<int> ids;
  for (const Item& each : ItemsToList(*_items)) ids.push_back(each->InboxItemId());
  return ids;
}

CrmInboxModel::ItemPtr CrmInboxModel::Find(int itemId) const {
  const auto found = _items->find(itemId);
  return found == _items->end() ? nullptr : found->second;
}

// Returns the known item with the same id, if there is one.
CrmInboxModel::ItemPtr CrmInboxModel::Store(const Item& item) {
  // The cast is unchecked, so every item given to this model must be a CrmInboxItem.
  return _items->try_emplace(item->InboxItemId(), std::static_pointer_cast<CrmInboxItem>(item)).first->second;
}

int CrmInboxModel::CountUnseen() const {
  return static_cast<int>(std::ranges::count_if(
      *_items, [](const auto& each) { return !each.second->Seen() && !each.second->IsExpired(); }));
}

// Without the list, only the backend knows the number. It comes with the next overview.
void CrmInboxModel::UpdateUnseenCount() {
  if (_isListFetched) _unseenCount.Set(CountUnseen());
}

void CrmInboxModel::PublishItems() {
  // The sequence object stays the same when the map changes, so its listeners have to be told
  // explicitly.
  _listedItems.SetIsChanged();
  _unseenCount.Set(CountUnseen());
}

Task<> CrmInboxModel::RefreshInbox() {
  co_await FetchItems();
  PublishItems();
}

Task<> CrmInboxModel::FetchItems() {
  // The map is cleared only after this succeeds, so a failed fetch leaves the former items in
  // place.
  const auto fetched = co_await _service.RefreshItems();
  _isListFetched = true;
  _items->clear();
  for (const ItemPtr& each : fetched) (*_items)[each->InboxItemId()] = each;
  // The view of a clicked item shows what it pays, and removes the item then.
  if (_click && !_click->ClickedItem->IsConsumed()) (*_items)[_click->ClickedItem->InboxItemId()] = _click->ClickedItem;
}

Task<> CrmInboxModel::CatchUp() {
  if (!IsExperimentOn() || !_service.IsConnected()) co_return;
  co_await _service.RefreshOverview();
  if (!_isListFetched) co_return;
  const std::vector<int> formerIds = ListedIds();
  co_await FetchItems();
  // An open menu builds its column anew with each list that it gets.
  if (ListedIds() != formerIds) PublishItems();
}

void CrmInboxModel::Reopen() {
  if (IsExperimentOn() && _service.ServiceFailed()) _service.CheckServiceStatus(true);
}

void CrmInboxModel::OnOverviewReceived(api::inbox::IInboxOverviewStatus& status) {
  _unseenCount.Set(status.UnseenItemCount.value_or(0));
  ScheduleExpiryCleanup(status.NextItemExpiresIn);
}

void CrmInboxModel::ScheduleExpiryCleanup(std::optional<int> nextItemExpiry) {
  if (nextItemExpiry == _nextItemExpiry) return;
  _nextItemExpiry = nextItemExpiry;
  std::exchange(_expiryCleanup, {}).Cancel();
  if (nextItemExpiry) CleanUpAfter(*nextItemExpiry, _expiryCleanup.Token()).Ignore();
}

Task<> CrmInboxModel::CleanUpAfter(int seconds, CancellationToken cancellation) {
  co_await Delay(TimeSpan::FromSeconds(seconds), std::move(cancellation));
  RemoveExpiredItems();
}

void CrmInboxModel::RemoveExpiredItems() {
  Items remaining;
  std::optional<int> nextItemExpiry;
  for (const auto& [id, item] : *_items) {
    // An item in use does not count as expired, so a click that is under way keeps its item.
    if (item->IsExpired()) continue;
    remaining[id] = item;
    if (const auto expiresIn = item->ExpiresIn()) {
      nextItemExpiry = std::min(*expiresIn, nextItemExpiry.value_or(*expiresIn));
    }
  }
  *_items = std::move(remaining);
  _service.GetOverview();
  UpdateUnseenCount();
  ScheduleExpiryCleanup(nextItemExpiry);
}

Task<> CrmInboxModel::MarkCrmInboxItemAsSeen(int itemId) {
  const auto seen = co_await _service.MarkAsSeen(itemId);
  // Looked up only after the wait, because the list may have been replaced or cleared in the
  // meantime.
  const ItemPtr item = Find(itemId);
  if (!seen || !item) co_return;
  item->Update(*seen);
  UpdateUnseenCount();
}

void CrmInboxModel::MarkCrmInboxItemAsSeenAndRefreshOverview(Item item) {
  // Makes the item known first, since marking it as seen updates only items found in the map, and
  // the list may not have been fetched yet.
  Store(item);
  Spawn(MarkAsSeenAndRefreshOverview(item->InboxItemId()));
}

Task<> CrmInboxModel::MarkAsSeenAndRefreshOverview(int itemId) {
  co_await MarkCrmInboxItemAsSeen(itemId);
  _service.GetOverview();
}

// Ends any earlier click, then registers the new one before sending it, so that even an immediate
// confirmation finds its entry. The returned task completes through OnClickConfirmed, not through
// the response to sending.
Task<CrmInboxModel::Item> CrmInboxModel::CrmInboxItemClicked(Item item, bool useInboxApi) {
  CancelItemClickedTaskIfNeeded();
  const ItemPtr clicked = Store(item);
  // The known item may be another object than the one the view holds, so the player's choice is
  // copied over before the target id is read.
  clicked->SetUserChoiceIndex(item->UserChoiceIndex());
  clicked->SetIsInUse(true);
  _click = Click{clicked, _alarms.ScheduleAlarm(kClickTimeout, {this, &CrmInboxModel::OnClickTimedOut})};
  _unconfirmed.insert_or_assign(clicked->InboxItemId(), *_click);
  const CompletionSource<Item> confirmed = _click->Confirmed;

  const auto send = useInboxApi ? &CrmInboxService::ClickUsingApiCall : &CrmInboxService::Click;
  const Task<> sending = (_service.*send)(clicked->InboxItemId(), clicked->ClickedTargetId(), clicked->Target()->Token,
                                          _click->Sending.Token());
  // A failure that is already there reaches the caller whatever its kind, while EndIfRefused
  // passes on only a refusal.
  if (sending.IsFailed()) confirmed.TrySetException(sending.Failure());
  Spawn(EndIfRefused(sending, clicked->InboxItemId()));
  return confirmed.GetTask();
}

// Any other failure says nothing: the backend may have heard the click even if its response is lost.
Task<> CrmInboxModel::EndIfRefused(Task<> sending, int itemId) {
  std::exception_ptr refusal;
  try {
    co_await sending;
  } catch (const network::ApiException&) {
    refusal = std::current_exception();
  } catch (const network::WebRequestProtocolException& failure) {
    // Integer division keeps the first digit: 404 gives 4 and is a refusal, while 503 gives 5 and
    // leaves the click waiting.
    if (failure.ResponseCode / 100 == 4) refusal = std::current_exception();
  } catch (const Exception&) {
  }
  // During the wait the click may have ended, given way to one on another item, or been confirmed,
  // which takes its id out of _unconfirmed. A refusal must not fail it then.
  const bool isWaiting = _click && _click->ClickedItem->InboxItemId() == itemId && _unconfirmed.contains(itemId);
  if (refusal && isWaiting) FailClick(refusal);
}

// Stops the timeout and releases the item, but leaves Confirmed open: the caller decides whether
// it is cancelled, fails or has already succeeded. The entry in _unconfirmed stays.
std::optional<CrmInboxModel::Click> CrmInboxModel::EndClick() {
  auto click = std::exchange(_click, std::nullopt);
  if (!click) return click;
  click->TimeOut->Cancel();
  click->ClickedItem->SetIsInUse(false);
  return click;
}

// Only the waiting ends here. The sending goes on, and a confirmation that still comes is handled
// without a view.
void CrmInboxModel::CancelItemClickedTaskIfNeeded() {
  if (const auto click = EndClick()) click->Confirmed.TrySetCancelled();
}

void CrmInboxModel::OnClickTimedOut() {
  FailClick(std::make_exception_ptr(TimeoutException("Crm Inbox Model click event timed out")));
}

void CrmInboxModel::FailClick(std::exception_ptr failure) {
  auto click = EndClick();
  if (!click) return;
  click->Sending.Cancel();  // otherwise a lost network could send it much later, and use up an offer unseen
  click->Confirmed.TrySetException(std::move(failure));
  _catchUp.FetchEverything();  // the backend may have carried out the click, or withdrawn the item
}

void CrmInboxModel::OnClickConfirmed(api::inbox::IInboxItemProcessedData& data) {
  // Taking the entry out makes a repeated confirmation do nothing, just like one for a click that
  // was not made here.
  const auto confirmed = _unconfirmed.extract(data.Id);
  if (confirmed.empty()) return;
  const Click& click = confirmed.mapped();
  // The backend has answered, so the refresh that follows may outlast the 20 seconds without
  // failing the click.
  click.TimeOut->Cancel();
  click.ClickedItem->SetNeedsToBeRemoved(data.Remove.value_or(false));
  Spawn(FinishClick(click));
}

// The click has succeeded even if the refresh fails.
Task<> CrmInboxModel::FinishClick(Click click) {
  const Task<> refresh = _player.RefreshUser(true, false, _playerRefresh.Token());
  refresh.Ignore();
  // Waits for the end of the refresh, whether it succeeds or not, so that the view normally
  // continues with the player's new state.
  co_await refresh.Ended();
  if (click.Confirmed.TrySetResult(click.ClickedItem)) {
    if (!click.ClickedItem->NeedsToBeRemoved()) EndClick();  // otherwise, its view still shows what it pays
    co_return;
  }
  // The click had timed out, or its view is closed. So no view removes the item and shows what it has paid.
  if (click.ClickedItem->NeedsToBeRemoved()) RemoveCrmInboxItem(click.ClickedItem);
  _catchUp.FetchEverything();
}

void CrmInboxModel::RemoveCrmInboxItem(const Item& item) {
  // The item stays in the map but leaves the list, because ItemsToList skips consumed items.
  // FetchItems no longer puts it back either.
  if (const ItemPtr known = Find(item->InboxItemId())) known->SetIsConsumed();
  InboxItemRemoved(item);
  // Without a fetched list, the map may hold just the clicked item, and counting it would
  // overwrite the backend's number.
  if (_isListFetched) PublishItems();
}

}  // namespace qs::inbox
