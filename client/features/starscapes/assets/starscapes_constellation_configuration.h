#pragma once

#include <vector>

#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"
#include "engine/math.h"

namespace qs::starscapes {

// Joins two stars, by their places in the constellation.
struct StarscapesLinearLineData {
  Setting<int> StarAIndex{"StarAIndex"};
  Setting<int> StarBIndex{"StarBIndex"};
};

// How a constellation is drawn.
class StarscapesConstellationConfiguration final : public DataAsset {
 public:
  Setting<std::vector<Vector2>> StarPositions{"_starPositions"};
  RecordList<StarscapesLinearLineData> LineDatas{"_lineDatas"};
  Asset<const Sprite> ConstellationImage{"_constellationImage"};
  // The art has them, but nothing is drawn with them.
  Setting<float> BackgroundAlphaMin{"_backgroundAlphaMin", 0.4f};
  Setting<float> BackgroundAlphaMax{"_backgroundAlphaMax", 0.8f};
  // Stars without a position are placed at random within it.
  Setting<float> ExcessiveStarsDistributionRadius{"_excessiveStarsDistributionRadius", 100};
};

}  // namespace qs::starscapes
