#pragma once

#include "engine/scene/fields.h"

namespace qs::widgets {

// The base of components that set one property of their object on start. The value depends on whether the screen's
// aspect ratio is greater than, equal to or less than the template's reference ratio.
template <class T>
class ByAspectRatio : public Component {
 public:
  Setting<T> IfGreater;
  Setting<T> IfEqual;
  Setting<T> IfLess;

 protected:
  explicit ByAspectRatio(T initial = {})
      : IfGreater("_ifGreater", initial), IfEqual("_ifEqual", initial), IfLess("_ifLess", initial) {}

  template <class Ratio>
  const T& Choose(Ratio device, Ratio reference) const {
    if (device > reference) return IfGreater;
    return device < reference ? IfLess : IfEqual;
  }
};

// These two compare the ratios in whole per cent.
class AnchoredPositionByAspectRatio final : public ByAspectRatio<Vector2> {
 public:
  Setting<Vector2> ReferenceAspectRatio{"_referenceAspectRatio", {1920, 1080}};
  Setting<bool> CompensatesIPad{"_compensatesIPad"};
  Setting<Vector2> IfFourByThree{"_ifFourByThree"};
  Setting<bool> CompensatesUltraWide{"_compensatesUltraWide"};
  Setting<Vector2> IfUltraWide{"_ifUltraWide"};

 private:
  void OnStart() override;
  const Vector2& PositionAt(int ratio) const;
};

class AspectRatioScaler final : public ByAspectRatio<float> {
 public:
  AspectRatioScaler() : ByAspectRatio(1) {}

  Setting<Vector2> ReferenceAspectRatio{"_referenceAspectRatio", {1920, 1080}};
  Setting<bool> CompensatesIPad{"_compensatesIPad"};
  Setting<float> IfFourByThree{"_ifFourByThree", 1};

 private:
  void OnStart() override;
};

class SizeDeltaByAspectRatio final : public ByAspectRatio<Vector2> {
 public:
  Setting<Vector2> ReferenceAspectRatio{"_referenceAspectRatio", {1920, 1080}};

 private:
  void OnStart() override;
};

class PositionByAspectRatio final : public ByAspectRatio<Vector3> {
 public:
  Setting<float> AspectRatioWidth{"_aspectRatioWidth", 16};
  Setting<float> AspectRatioHeight{"_aspectRatioHeight", 10};

 private:
  void OnStart() override;
};

class ScaleByAspectRatio final : public ByAspectRatio<float> {
 public:
  ScaleByAspectRatio() : ByAspectRatio(1) {}

  Setting<float> AspectRatioWidth{"_aspectRatioWidth", 16};
  Setting<float> AspectRatioHeight{"_aspectRatioHeight", 10};

 private:
  void OnStart() override;
};

class EnableByAspectRatio final : public ByAspectRatio<bool> {
 public:
  EnableByAspectRatio() : ByAspectRatio(true) {}

  Setting<float> AspectRatioWidth{"_aspectRatioWidth", 16};
  Setting<float> AspectRatioHeight{"_aspectRatioHeight", 9};

 private:
  void OnStart() override;
};

// Applies the anchors in OnCreated, earlier than the components above, and again when its object is resized: a window
// or a split screen can change its shape while a popup is open.
class AnchorsByAspectRatio final : public Component {
 public:
  Setting<Vector2> MinAnchorsIfGreater{"MinAnchorsIfGreater"};
  Setting<Vector2> MaxAnchorsIfGreater{"MaxAnchorsIfGreater"};
  Setting<Vector2> MinAnchorsIfEqual{"MinAnchorsIfEqual"};
  Setting<Vector2> MaxAnchorsIfEqual{"MaxAnchorsIfEqual"};
  Setting<Vector2> MinAnchorsIfLess{"MinAnchorsIfLess"};
  Setting<Vector2> MaxAnchorsIfLess{"MaxAnchorsIfLess"};
  Setting<float> AspectRatioWidth{"AspectRatioWidth", 16};
  Setting<float> AspectRatioHeight{"AspectRatioHeight", 10};

 private:
  void OnCreated() override { Apply(); }
  void OnRectChanged() override { Apply(); }
  void Apply();
};

}  // namespace qs::widgets
