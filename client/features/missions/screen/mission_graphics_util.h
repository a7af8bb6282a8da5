#pragma once

#include <memory>

#include "engine/assets/asset_field.h"
#include "engine/assets/data_asset.h"
#include "engine/graphics/sprite.h"

namespace qs::assets {
class IAssetBundlesService;
}
namespace qs::slots {
class IGameModel;
}

namespace qs::missions {

// A game's art for missions, from the game's bundle.
class MissionGameConfiguration final : public DataAsset {
 public:
  Asset<Sprite> GameLogoImage{"GameLogoImage", Presence::Optional};
};

struct MissionGraphicsUtil {
  // Returns null for an unknown game, or if its art is not loaded.
  static std::shared_ptr<Sprite> GetGameLogo(int gameId, const slots::IGameModel& games,
                                             assets::IAssetBundlesService& bundles);
};

}  // namespace qs::missions
