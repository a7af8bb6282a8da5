/*
 * Checks that the icons of an objective's games are released exactly once, whether their loads
 * have succeeded, failed or not ended yet.
 */
#include <gtest/gtest.h>

#include "client/features/missions/active_objective.h"
#include "client/features/missions/testing/fake_game_icons.h"

namespace qs::missions {
namespace {

TEST(GameIcons, AreReleasedOnceWhateverBecameOfTheirLoads) {
  const auto container = Make<Container>();
  container->Bind<FakeGameIcons>().As<lobby::IGameTilesAssetLoader>();
  auto& loader = container->Get<FakeGameIcons>();
  ActiveObjective objective;
  for (const char* name : {"loaded", "broken", "slow", ""}) {
    const auto game = objective.Games.emplace_back(container->Create<GameInfo>());
    game->SpriteSheetName = name;
    game->LoadAssets();
  }
  // Four games were told to load, but only three references were taken.
  EXPECT_EQ(loader.References, 3);

  const auto sprite = Make<Sprite>();
  loader.Loads["loaded"].TrySetResult(sprite);
  loader.Loads["broken"].TrySetException(std::make_exception_ptr(IoException("no bundle")));
  objective.Dispose();
  // A second release would push the count below 0.
  objective.Dispose();
  // This result comes after the disposal; the icon stays cancelled, while the loads that ended
  // earlier keep their outcome.
  loader.Loads["slow"].TrySetResult(sprite);

  EXPECT_EQ(loader.References, 0);
  EXPECT_EQ(objective.Games[0]->GameIcon().Result(), sprite);
  EXPECT_THROW(objective.Games[1]->GameIcon().Result(), IoException);
  EXPECT_TRUE(objective.Games[2]->GameIcon().IsCancelled());
  EXPECT_FALSE(objective.Games[3]->GameIcon().IsDone());
}

}  // namespace
}  // namespace qs::missions
