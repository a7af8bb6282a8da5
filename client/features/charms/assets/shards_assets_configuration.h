/*
 * Pairs shard types with their icons in a list of records held by one data asset.
 */
#pragma once

#include <memory>

#include "client/features/charms/models/charms_shard_type.h"
#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"

namespace qs::charms {

struct ShardsAssetData {
  Setting<CharmsShardType> Type{"Type"};
  Asset<const Sprite> Icon{"Icon"};
};

class ShardsAssetsConfiguration final : public DataAsset {
 public:
  RecordList<ShardsAssetData> Assets{"_asset"};

  // Returns null if the art lacks the type.
  std::shared_ptr<const Sprite> GetIcon(CharmsShardType type) const {
    // The search follows the list's order, so if two entries share a type, the first one's icon is
    // returned.
    for (const auto& each : Assets) {
      if (each->Type == type) return each->Icon;
    }
    return nullptr;
  }
};

}  // namespace qs::charms
