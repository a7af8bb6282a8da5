#pragma once

#include "client/gui/widgets/skewed_image.h"
#include "engine/motion/gradient.h"
#include "engine/scene/fields.h"

namespace qs::offers {

// One bar of a level meter.
class DialADealSegmentIndex final : public Component {
 public:
  Ref<widgets::SkewedImage> BackgroundImage{"_backgroundImage", Presence::Optional};
  Ref<widgets::SkewedImage> ColorImage{"_colorImage", Presence::Optional};
  Ref<widgets::SkewedImage> GlowImage{"_glowImage", Presence::Optional};

  void SetColor(const Color& color, const Color& glow);
  // In degrees. Does nothing if an image is missing.
  void SetSkewFactor(Vector2 skew);
};

// A level meter with a bar for each product, which fills from the bottom up to the selected one.
class DialADealSegmentIndexDisplay final : public Component {
 public:
  Setting<Gradient> Colors{"_gradient"};  // from the lowest level to the highest; likewise the glow
  Setting<Gradient> GlowColors{"_glowGradient"};
  Setting<Color> InactiveColor{"_inactiveColor"};
  Setting<Color> InactiveGlow{"_inactiveGlow"};
  RefList<DialADealSegmentIndex> Bars{"_segmentIndices"};  // the top one first
  Setting<int> SegmentCount{"_segmentCount", 6};
  Setting<float> Spacing{"_spacing", 5};
  Setting<float> Skew{"_skew", 5};                      // in degrees
  Setting<float> ScaleFalloff{"_scaleFalloff", 0.01f};  // by which the top bar is narrower than the lowest

  void SetNumberOfSegments(int count);
  void SetSegmentColoursByTier(int selectedIndex);
  // Stacks the bars so that they lean to the right.
  void ApplyLayout();
  void ApplySkew();

 private:
  // The number of bars that the template has and the products need.
  int ShownBars() const;
  // The place of a bar or level among the products, from 0 to 1.
  float ShareOf(int index) const;
};

// The consoles at both sides of the dial.
class DialADealConsoleView final : public Component {
 public:
  Ref<DialADealSegmentIndexDisplay> LeftSegmentIndex{"_leftSegmentIndex"};
  Ref<DialADealSegmentIndexDisplay> RightSegmentIndex{"_rightSegmentIndex"};

  void Initialize(int numberOfSegments, int defaultIndex);
  void SetSelectedIndex(int index);
};

}  // namespace qs::offers
