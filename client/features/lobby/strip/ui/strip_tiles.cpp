/*
 * Gives the tiles near the viewport a view from the pool and takes it back when they leave.
 * Rearrange carries the views of unchanged game tiles over to a new layout, and Show then releases
 * what is out of range and creates what is missing. _shownTileIds says which tile stands at which
 * index, while the two view maps go by tile id, so Create and Release have to keep them in step.
 * Group settings and art arrive later, after the view is already visible.
 */
#include "client/features/lobby/strip/ui/strip_tiles.h"

#include <set>
#include <utility>

#include "api/init/records.h"
#include "client/features/lobby/data/game_tile_group_configuration.h"
#include "client/features/lobby/strip/ui/crm_tile_view.h"
#include "client/features/lobby/strip/ui/game_tiles_container.h"
#include "client/features/lobby/strip/ui/strip_groups.h"
#include "client/features/lobby/tiles/game_tile_view.h"
#include "client/features/lobby/tiles/template_pool.h"

namespace qs::lobby {

StripTiles::StripTiles(Parts parts, StripServices services, const StripMetrics& metrics,
                       std::shared_ptr<StripGroups> groups)
    : _parts(std::move(parts)),
      _services(std::move(services)),
      _metrics(metrics),
      _groups(std::move(groups)),
      _templatePool(Make<TemplatePool>()) {}

void StripTiles::Rearrange(std::span<const GameTileTransform> layout) {
  // Starts with every shown tile as a candidate for release, and the loop takes out those that
  // stay. If tiles 17 and 18 were shown and only 17 is in the new layout, now at index 6,
  // _shownTileIds ends as {6: 17} and 18 is released.
  std::set<int> released;
  for (const auto& [index, tileId] : std::exchange(_shownTileIds, {})) released.insert(tileId);
  for (const GameTileTransform& each : layout) {
    GameTileView* view = FindGameTileView(each.Tile->Id());
    // The id alone is not enough: a new tile object under the same id needs a freshly set up view.
    // CRM tiles are not found here at all, so they are released too, and Show creates them again.
    if (!view || view->GameTile() != each.Tile) continue;
    released.erase(each.Tile->Id());
    _shownTileIds[each.Index] = each.Tile->Id();
    view->Configure(each.Index);
    Place(*view, each);
  }
  for (const int tileId : released) Release(tileId);
}

// Releases first, so that the entering tiles reuse the views of the leaving ones.
void StripTiles::Show(std::span<const GameTileTransform> tiles) {
  for (auto each = _shownTileIds.begin(); each != _shownTileIds.end();) {
    // Copies the pair, because the tile id is still needed after erase has destroyed the entry.
    const auto [index, tileId] = *each;
    // Testing the two ends is sufficient because the tiles are consecutive. If 3 to 7 were shown
    // and 5 to 9 are wanted, 3 and 4 are released here and 8 and 9 are created below.
    if (!tiles.empty() && index >= tiles.front().Index && index <= tiles.back().Index) {
      ++each;
    } else {
      each = _shownTileIds.erase(each);
      Release(tileId);
    }
  }
  // What is left lies within the wanted range, so equal counts mean that nothing is missing. This
  // also ends Clear, where both counts are zero.
  if (_shownTileIds.size() == tiles.size()) return;
  for (const GameTileTransform& each : tiles) {
    if (_shownTileIds.try_emplace(each.Index, each.Tile->Id()).second) Create(each);
  }
  // A tile is drawn after its right neighbour, because its jackpot link reaches over that neighbour.
  for (auto each = tiles.rbegin(); each != tiles.rend(); ++each) {
    if (GameTileView* view = FindGameTileView(each->Tile->Id())) view->Owner().MoveToEnd();
  }
}

void StripTiles::UpdateJackpotTickers() {
  for (const auto& [id, view] : _gameTileViews) view->UpdateJackpotTickers();
}

void StripTiles::UpdateCrmTiles() {
  for (const auto& [id, view] : _crmTileViews) ShowStoredCrms(*view);
}

void StripTiles::Dispose() {
  // The views must be back in the pool before the pool itself is disposed of.
  Clear();
  _templatePool->Dispose();
}

void StripTiles::Create(const GameTileTransform& place) {
  if (const auto game = std::dynamic_pointer_cast<GameTile>(place.Tile)) {
    CreateGameTile(game, place);
  } else if (const auto crm = std::dynamic_pointer_cast<CrmTile>(place.Tile)) {
    CreateCrmTile(crm, place);
  }
}

void StripTiles::CreateGameTile(const std::shared_ptr<GameTile>& tile, const GameTileTransform& place) {
  GameTileView& view = _templatePool->GetItemFromPool(*_parts.GameTileTemplate, *_parts.Content);
  _gameTileViews[tile->Id()] = &view;
  view.Initialise(*_templatePool, _services.AssetBundles);
  view.SetGameTile(tile, place.IsFiller);
  if (auto group = tile->GameTileGroupSubcategory()) Spawn(ApplyGroupSettings(&view, std::move(group)));
  view.Configure(place.Index);
  view.Owner().SetName(tile->GameTileSettings()->DisplayName);
  view.Owner().SetActive(true);
  view.CreateSlotMeta();
  view.AnimateGameTileParts();
  view.UpdateAnimations();
  view.BackgroundClick += {this, &StripTiles::OnGameTileClicked};
  Place(view, place);

  // Neighbours go by tile id, not by the place in the strip.
  if (GameTileView* left = FindGameTileView(tile->Id() - 1)) left->SetRightNeighbourTile(view);
  if (GameTileView* right = FindGameTileView(tile->Id() + 1)) view.SetRightNeighbourTile(*right);
  view.LoadArt(_services.TileArt);
}

void StripTiles::CreateCrmTile(const std::shared_ptr<CrmTile>& tile, const GameTileTransform& place) {
  CrmTileView& view = _templatePool->GetItemFromPool(*_parts.CrmTileTemplate, *_parts.Content);
  _crmTileViews[tile->Id()] = &view;
  view.Initialise(tile, *_templatePool);
  view.Owner().SetActive(true);
  view.CrmTileClicked += {this, &StripTiles::OnCrmTileClicked};
  view.CrmTileChanged += {this, &StripTiles::OnCrmTileChanged};
  Place(view, place);
  ShowStoredCrms(view);
}

void StripTiles::Place(Component& view, const GameTileTransform& place) const {
  PlaceInStrip(view.Rect(), place.X, _metrics.Scale);
  // Only the width is set here, and without the scale, which goes to PlaceInStrip alone.
  view.Rect().SetSize(Axis::Horizontal, static_cast<float>(_metrics.TileWidth));
}

Task<> StripTiles::ApplyGroupSettings(Handle<GameTileView> view, SubcategoryPtr group) {
  const int generation = view->Generation();
  const auto configuration = co_await _groups->LoadConfiguration(group->AssetId);
  // During the load the view may have been destroyed, or returned to the pool and given to another
  // tile. The generation tells the second case, in which these settings would land on the wrong
  // tile.
  if (!view || view->Generation() != generation) co_return;
  // The configuration can be null, since LoadConfiguration may return a null fallback.
  if (configuration && configuration->GameTileBorderOverride) {
    view->SetGameTileBorderOverride(configuration->GameTileBorderOverride);
  }
  if (JackpotBarView* bar = _groups->SharedJackpotBarOf(group)) view->SetSharedJackpotBar(*bar);
}

void StripTiles::ShowStoredCrms(CrmTileView& view) const {
  const auto& stored = _services.Crms.StoredCrms();
  // A tile without stored data keeps what Initialise gave it.
  if (const auto found = stored.find(view.TileId()); found != stored.end()) view.SetCurrentTilesData(found->second);
}

void StripTiles::Release(int tileId) {
  // The left neighbour stays on screen and must not keep a link to a view that the pool may hand
  // to another tile.
  if (GameTileView* left = FindGameTileView(tileId - 1)) left->ClearRightNeighbourTile();
  // Taking the view out of the map first means that FindGameTileView can no longer return it once
  // it is in the pool.
  if (const auto game = _gameTileViews.extract(tileId)) {
    GameTileView& view = *game.mapped();
    view.BackgroundClick -= {this, &StripTiles::OnGameTileClicked};
    view.Reset();
    _templatePool->PutItemBackInPool(view);
  } else if (const auto crm = _crmTileViews.extract(tileId)) {
    CrmTileView& view = *crm.mapped();
    view.Reset();
    view.CrmTileClicked -= {this, &StripTiles::OnCrmTileClicked};
    view.CrmTileChanged -= {this, &StripTiles::OnCrmTileChanged};
    _templatePool->PutItemBackInPool(view);
  }
}

GameTileView* StripTiles::FindGameTileView(int tileId) const {
  const auto found = _gameTileViews.find(tileId);
  return found == _gameTileViews.end() ? nullptr : found->second.Get();
}

}  // namespace qs::lobby
