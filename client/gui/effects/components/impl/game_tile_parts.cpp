/*
 * Turns the factors that clips animate into positions and scales of a tile's parts. The background
 * and logo controllers act when UpdateAnimation is called, whereas the scaler works in its own
 * update. For logos, TileType selects a start and a target, and a clamped factor blends between
 * them. The ranges are kept in fields, so a kind without a branch goes on using the previous ones.
 */
#include "client/gui/effects/components/game_tile_parts.h"

#include <cmath>

template class qs::KnownComponent<qs::effects::GameTileBackgroundController>;
template class qs::KnownComponent<qs::effects::GameTileLogoController>;
template class qs::KnownComponent<qs::effects::GameTileLogoScaler>;

namespace qs::effects {

void GameTileBackgroundController::UpdateAnimation() {
  // A change to the anchor or offset alone has no effect until the factor changes too. The saved
  // factor starts at -1, outside the normal range, so that the first call applies even a factor of
  // 0.
  if (OffsetFactor == _savedOffsetFactor) return;
  Rect().SetAnchors(TileBackgroundAnchor, TileBackgroundAnchor);
  Rect().SetPivot(TileBackgroundAnchor);
  Rect().SetAnchoredPosition(*TileBackgroundOffset * Clamp01(OffsetFactor));
  _savedOffsetFactor = OffsetFactor;
}

void GameTileLogoController::UpdateAnimation() {
  // Enabling belongs to Component, not to the mask interface, hence the cast. It gives null for an
  // unset mask, which is then skipped.
  if (auto* mask = dynamic_cast<Component*>(LogoMask.Get())) mask->SetEnabled(IsBigLogoMasked);
  ChooseRanges();
  // For a small tile with a tall offset of 40, a factor of 0.25 gives an offset of 10.
  const float offset = Lerp(_startOffset, _targetOffset, Clamp01(VerticalOffsetFactor));
  const float scale = Lerp(_startScale, _targetScale, Clamp01(ScaleFactor));
  Rect().SetAnchoredPosition(*OriginalPosition + Vector2{0, offset});
  Rect().SetLocalScale({scale, scale, scale});
}

void GameTileLogoController::ChooseRanges() {
  // A clip moving from 1 to 2 passes through values such as 1.9, which still count as 1. Whole
  // numbers also make the exact float comparisons below reliable.
  const float kind = std::trunc(*TileType);
  if (kind == kTileTypeSmall) {
    SetOffsetRange(0, TallTileBigLogoVerticalOffset);
    SetScaleRange(SmallTileBigLogoScale, TallTileBigLogoScale);
  } else if (kind == kTileTypeTallToExpanded) {
    SetOffsetRange(TallTileBigLogoVerticalOffset, ExpandedTileBigLogoVerticalOffset);
    // The expanded scale has no setting of its own: it is fixed at 1, so the other scales are
    // relative to it.
    SetScaleRange(TallTileBigLogoScale, 1);
  } else if (kind == kTileTypeHugeToExpanded) {
    SetOffsetRange(HugeTileBigLogoVerticalOffset, ExpandedTileBigLogoVerticalOffset);
    SetScaleRange(HugeTileBigLogoScale, 1);
  } else if (kind == kTileTypeHugeToTall) {
    SetOffsetRange(HugeTileBigLogoVerticalOffset, TallTileBigLogoVerticalOffset);
    SetScaleRange(HugeTileBigLogoScale, TallTileBigLogoScale);
  }
}

void GameTileLogoController::SetOffsetRange(float start, float target) {
  _startOffset = start;
  _targetOffset = target;
}

void GameTileLogoController::SetScaleRange(float start, float target) {
  _startScale = start;
  _targetScale = target;
}

void GameTileLogoScaler::OnUpdate(float) {
  const float kind = std::trunc(*TileType);
  if (kind == kTileTypeSmall) SetScaleRange(SmallTileBigLogoScale, TallTileBigLogoScale);
  if (kind == kTileTypeTallToExpanded) SetScaleRange(TallTileBigLogoScale, 1);
  if (kind == kTileTypeHugeToExpanded) SetScaleRange(HugeTileBigLogoScale, 1);
  // Until a known kind has been seen, the range is 0 to 1, so the scale equals the clamped factor.
  const float scale = Lerp(_startScale, _targetScale, Clamp01(Factor));
  Rect().SetLocalScale({scale, scale, scale});
}

void GameTileLogoScaler::SetScaleRange(float start, float target) {
  _startScale = start;
  _targetScale = target;
}

}  // namespace qs::effects
