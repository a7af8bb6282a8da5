/*
 * Decides when a banner or tile is shown. Add sorts a new item by its delay, with an alarm for the
 * wait, and ShowIfEnabled then shows it or parks it: in _waiting while the board is off, in
 * _withoutListeners while nobody listens. SetIsEnabled and OnListenerAdded empty those lists
 * again. An item that ends calls Remove, so the lists can change while items are being shown.
 */
#include "client/features/crm/delivery/impl/crm_board.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "api/crm/records.h"
#include "client/core/app/time_manager.h"
#include "client/features/crm/delivery/impl/crm_item.h"

namespace qs::crm {

void CrmBoard::Add(const std::shared_ptr<CrmItem>& item) {
  const auto& crm = *item->Crm();
  const int delay = crm.DeliveryDelay;
  if (delay < 1) {
    ShowIfEnabled(item);
    // Showing can end an item at once, for example if it cannot be loaded, and Remove has then run
    // already. Added now, it would stay in the list.
    if (!IsForBanners() && !item->IsClosed()) _undelayed.push_back(item);
    return;
  }
  // An expiry of 0 means no limit. With a delay of 60, an expiry of 60 is over before the item is
  // due, one of 61 is not.
  const auto isOverBefore = [&](std::optional<int> expiry) { return expiry.value_or(0) != 0 && *expiry <= delay; };
  if (isOverBefore(crm.ExpiryIn) || isOverBefore(crm.ExpiryInPerUser)) return item->Expire();
  _timers.AddAlarm(item->TimeUntilDue(), {this, [this, item] {
                                            if (!item->IsClosed()) ShowIfEnabled(item);
                                          }});
}

void CrmBoard::ShowIfEnabled(const std::shared_ptr<CrmItem>& item) {
  if (_isEnabled) {
    item->HasListeners() ? Show(item) : AwaitListener(item);
    return;
  }
  // A banner that was sent again replaces the one that waits.
  if (const auto former = FindWaiting(*item); former != _waiting.end()) {
    (*former)->Drop();
    _waiting.erase(former);
  }
  _waiting.push_back(item);
}

void CrmBoard::Show(const std::shared_ptr<CrmItem>& item) {
  // A banner can come here twice, for instance after a Suspend, but is listed once.
  if (IsForBanners() && std::ranges::find(_shown, item) == _shown.end()) _shown.push_back(item);
  item->Show();
}

CrmBoard::Items::iterator CrmBoard::FindWaiting(const CrmItem& item) {
  if (!IsForBanners()) return _waiting.end();
  return std::ranges::find_if(_waiting, [&](const auto& each) { return each->OfferId() == item.OfferId(); });
}

void CrmBoard::Suspend(const std::shared_ptr<CrmItem>& item) {
  // If a banner of the same offer waits already, that one stays and this one is dropped.
  if (FindWaiting(*item) == _waiting.end()) {
    _waiting.push_back(item);
  } else {
    item->Drop();
    std::erase(_shown, item);
  }
}

void CrmBoard::AwaitListener(const std::shared_ptr<CrmItem>& item) { _withoutListeners.push_back(item); }

void CrmBoard::OnListenerAdded() {
  for (const auto& each : std::exchange(_withoutListeners, {})) Show(each);
}

void CrmBoard::Remove(const CrmItem& item) {
  const auto isItem = [&](const auto& each) { return each.get() == &item; };
  if (IsForBanners()) {
    std::erase_if(_shown, isItem);
    if (const auto waiting = FindWaiting(item); waiting != _waiting.end()) _waiting.erase(waiting);
  } else {
    std::erase_if(_waiting, isItem);
    // Listeners ignore the copies of a tile that they show, so these end with it.
    const auto isCopy = [&](const auto& each) { return item.IsShown() && each->OfferId() == item.OfferId(); };
    std::erase_if(_undelayed, [&](const auto& each) { return isItem(each) || isCopy(each); });
  }
}

void CrmBoard::Clear() {
  _shown.clear();
  _undelayed.clear();
  _waiting.clear();
  _withoutListeners.clear();
}

void CrmBoard::SetIsEnabled(bool isEnabled) {
  _isEnabled = isEnabled;
  if (!isEnabled) return;
  // The list is taken out first, because Expire and a failing Show call Remove, which erases from
  // _waiting.
  for (const auto& each : std::exchange(_waiting, {})) each->IsOverdue() ? each->Expire() : Show(each);
}

CrmBoard::Items CrmBoard::Removable() const {
  if (!IsForBanners()) return _undelayed;
  Items banners = _shown;
  banners.insert(banners.end(), _waiting.begin(), _waiting.end());
  return banners;
}

}  // namespace qs::crm
