/*
 * Checks the smaller parts around the strikes: the bar of weekly levels, two containers that lay
 * out rewards, and the lobby's widget and banners. The layout tests run on a bare stage, set the
 * sizes first and compare positions with worked numbers. The lobby tests start the whole game,
 * attach one part to the lobby's root view and then follow it through completed objectives and
 * rounds. They use the model of the running game, so a part sees the same state as it would in
 * play.
 */
#include <cmath>

#include "api/shared/records.h"
#include "api/zarnel_strike/records.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/zarnel/strikes/test/strikes_fixture.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_lobby_presenter.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_weekly_rewards_view.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/grown.h"
#include "engine/scene/scene.h"

namespace qs::zarnel {
namespace {

// Builds a week with levels 1 to levels, where level is the player's. Each gets one pack, because
// levels without an orb are left out of the data.
ZarnelStrikesData WeekOf(int level, int levels) {
  api::zarnel_strike::ZarnelStrike period;
  period.CurrentLevel = level;
  for (int i = 1; i <= levels; ++i) {
    period.LevelRewards.push_back(std::make_shared<api::zarnel_strike::ZarnelStrikeLevelReward>(
        api::zarnel_strike::ZarnelStrikeLevelReward{.Level = i, .Rewards = {rewards::samples::Pack("orb")}}));
  }
  return ZarnelStrikesData(period);
}

TEST(ZarnelStrikesWeeklyRewards, OpenAtThePlayersLevel) {
  struct {
    int Level;
    int Levels;
    float ContentX;
    // The first 100 of 1336 are filled at level 1, and the rest grows evenly up to the last level.
    // Level 4 of 7 has made 3 of 6 steps, so half of the rest is added. Level 0 leaves the bar
    // empty, and a single level fills it.
    float Progress;
  } const cases[] = {
      {1, 7, -100, 100.0f / 1336},                               // the bar begins before the first tile
      {4, 7, -700, 100.0f / 1336 + (1 - 100.0f / 1336) * 0.5f},  // the tile is in the middle
      {7, 7, -1000, 1},                                          // the content ends
      {0, 7, -100, 0},
      {1, 1, 0, 1},
  };
  for (const auto& each : cases) {
    // A new stage for each case keeps tiles and scroll positions of the last one out.
    views::ViewStage stage;
    auto& tile = stage.Open<ZarnelStrikesWeeklyRewardTile>();
    tile.Rect().SetSize(Axis::Horizontal, 200);
    auto& view = stage.Open<ZarnelStrikesWeeklyRewardsView>();
    view.TileTemplate.Set(&tile);
    view.Scroll->Viewport = nullptr;
    // The widths have to be set before Configure, which places the content by them. From level 1
    // to 4 it moves three tiles of 200, from -100 to -700. Level 7 would lead to -1300, but the
    // content ends at -1000.
    view.Scroll->Rect().SetSize(Axis::Horizontal, 1000);
    view.Configure(WeekOf(each.Level, each.Levels));
    EXPECT_FLOAT_EQ(view.Scroll->Content->LocalPosition().X, each.ContentX) << each.Level;
    EXPECT_FLOAT_EQ(view.ProgressBar->Progress(), each.Progress) << each.Level;
    const auto tiles = view.TilesContainer->Owner().GetAllInChildren<ZarnelStrikesWeeklyRewardTile>();
    ASSERT_EQ(tiles.size(), static_cast<std::size_t>(each.Levels));
    // A divider leads to the next tile, so the last one has none.
    EXPECT_FALSE(tiles.back()->Divider->IsActive());
  }
}

TEST(CircularRewardsContainer, PlacesRewardsByTheirNumber) {
  // Five rewards stand on a circle of radius 50, half the width set below, from the top clockwise
  // in steps of 72 degrees. The second is at 50 * sin 72 = 47.6 and 50 * cos 72 = 15.5, rounded to
  // 48 and 15. Fewer rewards move closer together, and a single one takes the centre.
  const std::pair<std::size_t, std::vector<std::pair<int, int>>> cases[] = {
      {1, {{0, 0}}},
      {2, {{27, 0}, {-27, 0}}},
      {4, {{0, 35}, {35, 0}, {0, -35}, {-35, 0}}},
      {5, {{0, 50}, {48, 15}, {29, -40}, {-29, -40}, {-48, 15}}},
  };
  Stage stage;
  auto& container = stage.Open<CircularRewardsContainer>();
  container.Container->SetSize(Axis::Horizontal, 100);
  for (const auto& [count, places] : cases) {
    // The container is used again for each count, so SetRewards has to replace the earlier rewards
    // instead of adding to them.
    container.SetRewards(std::vector(count, rewards::samples::Coins()));
    std::vector<std::pair<int, int>> found;
    for (const auto& each : container.Container->Owner().Children()) {
      const Vector3 position = each->Rect().LocalPosition();
      found.emplace_back(std::lround(position.X), std::lround(position.Y));
    }
    EXPECT_EQ(found, places);
  }
}

TEST(LinearContainer, ShrinksManyItems) {
  Stage stage;
  auto& track = stage.Open<LinearContainer>();
  track.Rect().SetSize(Axis::Horizontal, 945);
  track.Container->SetSize(Axis::Horizontal, 130);
  // Seven items still fit at full size, and twice as many are halved. The last one ends at 130,
  // the container's width, in both cases, while a single item stays at 0.
  for (const auto& [count, scale] : {std::pair(1, 1.0f), {7, 1.0f}, {14, 0.5f}}) {
    // Clear is told how many items will follow, and the scale is adjusted only after all of them
    // have been added.
    track.Clear(static_cast<std::size_t>(count));
    for (int i = 0; i < count; ++i) track.AddChild(stage.Canvas().AddChild("Item"));
    track.AdjustScale();
    const auto& last = track.Container->Owner().Children().back()->Rect();
    EXPECT_FLOAT_EQ(last.LocalScale().X, scale);
    EXPECT_FLOAT_EQ(last.LocalPosition().X, count == 1 ? 0.0f : 130.0f);
  }
}

// Places single parts in the running lobby, so they can be tested without the screens that
// normally hold them.
class ZarnelStrikesInTheLobbyTest : public StrikesFixture {
 protected:
  // Adds a part to the lobby's screen.
  template <class Part>
  Part& Add() {
    // Takes the first root view of the scene, so the game must have been started before a part is
    // added.
    auto& lobby = *_stage.Engine().GetScene().FindAll<views::RootView>().at(0);
    auto& part = *Instantiate(*GrowTemplate<Part>(), &lobby.Owner()).template Get<Part>();
    lobby.AddSubView(part);
    return part;
  }
};

TEST_F(ZarnelStrikesInTheLobbyTest, ShowTheDaysProgressAndWhatWaits) {
  Start();
  auto& widget = Add<ZarnelStrikesLobbyView>();
  EXPECT_EQ(widget.ProgressBar->Progress(), 0);
  EXPECT_TRUE(widget.RewardReadyPanel->IsActive());
  // The mark stands for a day on which nothing has been completed yet. It goes away with the first
  // objective.
  EXPECT_EQ(widget.RewardsCount->GetText(), "!");

  Complete("a");
  // One of the three objectives that the day's reward asks for, although the day lists a fourth.
  EXPECT_FLOAT_EQ(widget.ProgressBar->Progress(), 1.0f / 3);
  EXPECT_FALSE(widget.RewardReadyPanel->IsActive());
  _uncollected = {Uncollected(1, "zarnel_strike_objective", "day_a", Coins(1)),
                  Uncollected(2, "zarnel_strike_objective", "day_a", Coins(2)),
                  Uncollected(3, "zarnel_strike_objective", "day_b", Coins(3))};
  Complete("b");
  _stage.Wait(1);
  EXPECT_TRUE(widget.RewardReadyPanel->IsActive());
  // Counts objectives, not rewards: two of the three rewards belong to "a", so the number is 2.
  EXPECT_EQ(widget.RewardsCount->GetText(), "2");

  widget.StrikesButton->Click();
  _stage.WaitForView(*views::ViewDefinitions::ZarnelStrikesView);
}

TEST_F(ZarnelStrikesInTheLobbyTest, HaveABannerThatWaitsForARound) {
  Start();
  auto& container = Add<ZarnelStrikesNotificationContainer>();
  const auto banner = [&] {
    return container.Container->GetInChildren<ZarnelStrikesObjectiveNotificationView>(Search::All);
  };
  Complete("a");
  _stage.WaitUntil(banner);
  EXPECT_EQ(Model().ShownNotifications, 1);
  EXPECT_TRUE(banner()->OpenFeatureButton->Interactable);
  EXPECT_FALSE(banner()->SpinningPanel->IsActive());

  _stage.Wait(2);
  // A round locks the banner's button and shows its other panel, so a tap cannot lead away from
  // the game.
  _player->PlayStarted();
  EXPECT_FALSE(banner()->OpenFeatureButton->Interactable);
  EXPECT_TRUE(banner()->SpinningPanel->IsActive());
  _player->PlayEnded();
  _stage.Wait(2);
  // The banner has been up for 2 seconds before the round and 2 after it, and its time counts from
  // the end of the round.
  ASSERT_TRUE(banner()) << "its time has started again";
  _player->PlayStarted();
  _player->PlayEnded();
  // A second round does not start the time anew, or the banner would outlast these 2 seconds as it
  // did above.
  _stage.WaitUntil([&] { return !banner(); }, 2);
  EXPECT_EQ(Model().ShownNotifications, 0);

  Complete("b");
  _stage.WaitUntil(banner);
  banner()->OpenFeatureButton->Click();
  _stage.WaitForView(*views::ViewDefinitions::ZarnelStrikesView);
}

TEST_F(ZarnelStrikesInTheLobbyTest, HaveNoBannerOnceTheyHaveEnded) {
  Start();
  Complete("a");
  _status = {{"zarnel_strikes", JsonArray()}};
  Refresh();
  // The banner was queued while the week was still running, but the container comes only after its
  // end. It has to drop the banner instead of showing it late.
  auto& container = Add<ZarnelStrikesNotificationContainer>();  // as after a screen that banners wait for
  _stage.Wait(2);
  EXPECT_FALSE(container.Container->GetInChildren<ZarnelStrikesObjectiveNotificationView>(Search::All));
}

}  // namespace
}  // namespace qs::zarnel
