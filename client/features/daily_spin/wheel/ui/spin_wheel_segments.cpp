/*
 * Fills the segments of both wheels with their text. A daily segment shows a shortened amount, a
 * supreme one a formatted multiplier.
 */
#include "client/features/daily_spin/wheel/ui/spin_wheel_segments.h"

#include "base/format.h"
#include "client/core/utils/currency_format_util.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::daily_spin::DailySpinWheelSegment>;
template class qs::KnownComponent<qs::daily_spin::SupremeSpinWheelMultiplierSegment>;

namespace qs::daily_spin {

void DailySpinWheelSegment::Configure(std::int64_t amount, bool isJackpot) {
  // The highlight is set both ways, so configuring again can clear it. The label not chosen keeps
  // its text.
  JackpotHighlight->SetActive(isJackpot);
  (isJackpot ? JackpotAmount : Amount)->SetText(utils::CurrencyFormatUtil::FormatForceShrunken(amount));
}

void SupremeSpinWheelMultiplierSegment::Configure(std::int64_t multiplier) {
  Amount->SetText(Format(AmountText, multiplier));
}

}  // namespace qs::daily_spin
