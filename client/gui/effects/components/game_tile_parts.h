#pragma once

#include "client/gui/effects/components/animated_game_tile_part.h"
#include "engine/graphics/canvas_parts.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// The values of a TileType setting: which change of size the tile is making. The settings are floats, so that clips can
// change them; only the whole part counts.
constexpr float kTileTypeSmall = 0;  // to tall
constexpr float kTileTypeTallToExpanded = 1;
constexpr float kTileTypeHugeToExpanded = 2;
constexpr float kTileTypeHugeToTall = 3;

// Shifts a tile's background while the tile grows.
class GameTileBackgroundController final : public Component, public IAnimatedGameTilePart {
 public:
  Setting<Vector2> TileBackgroundAnchor{"TileBackgroundAnchor"};
  Setting<Vector2> TileBackgroundOffset{"TileBackgroundOffset"};
  Setting<float> OffsetFactor{"OffsetFactor"};  // 0 to 1

  void UpdateAnimation() override;

 private:
  float _savedOffsetFactor = -1;
};

// Moves and scales a tile's logo while the tile grows.
class GameTileLogoController final : public Component, public IAnimatedGameTilePart {
 public:
  Setting<float> TileType{"TileType"};
  Ref<IMask> LogoMask{"LogoMask", Presence::Optional};
  Setting<bool> IsBigLogoMasked{"IsBigLogoMasked", true};

  Setting<Vector2> OriginalPosition{"OriginalPosition"};
  Setting<float> TallTileBigLogoVerticalOffset{"TallTileBigLogoVerticalOffset"};
  Setting<float> HugeTileBigLogoVerticalOffset{"HugeTileBigLogoVerticalOffset"};
  Setting<float> ExpandedTileBigLogoVerticalOffset{"ExpandedTileBigLogoVerticalOffset"};
  Setting<float> VerticalOffsetFactor{"VerticalOffsetFactor"};  // 0 to 1

  Setting<float> SmallTileBigLogoScale{"SmallTileBigLogoScale"};
  Setting<float> TallTileBigLogoScale{"TallTileBigLogoScale"};
  Setting<float> HugeTileBigLogoScale{"HugeTileBigLogoScale"};
  Setting<float> ScaleFactor{"ScaleFactor"};  // 0 to 1

  void UpdateAnimation() override;

  // These ranges last only while TileType is none of the known kinds.
  void SetOffsetRange(float start, float target);
  void SetScaleRange(float start, float target);

 private:
  void ChooseRanges();

  float _startOffset = 0;
  float _targetOffset = 0;
  float _startScale = 1;
  float _targetScale = 1;
};

// Only scales a logo, and does so in every frame.
class GameTileLogoScaler final : public Component {
 public:
  Setting<float> TileType{"TileType"};
  Setting<float> SmallTileBigLogoScale{"SmallTileBigLogoScale"};
  Setting<float> TallTileBigLogoScale{"TallTileBigLogoScale"};
  Setting<float> HugeTileBigLogoScale{"HugeTileBigLogoScale"};
  Setting<float> Factor{"Factor"};  // 0 to 1

 private:
  void OnUpdate(float) override;
  void SetScaleRange(float start, float target);

  float _startScale = 0;
  float _targetScale = 1;
};

}  // namespace qs::effects
