#pragma once

#include <memory>

namespace qs::assets {
class IAssetBundlesService;
}
namespace qs::crm {
class ICrmTileDataReader;
}
namespace qs::skins {
class IFeatureSkinAssetProvider;
}
namespace qs::views {
class FeatureSkinPlaceholderHelper;
}

namespace qs::lobby {

class IContentGroupingAssetProvider;
class IGameTileGroupAssetLoader;
class IGameTilesAssetLoader;
class IGameTilesGroupOrganizer;

// What the presenter gives the strip, so that it can load the content of its tiles and groups.
struct StripServices {
  assets::IAssetBundlesService& AssetBundles;
  IGameTilesAssetLoader& TileArt;
  crm::ICrmTileDataReader& Crms;
  IGameTilesGroupOrganizer& Organizer;
  IGameTileGroupAssetLoader& GroupAssets;
  IContentGroupingAssetProvider& GroupHeaders;
  skins::IFeatureSkinAssetProvider& Skins;
  std::shared_ptr<views::FeatureSkinPlaceholderHelper> SkinPlaceholders;
};

}  // namespace qs::lobby
