/*
 * Fills a bar whose segments end at the items of a row. SetupView() measures the segments, and
 * SetProgress() uses those widths, so it must be called after it, and again whenever the items
 * have moved.
 */
#include "client/features/collectables/trade/ui/collectables_segmented_progress_view.h"

#include <numeric>

namespace qs::collectables {

void CollectablesSegmentedProgressView::SetupView(const std::vector<const RectTransform*>& items) {
  _widths.clear();
  // The first segment begins at the bar's left edge. The items must come from left to right and
  // share the bar's coordinates, or widths would be wrong.
  float previous = Bar->LocalRectangle().X + Bar->AnchoredPosition().X;
  for (const auto* item : items) {
    const float end = item->AnchoredPosition().X;
    _widths.push_back(end - previous);
    previous = end;
  }
}

void CollectablesSegmentedProgressView::SetProgress(const std::vector<float>& segments) {
  float filled = 0;
  for (std::size_t i = 0; i < std::min(_widths.size(), segments.size()); ++i) {
    filled += _widths[i] * std::min(segments[i], 1.0f);
    if (segments[i] < 1) break;
  }
  const float total = std::accumulate(_widths.begin(), _widths.end(), 0.0f);
  // With no items the total is 0, and the check avoids dividing by it.
  const float share = total > 0 ? Clamp01(filled / total) : 0;
  Fill->SetAnchorMax({Lerp(AnchorMaxRange->X, AnchorMaxRange->Y, share), Fill->AnchorMax().Y});
}

}  // namespace qs::collectables
