/*
 * Writes a date as a translated word if it is yesterday, today or tomorrow, and otherwise as day,
 * month name and year.
 */
#include "client/gui/widgets/verbose_time_view.h"

#include "base/format.h"
#include "client/gui/widgets/timer_extensions.h"

template class qs::KnownComponent<qs::widgets::VerboseTimeView>;

namespace qs::widgets {

void VerboseTimeFormat::AppendFormattedTimer(DateTime time, std::string& text) const {
  // Both sides are cut to their dates, so this counts calendar days: at 00:10, a time of 23:50 the
  // evening before gives -1.
  const auto days = (time.Date() - DateTime::Now().Date()).Days();
  if (days == -1) {
    text += TimerExtensions::Translate(*YesterdayLocaleKey);
  } else if (days == 0) {
    text += TimerExtensions::Translate(*TodayLocaleKey);
  } else if (days == 1) {
    text += TimerExtensions::Translate(*TomorrowLocaleKey);
  } else {
    // Months count from 1 and the list from 0, so December reads entry 11. A list that is too
    // short makes at() throw.
    const std::string& month = MonthLocaleKeys->at(static_cast<std::size_t>(time.Month() - 1));
    text += Format("{0} {1} {2}", time.Day(), TimerExtensions::Translate(month), time.Year());
  }
}

void VerboseTimeView::SetTime(DateTime time) {
  std::string text;
  Format->AppendFormattedTimer(time, text);
  Label->SetText(std::move(text));
}

}  // namespace qs::widgets
