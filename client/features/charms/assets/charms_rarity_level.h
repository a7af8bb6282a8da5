#pragma once

#include <string>
#include <string_view>

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::charms {

// The level of each rarity. A charm's icon shows one star more than this level.
class CharmsRarityLevel final : public DataAsset {
 public:
  struct RarityLevel {
    Setting<std::string> Rarity{"Rarity"};  // in lower case
    Setting<int> Level{"Level"};
  };

  // Ignores case. Returns -1 for an unknown rarity.
  int GetLevelFromRarity(std::string_view rarity) const;

  RecordList<RarityLevel> RarityLevels{"RarityLevels"};
};

}  // namespace qs::charms
