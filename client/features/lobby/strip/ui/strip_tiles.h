#pragma once

#include <map>
#include <memory>
#include <span>
#include <string>

#include "base/task.h"
#include "client/features/lobby/strip/impl/strip_layout.h"
#include "client/features/lobby/strip/impl/strip_services.h"
#include "engine/scene/game_object.h"

namespace qs::crm {
class ICrmTileData;
}

namespace qs::lobby {

class CrmTileView;
class GameTileView;
class StripGroups;
class TemplatePool;

// The views of the tiles near the viewport. They come from a pool, and go back to it when their tile leaves.
class StripTiles final : public Object {
 public:
  struct Parts {
    Handle<GameObject> Content;
    Handle<const GameTileView> GameTileTemplate;
    Handle<const CrmTileView> CrmTileTemplate;
  };

  StripTiles(Parts parts, StripServices services, const StripMetrics& metrics, std::shared_ptr<StripGroups> groups);

  Event<int> GameTileClicked;  // with the tile's index in the strip
  Event<std::shared_ptr<crm::ICrmTileData>> CrmTileClicked;
  Event<const std::string&, const std::string&> CrmTileChanged;

  // Call with each new layout. A game's tile that is still in it keeps its view, so that neither its picture nor a tap
  // is interrupted.
  void Rearrange(std::span<const GameTileTransform> layout);
  // Gives these tiles a view and takes it from all others. The tiles must be consecutive, and from the latest layout.
  void Show(std::span<const GameTileTransform> tiles);
  void Clear() { Show({}); }
  void UpdateJackpotTickers();
  void UpdateCrmTiles();
  // Releases all art and destroys all views.
  void Dispose();

 private:
  void Create(const GameTileTransform& place);
  void CreateGameTile(const std::shared_ptr<GameTile>& tile, const GameTileTransform& place);
  void CreateCrmTile(const std::shared_ptr<CrmTile>& tile, const GameTileTransform& place);
  void Place(Component& view, const GameTileTransform& place) const;
  Task<> ApplyGroupSettings(Handle<GameTileView> view, SubcategoryPtr group);
  void ShowStoredCrms(CrmTileView& view) const;
  void Release(int tileId);
  GameTileView* FindGameTileView(int tileId) const;

  void OnGameTileClicked(int index) { GameTileClicked(index); }
  void OnCrmTileClicked(std::shared_ptr<crm::ICrmTileData> crm) { CrmTileClicked(std::move(crm)); }
  void OnCrmTileChanged(const std::string& current, const std::string& previous) { CrmTileChanged(current, previous); }

  const Parts _parts;
  const StripServices _services;
  const StripMetrics _metrics;
  const std::shared_ptr<StripGroups> _groups;
  const std::shared_ptr<TemplatePool> _templatePool;

  std::map<int, int> _shownTileIds;  // by the index in the strip
  // Both by tile id.
  std::map<int, Handle<GameTileView>> _gameTileViews;
  std::map<int, Handle<CrmTileView>> _crmTileViews;
};

}  // namespace qs::lobby
