#pragma once

#include "engine/motion/curve.h"
#include "engine/scene/fields.h"
#include "engine/ui/canvas_group.h"

namespace qs::lobby {

// Fades the go-to-beginning button in, and out again after a while.
class GoToBeginningButtonView final : public Component {
 public:
  void Show();
  void Hide() { _isVisible = false; }

 private:
  struct ScaleCurve {
    Setting<Curve> X{"X"};
    Setting<Curve> Y{"Y"};

    Vector3 At(float progress) const { return {X->Evaluate(progress), Y->Evaluate(progress), 1}; }
  };

  void OnCreated() override;
  void OnUpdate(float seconds) override;
  void ShowProgress();
  void SetGroupsActive(bool isActive);

  Ref<RectTransform> _buttonContainer{"_buttonContainer"};
  Ref<RectTransform> _icon{"_icon"};
  Ref<RectTransform> _button{"_button"};
  Ref<CanvasGroup> _buttonCanvasGroup{"_buttonCanvasGroup"};
  Ref<CanvasGroup> _bigShadowCanvasGroup{"_bigShadowCanvasGroup"};
  Setting<float> _hideDelay{"_hideDelay", 5};
  // Despite their names, these two are speeds: 2 fades in half a second.
  Setting<float> _fadeInDuration{"_fadeInDuration", 1};
  Setting<float> _fadeOutDuration{"_fadeOutDuration", 1};
  Setting<Curve> _buttonAlphaCurve{"_buttonAlphaCurve"};
  Setting<Curve> _bigShadowAlphaCurve{"_bigShadowAlphaCurve"};
  Setting<Curve> _xOffsetCurve{"_xOffsetCurve"};
  Record<ScaleCurve> _buttonScaleCurve{"_buttonScaleCurve"};
  Record<ScaleCurve> _iconScaleCurve{"_iconScaleCurve"};

  bool _isVisible = false;
  float _progress = 0;  // from 0 (hidden) to 1 (shown)
  float _visibilityTimer = 0;
};

}  // namespace qs::lobby
