#include <gtest/gtest.h>

#include <map>

#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/missions/active_objective.h"
#include "engine/graphics/sprite.h"

namespace qs::missions {
namespace {

struct IconLoader final : lobby::IGameTilesAssetLoader {
  Task<std::shared_ptr<Sprite>> LoadMissionIcon(std::string name) override {
    ++References;
    return Loads[name].GetTask();
  }
  void RemoveReference(const std::string&) override { --References; }
  bool HasReferences(const std::string&) const override { return References > 0; }
  Task<lobby::LobbyGameTileAssets> LoadGameTileTexture(std::string) override { throw Exception("not an icon"); }
  Task<lobby::ExpandedLobbyGameTileAssets> LoadExpandedAssets(std::string) override { throw Exception("not an icon"); }

  std::map<std::string, CompletionSource<std::shared_ptr<Sprite>>> Loads;
  int References = 0;
};

TEST(GameIcons, AreReleasedOnceWhateverBecameOfTheirLoads) {
  const auto container = Make<Container>();
  container->Bind<IconLoader>().As<lobby::IGameTilesAssetLoader>();
  auto& loader = container->Get<IconLoader>();
  ActiveObjective objective;
  for (const char* name : {"loaded", "broken", "slow", ""}) {
    const auto game = objective.Games.emplace_back(container->Create<GameInfo>());
    game->SpriteSheetName = name;
    game->LoadAssets();
  }
  EXPECT_EQ(loader.References, 3);

  const auto sprite = Make<Sprite>();
  loader.Loads["loaded"].TrySetResult(sprite);
  loader.Loads["broken"].TrySetException(std::make_exception_ptr(IoException("no bundle")));
  objective.Dispose();
  objective.Dispose();
  loader.Loads["slow"].TrySetResult(sprite);

  EXPECT_EQ(loader.References, 0);
  EXPECT_EQ(objective.Games[0]->GameIcon().Result(), sprite);
  EXPECT_THROW(objective.Games[1]->GameIcon().Result(), IoException);
  EXPECT_TRUE(objective.Games[2]->GameIcon().IsCancelled());
  EXPECT_FALSE(objective.Games[3]->GameIcon().IsDone());
}

}  // namespace
}  // namespace qs::missions
