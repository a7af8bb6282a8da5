#pragma once

#include <algorithm>
#include <optional>

namespace qs::zarnel {

// Computes to which offset the ladder scrolls. All heights and offsets count from the top of the list.
struct LadderScroll {
  float ViewportHeight = 0;
  float ContentHeight = 0;

  float MaxOffset() const { return std::max(ContentHeight - ViewportHeight, 0.0f); }

  // Shows that height at the top edge, or the end of the list if that is nearer.
  float OffsetToTop(float height) const { return std::clamp(height, 0.0f, MaxOffset()); }

  // Shows that height in the middle, or the end of the list without the space below it. Returns nullopt for a height in
  // the upper half of the first page, which needs no scrolling.
  std::optional<float> OffsetToMiddle(float height, float spaceBelow) const {
    const float half = ViewportHeight / 2;
    if (height <= half) return std::nullopt;
    const bool isNearEnd = ContentHeight - height <= half;
    return std::max(isNearEnd ? ContentHeight - ViewportHeight - spaceBelow : height - half, 0.0f);
  }
};

}  // namespace qs::zarnel
