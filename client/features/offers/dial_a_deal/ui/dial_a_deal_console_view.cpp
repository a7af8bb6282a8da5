/*
 * Colours and stacks the bars of the level meters, and passes each change of the console to both
 * meters alike. The number of segments must be set first, because the colours and the layout are
 * worked out from it. Bars count from the top, but levels from the bottom.
 */
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_console_view.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/scene/game_object.h"

namespace qs::offers {

void DialADealSegmentIndex::SetColor(const Color& color, const Color& glow) {
  if (!ColorImage) return;
  ColorImage->SetColor(color);
  if (GlowImage) GlowImage->SetColor(glow);
}

void DialADealSegmentIndex::SetSkewFactor(Vector2 skew) {
  // The three images lean together or not at all, so they stay aligned.
  if (!BackgroundImage || !ColorImage || !GlowImage) return;
  for (widgets::SkewedImage* each : {BackgroundImage.Get(), ColorImage.Get(), GlowImage.Get()}) each->SkewVector = skew;
}

int DialADealSegmentIndexDisplay::ShownBars() const { return std::min(*SegmentCount, static_cast<int>(Bars.size())); }

float DialADealSegmentIndexDisplay::ShareOf(int index) const {
  // A single product would make the divisor 0, so its share is 0. Of four products, index 1 gets a
  // third.
  return SegmentCount > 1 ? Clamp01(static_cast<float>(index) / static_cast<float>(SegmentCount - 1)) : 0;
}

void DialADealSegmentIndexDisplay::SetNumberOfSegments(int count) {
  SegmentCount = count;
  for (int i = 0; i < static_cast<int>(Bars.size()); ++i) Bars[i]->Owner().SetActive(i < count);
}

void DialADealSegmentIndexDisplay::SetSegmentColoursByTier(int selectedIndex) {
  for (int i = 0; i < ShownBars(); ++i) {
    // Turns the order round: of five products, bar 0 shows level 4 and bar 4 shows level 0.
    const int level = SegmentCount - 1 - i;
    if (level > selectedIndex) {
      Bars[i]->SetColor(InactiveColor, InactiveGlow);
    } else {
      Bars[i]->SetColor(Colors->Evaluate(ShareOf(level)), GlowColors->Evaluate(ShareOf(level)));
    }
  }
}

void DialADealSegmentIndexDisplay::ApplyLayout() {
  const Vector2 area = Rect().Size();
  const auto gaps = static_cast<float>(SegmentCount - 1);
  // Five bars with gaps of 5 in an area 100 high get (100 - 20) / 5 = 16 each.
  const float height = (area.Y - Spacing * gaps) / static_cast<float>(*SegmentCount);
  const float run = std::tan(Skew * std::numbers::pi_v<float> / 180) * height * gaps;
  for (int i = 0; i < ShownBars(); ++i) {
    if (!Bars[i]) return;
    const float share = ShareOf(i);
    RectTransform& bar = Bars[i]->Rect();
    bar.SetAnchors({0, 1}, {0, 1});
    // Positions now count from the upper left corner of the area, so lower bars have a negative Y,
    // and a narrower bar shrinks towards its left edge.
    bar.SetPivot({0, 1});
    bar.SetSizeDelta({area.X, height});
    bar.SetAnchoredPosition({run * (1 - share), -static_cast<float>(i) * (height + Spacing)});
    bar.SetLocalScale({1 - ScaleFalloff * (1 - share), 1, 1});
  }
}

void DialADealSegmentIndexDisplay::ApplySkew() {
  for (const auto& each : Bars) each->SetSkewFactor({Skew, 0});
}

void DialADealConsoleView::Initialize(int numberOfSegments, int defaultIndex) {
  for (DialADealSegmentIndexDisplay* each : {LeftSegmentIndex.Get(), RightSegmentIndex.Get()}) {
    each->SetNumberOfSegments(numberOfSegments);
    each->SetSegmentColoursByTier(defaultIndex);
    each->ApplyLayout();
    each->ApplySkew();
  }
}

void DialADealConsoleView::SetSelectedIndex(int index) {
  LeftSegmentIndex->SetSegmentColoursByTier(index);
  RightSegmentIndex->SetSegmentColoursByTier(index);
}

}  // namespace qs::offers
