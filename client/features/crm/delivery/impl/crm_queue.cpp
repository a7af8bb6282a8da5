#include "client/features/crm/delivery/impl/crm_queue.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "api/crm/records.h"
#include "base/log/log.h"
#include "client/core/app/time_manager.h"
#include "client/features/crm/delivery/impl/crm_item.h"

namespace qs::crm {

void CrmQueue::Add(std::shared_ptr<CrmItem> item) {
  const std::string offerId = item->OfferId();
  Log::Debug(this, "Queueing crm, offer ID: {0}", offerId);
  const bool isImage = item->DeliveryMethod()->Type == api::crm::CrmDeliveryType::ImagePopup;
  if (isImage && std::ranges::any_of(_items, [&](const auto& each) { return each->OfferId() == offerId; })) {
    Log::Debug(this, "{0} already exist in the queue", offerId);
    return;
  }
  const auto place = std::ranges::find_if(_items, [&](const auto& each) { return item->GoesBefore(*each); });
  _items.insert(place, std::move(item));
  if (_items.size() > _limit) ExpireOverdue();
  if (_items.size() > _limit) _items.resize(_limit);
  ShowNext();
}

void CrmQueue::ExpireOverdue() {
  std::vector<std::shared_ptr<CrmItem>> overdue;
  std::erase_if(_items, [&](const auto& each) {
    if (each == _current || !each->IsOverdue()) return false;
    overdue.push_back(each);
    return true;
  });
  for (const auto& each : overdue) each->Expire();
}

void CrmQueue::ShowNext() {
  if (_current || _isPausing) return;
  ExpireOverdue();
  std::optional<TimeSpan> untilDue;
  for (const auto& each : _items) {
    if (!each->IsDue()) {
      untilDue = std::min(untilDue.value_or(TimeSpan::kMax), each->TimeUntilDue());
    } else if (each->HasListeners()) {
      if (!_isEnabled) return;
      const auto next = _current = each;
      return next->Show();  // may change the list
    }
  }
  if (untilDue) WaitFor(*untilDue);
}

void CrmQueue::WaitFor(TimeSpan span) { _timers.AddAlarm(span, {this, &CrmQueue::OnAlarm}); }

// An alarm for a popup that becomes due also ends the pause.
void CrmQueue::OnAlarm() {
  _isPausing = false;
  ShowNext();
}

void CrmQueue::Remove(const CrmItem& item) {
  if (_current.get() != &item) return;
  std::erase(_items, _current);
  _current.reset();
  if (std::exchange(_isPausing, true)) return;
  WaitFor(_interval);
}

void CrmQueue::Suspend(const CrmItem& item) {
  if (_current.get() == &item) _current.reset();
}

void CrmQueue::Clear() {
  const auto drops = [](const std::shared_ptr<CrmItem>& item) {
    if (item->OutlastsRestart()) return false;
    if (!item->IsReleased()) item->Drop();
    return true;
  };
  std::erase_if(_items, drops);
  if (_current && drops(_current)) _current.reset();
}

void CrmQueue::SetIsEnabled(bool isEnabled) {
  _isEnabled = isEnabled;
  if (isEnabled) ShowNext();
}

}  // namespace qs::crm
