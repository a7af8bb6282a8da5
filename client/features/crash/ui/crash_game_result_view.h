#pragma once

#include <string>

#include "engine/motion/clip_player.h"
#include "engine/scene/fields.h"
#include "engine/scene/operation.h"
#include "engine/ui/text.h"

namespace qs::crash {

// One result in the list of earlier rounds. Its clip lets the next result appear, and the oldest disappear; it changes
// the width, and calls one of the operations at its end.
class CrashGameResultView final : public Component {
 public:
  Ref<Text> ResultText{"_resultText"};
  Ref<RectTransform> Panel{"_panel"};
  Ref<ClipPlayer> Animation{"_animation"};

  void SetDesiredWidth(float width);
  void Animate();
  void OnAnimated() override;

 private:
  void OnFadeInFinished();
  void OnFadeOutFinished() { Destroy(Owner()); }

  Setting<float> _widthFactor{"WidthFactor", 1};
  Operation _fadedIn{"OnFadeInFinished", &CrashGameResultView::OnFadeInFinished};
  Operation _fadedOut{"OnFadeOutFinished", &CrashGameResultView::OnFadeOutFinished};
  float _desiredWidth = 184;
  bool _isAnimating = false;
};

}  // namespace qs::crash
