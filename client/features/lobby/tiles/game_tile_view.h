#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/task.h"
#include "client/features/lobby/game_tile_template_configuration.h"
#include "client/features/lobby/tiles/game_tile_sub_views.h"
#include "client/features/missions/tiles/game_tile_mission_badges_view.h"
#include "client/gui/effects/components/tile_light_controller.h"

namespace qs::assets {
class IAssetBundlesService;
}
namespace qs::effects {
class IAnimatedGameTilePart;
}

namespace qs::lobby {

class QuellstarEffect;
class SlotMetaView;
class TemplatePool;

// The small tile of a game. The strip takes it from the pool and calls Initialise, SetGameTile, Configure,
// CreateSlotMeta and LoadArt; it calls Reset before it puts the view back.
class GameTileView final : public Component {
 public:
  Ref<RawImage> BackgroundImage{"BackgroundImage"};
  Ref<GameTileBodySubView> Body{"_tileBodySubView"};
  Ref<GameTileExtraPanelsSubView> ExtraPanels{"_extraPanelsSubView"};
  Ref<GameObject> FooterParent{"footerParent"};
  Ref<GameObject> HeaderParent{"headerParent"};
  Ref<GameObject> SlotMetaParent{"_slotMetaParent"};
  Ref<effects::TileLightController> TileLight{"tileLightController"};
  Ref<missions::GameTileMissionBadgesView> MissionBadges{"_gameTileMissionBadgesView", Presence::Optional};
  Asset<app::GameTileTemplateConfiguration> TemplateConfiguration{"_gameTileTemplateConfiguration"};
  Ref<Image> Border{"_gameTileBorder"};
  Ref<Image> BorderOverride{"_gameTileBroderOverride"};

  Event<int> BackgroundClick;  // the index given to Configure
  Event<> OnTileVisualsReady;  // the art and the jackpot bar are shown

  // Null while the view is in the pool.
  const std::shared_ptr<lobby::GameTile>& GameTile() const { return _gameTile; }
  // Changes with every Reset. After a wait, compare it and not the tile: a pooled view may show the same tile again.
  int Generation() const { return _generation; }
  // The tile's own bar or its group's. Null if it has none.
  JackpotBarView* JackpotBar() const { return _jackpotBar.Get(); }

  // The pool must have been created with Make.
  void Initialise(TemplatePool& pool, assets::IAssetBundlesService& assetBundles);
  void SetGameTile(std::shared_ptr<lobby::GameTile> tile, bool isFillerTile);
  void SetGameTileBorderOverride(std::shared_ptr<const Sprite> border);
  // Shows the group's bar in place of the tile's own.
  void SetSharedJackpotBar(JackpotBarView& bar);
  void Configure(int gameTileIndex);
  void CreateSlotMeta();

  // Shows the loading state and then the art or the failure, and preloads the expanded art half a second later. The
  // view owns the reference to the art: Reset releases it and drops a result that arrives later.
  void LoadArt(IGameTilesAssetLoader& loader);

  void SetRightNeighbourTile(GameTileView& neighbour);
  void ClearRightNeighbourTile();

  void AnimateGameTileParts();
  void UpdateAnimations();
  void UpdateJackpotTickers();  // call once a frame
  void TogglePersistanceContainer(bool isShown);

  // Releases the art, returns the tile's parts to the pool, and deactivates the view.
  void Reset();

 private:
  void OnDestroyed() override { _art.Release(); }
  void OnBackgroundClicked() { BackgroundClick(_gameTileIndex); }
  void CreateFooter();
  void HandleDailyMissionUpdate();
  void HandlePersistenceMissionUpdate();

  Task<> LoadAndShowArt(IGameTilesAssetLoader& loader, std::string spriteSheetName);
  void StartLoading();
  void SetConfiguration(std::shared_ptr<Texture> background,
                        std::shared_ptr<app::LobbyGameTileConfiguration> configuration);
  void SetError(GameTileConfigurationStatus status) { Body->SetLoadingFailedAssets(*_gameTile, status); }

  void ConfigureAndInitialiseJackpotBar();
  void CreateJackpotBar();
  void ReleaseJackpotBar();
  bool ShouldUpdateJackpotBar() const;
  bool HasSameJackpot(const lobby::GameTile& other) const;
  void RefreshLinks();
  template <class Part>
  void PutBack(Handle<Part>& part);

  Handle<TemplatePool> _pool;
  assets::IAssetBundlesService* _assetBundles = nullptr;
  std::shared_ptr<lobby::GameTile> _gameTile;
  bool _isFillerTile = false;
  int _gameTileIndex = 0;
  int _generation = 0;

  TileArtReference _art;
  std::shared_ptr<app::LobbyGameTileConfiguration> _configuration;  // null until the art has arrived
  Handle<JackpotBarView> _jackpotBar;
  bool _hasSharedJackpotBar = false;
  Handle<GameObject> _footer;
  Handle<SlotMetaView> _slotMetaView;
  Handle<GameTileView> _rightNeighbour;
  Handle<QuellstarEffect> _linkEffect;
  Handle<JackpotBarView> _linkedBar;  // where the link effect ends
  std::optional<std::vector<Handle<effects::IAnimatedGameTilePart>>> _animatedParts;
};

}  // namespace qs::lobby
