/*
 * Holds the locale keys for writing dates, and a component that shows a date in a text. The
 * component hands the date to its format asset, which appends the words, and sets the result on
 * its label.
 */
#pragma once

#include <string>
#include <vector>

#include "base/time.h"
#include "engine/assets/asset_field.h"
#include "engine/assets/data_asset.h"
#include "engine/ui/text.h"

namespace qs::widgets {

// How dates are written: "today", or "26 December 2026".
class VerboseTimeFormat final : public DataAsset {
 public:
  // The position is the month, from January at 0 to December at 11, so a replacement list needs
  // twelve keys in calendar order.
  Setting<std::vector<std::string>> MonthLocaleKeys{
      "MonthLocaleKeys",
      {"COMPONENT:MONTH_JANUARY", "COMPONENT:MONTH_FEBRUARY", "COMPONENT:MONTH_MARCH", "COMPONENT:MONTH_APRIL",
       "COMPONENT:MONTH_MAY", "COMPONENT:MONTH_JUNE", "COMPONENT:MONTH_JULY", "COMPONENT:MONTH_AUGUST",
       "COMPONENT:MONTH_SEPTEMBER", "COMPONENT:MONTH_OCTOBER", "COMPONENT:MONTH_NOVEMBER", "COMPONENT:MONTH_DECEMBER"}};
  Setting<std::string> YesterdayLocaleKey{"YesterdayLocaleKey", "COMPONENT:DATE_YESTERDAY"};
  Setting<std::string> TodayLocaleKey{"TodayLocaleKey", "COMPONENT:DATE_TODAY"};
  Setting<std::string> TomorrowLocaleKey{"TomorrowLocaleKey", "COMPONENT:DATE_TOMORROW"};

  void AppendFormattedTimer(DateTime time, std::string& text) const;
};

class VerboseTimeView final : public Component {
 public:
  Ref<Text> Label{"_text"};
  Asset<VerboseTimeFormat> Format{"_format"};

  // The words are chosen at the time of the call. A label that says "today" keeps saying so past
  // midnight until this is called again.
  void SetTime(DateTime time);
};

}  // namespace qs::widgets
