#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/features/lobby/data/game_tile_group_configuration.h"
#include "client/features/lobby/strip/impl/strip_layout.h"
#include "client/features/lobby/strip/impl/strip_services.h"
#include "client/features/lobby/strip/ui/crm_tile_view.h"
#include "client/features/lobby/strip/ui/game_tiles_container.h"
#include "client/features/lobby/strip/ui/go_to_beginning_button_view.h"
#include "client/features/lobby/tiles/expanded_game_tile_view.h"
#include "client/features/lobby/tiles/game_tile_view.h"
#include "client/gui/effects/mesh_graphic.h"
#include "client/gui/views/root_view.h"
#include "engine/motion/tween.h"

namespace qs::lobby {

class StripGroups;
class StripTiles;

// The lobby's strip of tiles. It shows the texture that its container is drawn into, and opens the expanded tile.
class GameTilesView final : public views::RootView {
 public:
  // Every start is followed by exactly one end, even if the animation is replaced or the view is disposed.
  Event<> AnimationStarted;
  Event<> AnimationEnded;
  Event<const GameTile&, int> Maximized;  // with the tile's index in the strip
  Event<> Minimized;
  Event<std::shared_ptr<crm::ICrmTileData>> CrmTileClicked;
  Event<const std::string&, const std::string&> CrmTileChanged;  // the current offer id, then the previous one

  std::vector<GameObject*> GetListOfTemplatesToPreload() const override;
  std::vector<GameObject*> GetListOfNonChildTemplateInstances() const override { return {&_container->Owner()}; }
  void PreInitialize() override { _container = &_containerTemplate.Create(nullptr); }
  void Initialize() override;
  void Dispose() override;

  // Call once, before anything below.
  void SetServices(const StripServices& services);
  // Replaces all tiles. Those that stay, and the headers of the groups, are kept and moved.
  void CreateTiles(const LobbyTileList& tiles);
  LobbyTileList CurrentLobbyTiles() const;
  void UpdateCrmTiles();
  // Runs by itself once a frame, after the strip has moved.
  void RefreshStrip();

  // Both do nothing if the game has no tile in the strip.
  void FocusOnGameTile(int gameId);
  void FocusOnGameTileAndExpand(int gameId);
  void RequestMinimization() { _expandedGameTileView->Hide(); }
  // Switches the strip and its camera off while a full-screen view covers them.
  void SetLobbyVisibility(bool isFullscreenViewShown);

 private:
  void OnDestroyed() override;

  StripMetrics Metrics() const;
  float ContentX() const { return _container->Content().AnchoredPosition().X; }
  float ViewportWidth() const { return _container->Viewport().Size().X; }
  float ContentXThatCentres(const GameTileTransform& tile, float tileWidth) const;
  void RenewTexture();
  void UpdateVisibleTilesInViewport();
  void KeepInPlace(const StripLayout& former);
  void AnimateToPosition(float x, Action completed = nullptr);
  void EndAnimation();
  void Expand(const GameTileTransform& place);

  void OnFrameUpdated();
  void OnDragEnded(float velocity);
  void GoToBeginning();
  void OnGameTileClicked(int index) { Expand(_layout.Transforms().at(index)); }
  void OnExpandedTileHidden();

  TemplateRef<GameTileView> _gameTileTemplate{"_gameTileTemplate"};
  TemplateRef<CrmTileView> _crmTileTemplate{"_crmTileTemplate"};
  TemplateRef<GameTilesContainer> _containerTemplate{"_containerTemplate"};
  Ref<effects::MeshGraphicRawTexture> _meshGraphicRawTexture{"_meshGraphicRawTexture"};
  Ref<Button> _goToBeginningButton{"_goToBeginningButton"};
  Ref<GoToBeginningButtonView> _goToBeginningButtonView{"_goToBeginningButtonView"};
  Setting<float> _gameTileScale{"_gameTileScale", 1};
  Setting<int> _screenPaddingForGameTiles{"_screenPaddingForGameTiles", 120};
  Setting<int> _minimizedTileWidth{"_minimizedTileWidth", 565};
  Setting<int> _groupPadding{"_groupPadding", 200};
  Setting<int> _gameTileRenderBoundPadding{"_gameTileRenderBoundPadding", 100};
  Setting<int> _tileGroupRenderBoundPadding{"_tileGroupRenderBoundPadding", 200};
  Ref<ExpandedGameTileView> _expandedGameTileView{"_expandedGameTileView"};
  Asset<GameTileGroupConfiguration> _defaultGameTileGroup{"_defaultGameTileGroup", Presence::Optional};

  Handle<GameTilesContainer> _container;
  std::optional<StripServices> _services;
  std::shared_ptr<StripGroups> _groups;
  std::shared_ptr<StripTiles> _tiles;
  StripLayout _layout;
  float _shownContentX = 0;  // with the width below, what the visible tiles were chosen for
  float _shownViewportWidth = 0;
  // The lobby stays maximised when one open tile replaces another, or a waiting popup would open between the two.
  bool _isReplacingOpenTile = false;
  // Set until AnimationEnded is raised, even if a soft restart has killed the tween.
  std::optional<Tween> _activeGameFocusTween;
  Tween _glideToStart;
};

}  // namespace qs::lobby
