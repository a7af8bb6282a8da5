#pragma once

#include <string>
#include <string_view>

#include "base/time.h"

namespace qs {

// Patterns such as "yyyy-MM-dd HH:mm:ss.ffff", with English names, or one letter for a standard format:
//   G  12/26/2026 08:30:00 (also without a format)      d  12/26/2026       t  08:30
//   D  Saturday, 26 December 2026                       s  2026-12-26T08:30:00
// Throws FormatException for an unknown format. The culture "fr-FR" or "es-ES" gives short month names ("MMM") in its
// language.
std::string FormatDateTime(DateTime moment, std::string_view format, std::string_view culture = {});

// Patterns of "d", "h", "m", "s", "f" and "F", everything else quoted or escaped: "hh\:mm". They show no sign.
// Without a format, or with "c": "-1.02:03:04.5000000".
std::string FormatTimeSpan(TimeSpan span, std::string_view format);

}  // namespace qs
