/*
 * Recomputes the time left of an offer at each call, and raises events only when the warning falls
 * due or the rounded second changes.
 */
#include "client/features/offers/deals_menu/crm_banner_data.h"

#include <cmath>

namespace qs::offers {

bool CrmBannerData::CountDown(DateTime now) {
  if (!_end) return true;
  _remaining = *_end - now;
  if (_remaining <= TimeSpan()) return false;
  // Rounds halves to the even second: 2.5 is 2, and 3.5 is 4.
  const TimeSpan rounded = TimeSpan::FromSeconds(std::nearbyint(_remaining.TotalSeconds()));
  const bool isWarningDue = _warning > TimeSpan() && rounded <= _warning;
  // The exchange lets the warning through once, however often the count-down is called afterwards.
  if (isWarningDue && !std::exchange(_isAboutToExpire, true)) AboutToExpire();
  // Calls at 2.9 and 2.6 seconds both round to 3, so the second one announces nothing.
  if (std::exchange(_announced, rounded) != rounded) TimeChanged(rounded);
  return true;
}

}  // namespace qs::offers
