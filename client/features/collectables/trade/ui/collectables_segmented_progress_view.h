#pragma once

#include <vector>

#include "engine/scene/fields.h"

namespace qs::collectables {

// A bar along a row of items. Each item ends a segment, so the segments have unequal widths.
class CollectablesSegmentedProgressView final : public Component {
 public:
  Ref<RectTransform> Bar{"_progressBarContainerTransform"};
  Ref<RectTransform> Fill{"_progressBarFillTransform"};
  Setting<Vector2> AnchorMaxRange{"_anchorMaxRange", {0, 1}};  // the fill's right anchor when empty, and when full

  void SetupView(const std::vector<const RectTransform*>& items);
  // Takes the progress of each segment, where 1 is full. What follows the first incomplete segment does not count.
  void SetProgress(const std::vector<float>& segments);

 private:
  std::vector<float> _widths;
};

}  // namespace qs::collectables
