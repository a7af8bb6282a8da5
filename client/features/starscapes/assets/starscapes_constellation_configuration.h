#pragma once

#include <cstddef>
#include <vector>

#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"
#include "engine/math.h"

namespace qs::starscapes {

// Joins two stars, by their places in the constellation.
struct StarscapesLinearLineData {
  Setting<int> StarAIndex{"StarAIndex"};
  Setting<int> StarBIndex{"StarBIndex"};

  // Whether a constellation with so many stars has both.
  bool Joins(std::size_t stars) const {
    const auto exists = [&](int index) { return index >= 0 && static_cast<std::size_t>(index) < stars; };
    return exists(StarAIndex) && exists(StarBIndex);
  }
};

// How a constellation is drawn.
class StarscapesConstellationConfiguration : public DataAsset {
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

// The same for the constellation that comes with a season's art.
class ConstellationConfiguration final : public StarscapesConstellationConfiguration {};

}  // namespace qs::starscapes
