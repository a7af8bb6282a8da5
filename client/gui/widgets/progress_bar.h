#pragma once

#include "client/gui/widgets/base_progress_bar.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// A bar that grows by moving its upper right anchor. The template's anchor values can make it grow up or backwards.
class ProgressBar : public BaseProgressBar {
 public:
  Ref<RectTransform> Bar{"Bar"};
  Setting<Vector2> FromAnchorMax{"FromAnchorMax", {0, 1}};
  Setting<Vector2> ToAnchorMax{"ToAnchorMax", {1, 1}};

  float Progress() const override { return _progress; }
  void SetProgress(float progress) override;

 private:
  float _progress = 0;
};

}  // namespace qs::widgets
