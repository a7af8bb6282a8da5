/*
 * Keeps the result of the latest organising for later lookups: the tiles of each group, and the
 * group that each borrowed tile fills.
 */
#pragma once

#include "client/core/wiring/model.h"
#include "client/features/lobby/data/game_tiles_group_organizer.h"

namespace qs::lobby {

class GameTilesGroupOrganizer final : public Model, public IGameTilesGroupOrganizer {
 public:
  void Reset() override {
    _groupMap.clear();
    _filledGroups.clear();
  }

  const GroupMap& GameTilesGroupMap() const override { return _groupMap; }
  LobbyTileList OrganizeGameTilesGroups(const LobbyTileList& tiles, const GameTileGroupData* data) override;
  SubcategoryPtr GetGameTileGroupConfigForGameTileId(const ILobbyTile& tile) const override;

 private:
  using Fillers = std::map<int, LobbyTileList>;  // by the id of the tile that they follow

  Fillers ChooseFillers(const LobbyTileList& tiles, const GameTileGroupData& data);
  // Claims up to count tiles in _filledGroups, so what a call finds depends on the calls before
  // it.
  LobbyTileList TakeFillers(const LobbyTileList& tiles, std::size_t count, const SubcategoryPtr& group);
  // Needs _filledGroups as ChooseFillers left it, because claimed tiles are dropped from their old
  // places.
  LobbyTileList Reordered(const LobbyTileList& tiles, const Fillers& fillers);

  GroupMap _groupMap;
  std::map<int, SubcategoryPtr> _filledGroups;  // by the filler's tile id
};

}  // namespace qs::lobby
