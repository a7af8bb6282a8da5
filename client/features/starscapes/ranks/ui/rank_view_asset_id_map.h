#pragma once

#include <string>

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::starscapes {

// Names the badge of each level of the battle pass.
class RankViewAssetIdMap final : public DataAsset {
 public:
  struct MapEntry {
    Setting<std::string> BattlePassAssetId{"BattlePassAssetId"};
    Setting<std::string> RankViewAssetId{"RankViewAssetId"};
  };
  RecordList<MapEntry> AssetIdMap{"_assetIdMap"};

  // Ignores the letter case, and returns lower case. An id that is not in the map names the badge itself.
  std::string GetAssetId(const std::string& battlePassAssetId) const;
};

}  // namespace qs::starscapes
