#pragma once

#include <exception>
#include <optional>
#include <unordered_map>

#include "base/container.h"
#include "client/features/lobby/game_tiles_asset_loader.h"

namespace qs {
class Bundle;
}
namespace qs::assets {
class IAssetBundlesProviderModel;
class IAssetBundlesService;
class IWebCacheLoader;
}  // namespace qs::assets

namespace qs::lobby {

// Runs one load at a time for each game. A game's textures come and go with its references; its bundle, tile
// configuration and mission icon stay for as long as the application runs.
class GameTilesAssetLoader final : public Object, public IGameTilesAssetLoader {
 public:
  // A download waits while more than this many are running, so one more than this can run at once.
  static constexpr int SimultaneousDownloadsLimit = 10;

  Task<LobbyGameTileAssets> LoadGameTileTexture(std::string spriteSheetName) override;
  Task<ExpandedLobbyGameTileAssets> LoadExpandedAssets(std::string spriteSheetName) override;
  Task<std::shared_ptr<Sprite>> LoadMissionIcon(std::string spriteSheetName) override;
  void RemoveReference(const std::string& spriteSheetName) override;
  bool HasReferences(const std::string& spriteSheetName) const override;

 private:
  enum class GameTileBundleState { NotLoaded, Loading, Loaded };

  struct GameTileBundle {
    std::string Name;
    int ReferenceCount = 0;
    GameTileBundleState State = GameTileBundleState::NotLoaded;
    bool OperationInProcess = false;
    std::exception_ptr LastException;  // of the latest operation

    std::shared_ptr<Bundle> AssetBundle;
    std::shared_ptr<app::LobbyGameTileConfiguration> LobbyGameTileConfiguration;
    std::shared_ptr<Texture> SmallBackgroundTexture;
    std::shared_ptr<Texture> ExpandedBackgroundTexture;
    std::optional<std::vector<std::shared_ptr<Sprite>>> Features;
    std::shared_ptr<Sprite> MissionIcon;

    Task<LobbyGameTileAssets> LoadTileArt();
    Task<ExpandedLobbyGameTileAssets> LoadExpandedArt();
    Task<std::shared_ptr<Sprite>> LoadIcon();
    Task<> LoadFeatures();
    template <class T>
    Task<> LoadIfMissing(std::shared_ptr<T>& asset, std::string suffix);

    void ThrowIfUnreferenced() const;
    void UnloadIfUnreferenced();
  };

  template <class Result>
  Task<Result> Load(std::string spriteSheetName, Task<Result> (GameTileBundle::*loadAssets)());
  Task<> Download(GameTileBundle& record);
  void RequireSpaceFor(const std::string& url) const;

  assets::IAssetBundlesProviderModel& _bundlesProvider = Inject<assets::IAssetBundlesProviderModel>();
  assets::IWebCacheLoader& _webCache = Inject<assets::IWebCacheLoader>();
  assets::IAssetBundlesService& _bundlesService = Inject<assets::IAssetBundlesService>();
  // Records are never erased, because running loads hold references to them.
  std::unordered_map<std::string, GameTileBundle> _records;
  int _downloadsInProgress = 0;
};

}  // namespace qs::lobby
