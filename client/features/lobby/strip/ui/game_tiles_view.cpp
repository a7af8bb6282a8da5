#include "client/features/lobby/strip/ui/game_tiles_view.h"

#include <algorithm>
#include <cmath>

#include "base/scope_guard.h"
#include "client/features/lobby/data/game_tile_group_asset_loader.h"
#include "client/features/lobby/data/game_tiles_group_organizer.h"
#include "client/features/lobby/strip/ui/strip_groups.h"
#include "client/features/lobby/strip/ui/strip_tiles.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/motion/rect_tweens.h"

namespace qs::lobby {
namespace {

constexpr float kFocusSecondsPerTile = 0.01f;
constexpr float kSecondsToNewStart = 0.4f;

}  // namespace

std::vector<GameObject*> GameTilesView::GetListOfTemplatesToPreload() const {
  return {&_containerTemplate.Original().Owner()};
}

void GameTilesView::Initialize() {
  RootView::Initialize();
  RenewTexture();
  _expandedGameTileView->Owner().SetActive(false);
  _expandedGameTileView->OnHideAnimationComplete += {this, &GameTilesView::OnExpandedTileHidden};
  // AddSubView also adds the nested parts.
  for (views::SubView* part : _container->Owner().GetAllInChildren<views::SubView>()) {
    const GameObject* parent = part->Owner().Parent();
    const bool isOutermost = !parent || !parent->GetInParents<views::SubView>();
    if (isOutermost && part == part->Owner().Get<views::SubView>()) AddSubView(*part);
  }
  _goToBeginningButton->Clicked += {this, &GameTilesView::GoToBeginning};
  _container->ScrollRect->DragOccured += {this, &GameTilesView::OnDragEnded};
  // Not OnLateUpdate: that would run before the scroll view has moved the content.
  Engine::Current().At(Moment::LateUpdate) += {this, &GameTilesView::OnFrameUpdated};
}

void GameTilesView::Dispose() {
  RootView::Dispose();
  Engine::Current().At(Moment::LateUpdate) -= {this, &GameTilesView::OnFrameUpdated};
  EndAnimation();
  _expandedGameTileView->Reset();
  if (_tiles) _tiles->Dispose();
  _meshGraphicRawTexture->SetEnabled(false);
  std::exchange(_container, nullptr)->Dispose();
}

// The container is not a child, so it would outlive a view that failed to open.
void GameTilesView::OnDestroyed() {
  RootView::OnDestroyed();
  if (_container) Destroy(_container->Owner());
}

void GameTilesView::SetServices(const StripServices& services) {
  _services.emplace(services);
  _groups = Make<StripGroups>(*_container, services, Metrics(), _defaultGameTileGroup.Get(), ViewCancellationToken());
  const StripTiles::Parts parts{&_container->Content().Owner(), &_gameTileTemplate.Original(),
                                &_crmTileTemplate.Original()};
  _tiles = Make<StripTiles>(parts, services, Metrics(), _groups);
  _tiles->GameTileClicked += {this, &GameTilesView::OnGameTileClicked};
  _tiles->CrmTileClicked += {this, [this](std::shared_ptr<crm::ICrmTileData> crm) { CrmTileClicked(std::move(crm)); }};
  _tiles->CrmTileChanged +=
      {this, [this](const std::string& current, const std::string& previous) { CrmTileChanged(current, previous); }};
}

void GameTilesView::CreateTiles(const LobbyTileList& tiles) {
  IGameTilesGroupOrganizer& organizer = _services->Organizer;
  const auto groupData = _services->GroupAssets.GameTileGroupData();
  const StripLayout former = std::exchange(
      _layout, StripLayout(organizer.OrganizeGameTilesGroups(tiles, groupData.get()), organizer, Metrics()));
  for (const GameTileTransform& each : _layout.Transforms()) {
    if (each.OpensGroup) _groups->Place(each.OpensGroup, each.X);
  }
  _container->Content().SetSize(Axis::Horizontal, static_cast<float>(_layout.Width()));
  _tiles->Rearrange(_layout.Transforms());
  KeepInPlace(former);
  UpdateVisibleTilesInViewport();
}

LobbyTileList GameTilesView::CurrentLobbyTiles() const {
  LobbyTileList tiles;
  for (const GameTileTransform& each : _layout.Transforms()) tiles.push_back(each.Tile);
  return tiles;
}

void GameTilesView::UpdateCrmTiles() { _tiles->UpdateCrmTiles(); }

void GameTilesView::RefreshStrip() {
  if (ContentX() != _shownContentX || ViewportWidth() != _shownViewportWidth) UpdateVisibleTilesInViewport();
  _tiles->UpdateJackpotTickers();
}

void GameTilesView::FocusOnGameTile(int gameId) {
  if (const GameTileTransform* tile = _layout.FindGame(gameId)) {
    _container->Content().SetAnchoredPosition(
        {ContentXThatCentres(*tile, Metrics().ScaledTileWidth()), _container->Content().AnchoredPosition().Y});
  }
}

void GameTilesView::FocusOnGameTileAndExpand(int gameId) {
  const GameTileTransform* tile = _layout.FindGame(gameId);
  if (!tile) return;
  // Looks for the game again, because the tiles may be laid out anew during the animation.
  const auto expand = [this, gameId] {
    if (const GameTileTransform* found = _layout.FindGame(gameId)) Expand(*found);
  };
  // Unlike FocusOnGameTile, this leaves the scale out.
  AnimateToPosition(ContentXThatCentres(*tile, static_cast<float>(_minimizedTileWidth)), expand);
}

void GameTilesView::SetLobbyVisibility(bool isFullscreenViewShown) {
  if (!_container) return;
  _container->Owner().SetActive(!isFullscreenViewShown);
  Owner().SetActive(!isFullscreenViewShown);
}

StripMetrics GameTilesView::Metrics() const {
  return {.Scale = _gameTileScale,
          .ScreenPadding = _screenPaddingForGameTiles,
          .TileWidth = _minimizedTileWidth,
          .GroupPadding = _groupPadding,
          .TileMargin = _gameTileRenderBoundPadding,
          .GroupMargin = _tileGroupRenderBoundPadding};
}

float GameTilesView::ContentXThatCentres(const GameTileTransform& tile, float tileWidth) const {
  return ViewportWidth() / 2 - (tileWidth / 2 + static_cast<float>(tile.X));
}

void GameTilesView::RenewTexture() {
  _meshGraphicRawTexture->Texture = _container->RenewTexture();
  _meshGraphicRawTexture->MarkDirty();
}

void GameTilesView::UpdateVisibleTilesInViewport() {
  _shownContentX = ContentX();
  _shownViewportWidth = ViewportWidth();
  if (_shownContentX >= 0) _goToBeginningButtonView->Hide();
  _tiles->Show(_layout.InRange(_shownContentX, _shownViewportWidth));
  _groups->UpdateVisibleTileGroupsInViewport();
}

// Moves the content so that the player sees the same tiles in the same place. But new offers come at the strip's start,
// so they glide in if he sees it. If offers go, the scroll view springs back to the start by itself.
void GameTilesView::KeepInPlace(const StripLayout& former) {
  if (_activeGameFocusTween) return;  // it leads to a place of its own
  const bool isAtStart = (ContentX() >= 0 || _glideToStart) && !_container->ScrollRect->IsDragging();
  for (const GameTileTransform& each : former.InRange(ContentX(), ViewportWidth())) {
    const auto now = std::ranges::find(_layout.Transforms(), each.Tile, &GameTileTransform::Tile);
    if (now == _layout.Transforms().end()) continue;
    if (now->X == each.X) return;
    _container->ScrollRect->ShiftContent({static_cast<float>(each.X - now->X), 0});
    _glideToStart.Kill();
    if (isAtStart && ContentX() < 0) {
      RectTransform& content = _container->Content();
      _glideToStart = TweenAnchoredPosition(content, {0, content.AnchoredPosition().Y}, kSecondsToNewStart);
    }
    return;
  }
}

void GameTilesView::AnimateToPosition(float x, Action completed) {
  AnimationStarted();
  _container->StopScrolling();
  _glideToStart.Kill();
  EndAnimation();
  const float seconds = std::abs(x - ContentX()) / static_cast<float>(_minimizedTileWidth) * kFocusSecondsPerTile;
  const auto complete = [this, completed = std::move(completed)] {
    _activeGameFocusTween.reset();
    const ScopeGuard end([this] { AnimationEnded(); });
    completed();
  };
  RectTransform& content = _container->Content();
  _activeGameFocusTween = TweenAnchoredPosition(content, {x, content.AnchoredPosition().Y}, seconds)
                              .SetEase(Easing::OutQuad)
                              .OnComplete({this, complete});
}

// Stops the animation where it is, without its completion action.
void GameTilesView::EndAnimation() {
  if (const auto tween = std::exchange(_activeGameFocusTween, std::nullopt)) {
    tween->Kill();
    AnimationEnded();
  }
}

void GameTilesView::Expand(const GameTileTransform& place) {
  const auto tile = std::dynamic_pointer_cast<GameTile>(place.Tile);
  if (!tile) return;
  // The tile has yet to grow under the finger, and whoever taps beside it closes it.
  Engine::Current().Get<InputSystem>().IgnoreSecondTap();
  const int index = place.Index;  // closing the previous tile runs listeners, which may replace the layout
  {
    _isReplacingOpenTile = !_expandedGameTileView->IsClosing();
    const ScopeGuard replaced([this] { _isReplacingOpenTile = false; });
    _expandedGameTileView->Open(tile, _services->TileArt, _services->AssetBundles);
  }
  Maximized(*tile, index);
}

// Touches are matched to tiles through the camera, so its texture must have the size of the screen.
void GameTilesView::OnFrameUpdated() {
  if (!IsLive() || !_tiles) return;
  if (!_container->TextureFitsScreen()) RenewTexture();
  if (_container->ScrollRect->IsDragging()) _glideToStart.Kill();
  RefreshStrip();
}

void GameTilesView::OnDragEnded(float velocity) {
  if (velocity > 0 && ContentX() < 0) {
    _goToBeginningButtonView->Show();
  } else {
    _goToBeginningButtonView->Hide();
  }
}

void GameTilesView::GoToBeginning() {
  _goToBeginningButtonView->Hide();
  AnimateToPosition(0);
}

void GameTilesView::OnExpandedTileHidden() {
  _expandedGameTileView->Reset();
  if (!_isReplacingOpenTile) Minimized();
}

}  // namespace qs::lobby
