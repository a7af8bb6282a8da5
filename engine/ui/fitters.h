#pragma once

#include "engine/scene/property.h"
#include "engine/ui/layout.h"

namespace qs {

// Gives its object the size that its content asks for.
class ContentSizeFitter : public Component, public ILayoutSelfController {
 public:
  enum class Fit { Unconstrained, MinSize, PreferredSize };

  Property<Fit> Horizontal{"Horizontal", Fit::Unconstrained, this, &ContentSizeFitter::Mark};
  Property<Fit> Vertical{"Vertical", Fit::Unconstrained, this, &ContentSizeFitter::Mark};

  void SetLayout(Axis axis) override;
  void OnEnabled() override { Mark(); }
  void OnRectChanged() override { Mark(); }

 private:
  void Mark() { MarkForLayout(Owner()); }
};

// Keeps width and height of its object in one ratio.
class AspectRatioFitter : public Component, public ILayoutSelfController {
 public:
  enum class Mode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent };

  Property<Mode> AspectMode{"AspectMode", Mode::None, this, &AspectRatioFitter::Apply};
  Property<float> AspectRatio{"AspectRatio", 1, this, &AspectRatioFitter::Apply};  // width over height

  void SetLayout(Axis) override {}
  void OnEnabled() override { Apply(); }
  void OnRectChanged() override { Apply(); }
  void OnParentChanged() override { Apply(); }

 private:
  void Apply();

  bool _isApplying = false;
};

}  // namespace qs
