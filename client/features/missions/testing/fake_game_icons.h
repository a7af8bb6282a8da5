/*
 * Hands out icon tasks that finish when the test completes the matching source in Loads, and
 * counts loads and references for it to check.
 */
#pragma once

#include <map>
#include <memory>
#include <string>

#include "base/completion_source.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "engine/graphics/sprite.h"

namespace qs::missions {

// Lets the test decide when the icon of a game arrives.
struct FakeGameIcons final : Object, lobby::IGameTilesAssetLoader {
  Task<std::shared_ptr<Sprite>> LoadMissionIcon(std::string name) override {
    ++LoadCount;
    ++References;
    // Indexing creates the source on first use, so the test can get hold of it before or after the
    // load. Two loads of one name share a source.
    return Loads[name].GetTask();
  }
  void RemoveReference(const std::string&) override { --References; }
  // One count serves all names: after loading two icons and removing one reference, this is still
  // true for both.
  bool HasReferences(const std::string&) const override { return References > 0; }
  Task<lobby::LobbyGameTileAssets> LoadGameTileTexture(std::string) override { throw Exception("not an icon"); }
  Task<lobby::ExpandedLobbyGameTileAssets> LoadExpandedAssets(std::string) override { throw Exception("not an icon"); }

  std::map<std::string, CompletionSource<std::shared_ptr<Sprite>>> Loads;  // by sprite sheet
  int LoadCount = 0;
  int References = 0;
};

}  // namespace qs::missions
