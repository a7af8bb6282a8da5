#pragma once

#include <string_view>

#include "engine/scene/fields.h"

namespace qs::app {

// Returns the entry of a jackpot theme, or null.
template <class Entry>
const Entry* FindTheme(const RecordList<Entry>& entries, std::string_view theme) {
  for (const auto& each : entries) {
    if (*each->ThemeName == theme) return each.get();
  }
  return nullptr;
}

}  // namespace qs::app
