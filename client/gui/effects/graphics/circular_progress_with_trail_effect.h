#pragma once

#include "client/gui/effects/path_trail_generator.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::effects {

// A ring that animates every change of its progress, with a trail and with sparks at its head.
class CircularProgressWithTrailEffect final : public widgets::BaseProgressBar {
 public:
  Setting<float> AnimationTotalLength{"AnimationTotalLength", 1};  // seconds from empty to full
  Ref<Animator> ProgressAnimator{"ProgressAnimator"};
  Ref<Image> FillImage{"FillImage"};
  Ref<Image> TrailImage{"TrailImage"};
  Ref<Text> Percentage{"Percentage", Presence::Optional};
  Ref<RectTransform> MainSparksRectTransform{"MainSparksRectTransform"};
  Ref<PathTrailGenerator> TrailPath{"TrailPath"};

  // The target, which the ring may not show yet.
  float Progress() const override { return _progress; }
  // A running animation jumps to its end first.
  void SetProgress(float progress) override;
  // Skipping the animation moves only the fill image, and does not clamp the value.
  void SetProgress(float progress, bool skipAnimation);

  void StartEffects();
  void StopEffects();
  void UpdateMainEffects();

  void OnCreated() override;
  void OnDisabled() override { _activeTween.Complete(); }

 private:
  void Show(float progress);

  float _progress = 0;
  float _currentProgress = 0;
  float _deltaProgress = 0;
  Tween _activeTween;
};

}  // namespace qs::effects
