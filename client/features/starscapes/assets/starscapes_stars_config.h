#pragma once

#include <vector>

#include "client/features/starscapes/assets/sector_constellation_items_config.h"
#include "engine/assets/asset_field.h"
#include "engine/math.h"

namespace qs::starscapes {

// A constellation on a sector's map.
struct SectorBuilderStar {
  Setting<int> AdminId{"admin_id"};
  Setting<std::vector<int>> DependentAdminIds{"dependent_admin_ids"};  // for authors; the map uses the backend's
  Setting<Vector2> Position{"Position"};
};

// The layout of a sector.
class StarscapesStarsConfig final : public DataAsset {
 public:
  Asset<SectorConstellationItemsConfig> ItemsConfig{"ItemsConfig", Presence::Optional};
  RecordList<SectorBuilderStar> ConstellationDependencies{"constellation_dependencies"};
};

}  // namespace qs::starscapes
