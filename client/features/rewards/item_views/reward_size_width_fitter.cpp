/*
 * Lays the picture from the container's left edge at its current width, puts the text after it at
 * its preferred width, then sizes the container.
 */
#include "client/features/rewards/item_views/reward_size_width_fitter.h"

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::RewardSizeWidthFitter>;

namespace qs::rewards {

void RewardSizeWidthFitter::Fit() {
  float graphicWidth = 0;
  if (RewardGraphic) {
    graphicWidth = RewardGraphic->Rect().Size().X;
    RewardGraphic->Rect().SetInset(Edge::Left, 0, graphicWidth);
  }
  // Without a text the container keeps its width.
  if (!RewardText) return;
  const float textWidth = RewardText->PreferredSize(Axis::Horizontal);
  RewardText->Rect().SetInset(Edge::Left, graphicWidth + Spacing, textWidth);
  Rect().SetSize(Axis::Horizontal, graphicWidth + textWidth);
}

}  // namespace qs::rewards
