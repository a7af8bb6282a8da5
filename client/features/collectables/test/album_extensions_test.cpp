#include "client/features/collectables/album_extensions.h"

#include <gtest/gtest.h>

namespace qs::collectables {
namespace {

struct Card : IItem {
  explicit Card(ItemState state) : Now(state) {}
  ItemState State() const override { return Now; }
  ItemState Now;
};

struct Jackpot : ISpecialReward {
  bool IsAvailable() const override { return true; }
};

struct Cards : ISet {
  Cards(int id, std::vector<std::shared_ptr<IItem>> items) : Number(id), Held(std::move(items)) {}
  int Id() const override { return Number; }
  Seq<std::shared_ptr<IItem>> Items() const override { return Held; }
  bool IsCompleted() const override { return IsDone; }
  std::shared_ptr<ISpecialReward> SpecialReward() const override { return Reward; }
  int Number;
  std::vector<std::shared_ptr<IItem>> Held;
  bool IsDone = false;
  std::shared_ptr<ISpecialReward> Reward;
};

struct Tier : IBoxTier {
  int Id() const override { return 4; }
};

struct Album : IAlbum {
  int Id() const override { return 3; }
  Seq<std::shared_ptr<IBoxTierCount>> UnopenedBoxes() const override { return {}; }
  Seq<std::shared_ptr<api::collectables::IUnopenedWildcard>> Wildcards() const override { return {}; }
  Seq<std::shared_ptr<ISet>> Sets() const override { return All; }
  Seq<std::shared_ptr<IBoxTier>> BoxTiers() const override { return Tiers; }
  std::vector<std::shared_ptr<ISet>> All;
  std::vector<std::shared_ptr<IBoxTier>> Tiers;
};

TEST(AlbumExtensions, AllowTradesUntilTheCurrentAndTheJackpotSetAreComplete) {
  const auto card = std::make_shared<Card>(ItemState::Collecting);
  const auto current = std::make_shared<Cards>(1, std::vector<std::shared_ptr<IItem>>{card});
  const auto jackpot = std::make_shared<Cards>(2, std::vector<std::shared_ptr<IItem>>{});
  jackpot->Reward = std::make_shared<Jackpot>();
  jackpot->IsDone = true;
  const auto album = std::make_shared<Album>();
  album->All = {jackpot, current};

  EXPECT_TRUE(AlbumExtensions::IsTradePossibleForAlbum(album, 1));
  card->Now = ItemState::Shown;
  EXPECT_FALSE(AlbumExtensions::IsTradePossibleForAlbum(album, 1));
  jackpot->IsDone = false;
  EXPECT_TRUE(AlbumExtensions::IsTradePossibleForAlbum(album, 1));

  EXPECT_FALSE(AlbumExtensions::IsCurrentSetAndJackpotSetComplete(album, 9));
  EXPECT_FALSE(AlbumExtensions::IsTradePossibleForAlbum(nullptr, 1));
}

TEST(AlbumExtensions, FindABoxTier) {
  const auto album = std::make_shared<Album>();
  album->Tiers = {std::make_shared<Tier>()};
  EXPECT_EQ(AlbumExtensions::GetBoxTierForBoxTierId(album, 4), album->Tiers[0]);
  EXPECT_EQ(AlbumExtensions::GetBoxTierForBoxTierId(album, 5), nullptr);
  EXPECT_EQ(AlbumExtensions::GetBoxTierForBoxTierId(nullptr, 4), nullptr);
}

}  // namespace
}  // namespace qs::collectables
