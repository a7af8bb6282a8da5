#pragma once

#include <string>

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

enum class TimerStyle {
  OneNumberPerTimeUnitUnlessDays,                // "1 week 2 days", "3 days", "5 hours"
  TwoTimeUnits,                                  // "3 days 5 hours"
  ThreeTimeUnitsNoLocale,                        // "26:03:04"
  ShortTwoTimeUnitsWithSeparator,                // "9d 5h"
  OneTimeUnitNoWeeks,                            // "9 days"
  ShortTwoTimeUnitsWithSeparatorIncludingWeeks,  // "1w 2d"
};

// A format for the remaining time, shared by many timers. Each unit has a singular and a plural key; the short styles
// always use the singular. A client without content shows "26:03:04".
class VerboseTimerFormat final : public DataAsset {
 public:
  Setting<qs::widgets::TimerStyle> TimerStyle{"TimerStyle"};
  Setting<std::string> WeekLocaleKey{"WeekLocaleKey"};
  Setting<std::string> WeeksLocaleKey{"WeeksLocaleKey"};
  Setting<std::string> DayLocaleKey{"DayLocaleKey"};
  Setting<std::string> DaysLocaleKey{"DaysLocaleKey"};
  Setting<std::string> HourLocaleKey{"HourLocaleKey"};
  Setting<std::string> HoursLocaleKey{"HoursLocaleKey"};
  Setting<std::string> MinuteLocaleKey{"MinuteLocaleKey"};
  Setting<std::string> MinutesLocaleKey{"MinutesLocaleKey"};
  Setting<std::string> SecondLocaleKey{"SecondLocaleKey"};
  Setting<std::string> SecondsLocaleKey{"SecondsLocaleKey"};
  Setting<bool> HasExtraZeroIfLessThen10{"HasExtraZeroIfLessThen10"};  // not for weeks and days
  Setting<bool> NewLinePerValue{"newLinePerValue"};
  Setting<bool> AllowNegativeValues{"allowNegativeValues"};  // if false, negative times show as zero
};

}  // namespace qs::widgets
