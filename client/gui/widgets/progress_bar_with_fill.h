#pragma once

#include "client/gui/widgets/base_progress_bar.h"
#include "engine/scene/fields.h"
#include "engine/ui/image.h"

namespace qs::widgets {

// A bar that sets its image's fill amount, between the amounts at which it looks empty and full.
class ProgressBarWithFill final : public BaseProgressBar {
 public:
  Ref<RectTransform> Bar{"_bar"};
  Ref<Image> ImageToFill{"_imageToFill"};
  Setting<float> FromMin{"_fromMin", 0};
  Setting<float> FromMax{"_fromMax", 1};

  float Progress() const override { return _progress; }
  void SetProgress(float progress) override;

 private:
  float _progress = 0;
};

}  // namespace qs::widgets
