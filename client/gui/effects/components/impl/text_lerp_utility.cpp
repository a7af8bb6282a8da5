/*
 * Shows a whole number between two values, at the point given by a fraction that is held between 0
 * and 1.
 */
#include "client/gui/effects/components/text_lerp_utility.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/format.h"

template class qs::KnownComponent<qs::effects::TextLerpUtility>;

namespace qs::effects {

void TextLerpUtility::Setup(std::int64_t start, std::int64_t end) {
  _startValue = start;
  _endValue = end;
  DisplayValue();
}

void TextLerpUtility::DisplayValue() {
  const float between = Lerp(static_cast<float>(*_startValue), static_cast<float>(*_endValue), Clamp01(_valuePercent));
  // The largest integers round up to a float that does not convert back.
  const float limit = std::nextafter(0x1p63f, 0.0f);
  // The cast drops the decimals, so halfway from 10 to 15 shows 12.
  const auto value = static_cast<std::int64_t>(std::clamp(between, -limit, limit));
  // The text is built only when the whole number has changed.
  if (std::exchange(_previousValue, value) == value) return;
  _text->SetText(Format("{0}{1}{2}", *_prefix, value, *_suffix));
}

}  // namespace qs::effects
