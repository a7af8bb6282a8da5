/*
 * Declares the model that keeps the inbox's items by id in one ordered map and offers them to
 * views as a bindable list, with a bindable count beside it. A click has state of its own: its
 * item, an alarm, a source for the confirmed item and a source that can cancel the sending. It is
 * held in _click while a view waits, or in _unconfirmed under its item id. Expiry clean-up and
 * player refresh have separate cancellation sources, so that one can be stopped without the other.
 */
#pragma once

#include <map>
#include <memory>
#include <optional>

#include "api/inbox/forward.h"
#include "base/cancellation.h"
#include "base/completion_source.h"
#include "base/container.h"
#include "base/ordered_map.h"
#include "client/core/wiring/model.h"
#include "client/features/inbox/crm_inbox_model.h"

namespace qs::account {
class IUserModel;
class IUserService;
}  // namespace qs::account
namespace qs::app {
class IABTestModel;
class IAlarm;
class IAlarmScheduler;
class ICatchUp;
}  // namespace qs::app

namespace qs::inbox {

class CrmInboxItem;
class CrmInboxService;

class CrmInboxModel final : public Model, public ICrmInboxModel {
 public:
  CrmInboxModel();

  void Initialize() override;
  void Reset() override;

  bool IsCrmInboxAvailable() const override;
  collections::IBindableProperty<int>& UnseenCrmCount() override { return _unseenCount; }
  collections::IBindableProperty<Seq<Item>>& InboxItems() override { return _listedItems; }

  Task<> RefreshInbox() override;
  // Fetches again what the client may have missed.
  Task<> CatchUp();
  // Tries again to show the inbox if a failure has hidden it.
  void Reopen();
  Task<> MarkCrmInboxItemAsSeen(int itemId) override;
  void MarkCrmInboxItemAsSeenAndRefreshOverview(Item item) override;
  Task<Item> CrmInboxItemClicked(Item item, bool useInboxApi) override;
  void CancelItemClickedTaskIfNeeded() override;
  void RemoveCrmInboxItem(const Item& item) override;

 private:
  using ItemPtr = std::shared_ptr<CrmInboxItem>;
  using Items = OrderedMap<int, ItemPtr>;

  struct Click {
    ItemPtr ClickedItem;
    std::shared_ptr<app::IAlarm> TimeOut;
    CompletionSource<Item> Confirmed = {};
    CancellationSource Sending = {};
  };

  bool IsExperimentOn() const;
  static std::vector<Item> ItemsToList(const Items& items);
  std::vector<int> ListedIds() const;
  ItemPtr Find(int itemId) const;
  ItemPtr Store(const Item& item);
  int CountUnseen() const;
  void UpdateUnseenCount();
  Task<> FetchItems();
  void PublishItems();

  void OnABTestsRefreshed();
  void OnUserChanged();
  void OnOverviewReceived(api::inbox::IInboxOverviewStatus& status);
  void ScheduleExpiryCleanup(std::optional<int> nextItemExpiry);
  // The token is taken by value, so the running sequence keeps its own copy even if _expiryCleanup
  // is replaced during the wait.
  Task<> CleanUpAfter(int seconds, CancellationToken cancellation);
  void RemoveExpiredItems();

  Task<> MarkAsSeenAndRefreshOverview(int itemId);
  std::optional<Click> EndClick();
  Task<> EndIfRefused(Task<> sending, int itemId);
  void OnClickTimedOut();
  void FailClick(std::exception_ptr failure);
  void OnClickConfirmed(api::inbox::IInboxItemProcessedData& data);
  // Takes the click by value, so that its item and sources outlive the entry in _click or
  // _unconfirmed while the task is suspended.
  Task<> FinishClick(Click click);

  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  account::IUserModel& _player = Inject<account::IUserModel>();
  account::IUserService& _user = Inject<account::IUserService>();
  CrmInboxService& _service = Inject<CrmInboxService>();

  // The pointer is const: the items can change only in place, and a sequence that shares the map
  // sees the change.
  const std::shared_ptr<Items> _items = std::make_shared<Items>();  // shared with the sequence that lists them
  collections::ResettableMutableBindableProperty<Seq<Item>> _listedItems;
  collections::MutableBindableProperty<int> _unseenCount;
  bool _isListFetched = false;

  std::optional<int> _nextItemExpiry;  // in seconds
  CancellationSource _expiryCleanup;
  std::optional<Click> _click;        // that a view waits for
  // Several clicks can be unconfirmed at once, but only one for each item id, whereas _click holds
  // at most one.
  std::map<int, Click> _unconfirmed;  // by item id; also those for which nobody waits any more
  CancellationSource _playerRefresh;
};

}  // namespace qs::inbox
