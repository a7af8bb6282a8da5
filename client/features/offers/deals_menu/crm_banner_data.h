#pragma once

#include <memory>
#include <optional>
#include <utility>

#include "base/event.h"
#include "base/object.h"
#include "base/time.h"

namespace qs::crm {
class ICrmItem;
}

namespace qs::offers {

// An offer in the deals menu, and the time that it has left.
class CrmBannerData final : public Object {
 public:
  // AboutToExpire is raised when no more than `warning` is left. Zero is for never.
  explicit CrmBannerData(std::shared_ptr<crm::ICrmItem> item, std::optional<DateTime> end = {}, TimeSpan warning = {})
      : _item(std::move(item)), _end(end), _warning(warning) {}

  Event<TimeSpan> TimeChanged;  // every second, in whole seconds
  Event<> AboutToExpire;
  Event<> Expired;  // it has left the menu, also if the backend has withdrawn it early

  const std::shared_ptr<crm::ICrmItem>& CrmItem() const { return _item; }
  TimeSpan RemainingTime() const { return _remaining; }  // may be crm::kNeverExpires
  bool CanExpire() const { return _end.has_value(); }
  bool IsAboutToExpire() const { return _isAboutToExpire; }

  // Returns false when its time is up.
  bool CountDown(DateTime now);

 private:
  const std::shared_ptr<crm::ICrmItem> _item;
  const std::optional<DateTime> _end;
  const TimeSpan _warning;
  TimeSpan _remaining = TimeSpan::kMax;
  TimeSpan _announced = TimeSpan::kMax;
  bool _isAboutToExpire = false;
};

}  // namespace qs::offers
