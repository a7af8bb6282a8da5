/*
 * Checks where the game views put their bars, panels and labels for a given screen, safe insets
 * and game rectangle. Most tests open a single view on a bare Stage and pass the rectangle in by
 * hand; the TolvarGameView test runs a whole GameStage, where the scripted player supplies it.
 * Rectangles count pixels from the top left, while the expected offsets count from the parent's
 * nearest edges, so OffsetMax comes out negative.
 */
#include <gmock/gmock.h>

#include "client/features/slots/game_screen/testing/game_stage.h"
#include "client/features/slots/game_screen/tolvar_rect_view.h"
#include "client/features/slots/game_screen/ui/tolvar_game_view.h"
#include "client/features/slots/slot_game_debug_model.h"
#include "engine/input/virtual_screen.h"

namespace qs::slots {
namespace {

TEST(GameView, FramesALandscapeGame) {
  Stage stage;
  auto& view = stage.Open<GameView>(Growth::Minimal);
  view.Initialize();
  const RectTransform& bar = *view.GameRect->Get<GameRectView>()->BottomBar;
  const float barY = bar.AnchoredPosition().Y;

  stage.Screen().Resize(2400, 1080);
  view.Configure({240, 0, 1920, 1080});
  // 2400 - 240 - 1920 leaves 240 on the right too, so the sidebars show; the game fills the
  // height, so the bottom bar hides.
  EXPECT_EQ(view.FullRect->OffsetMin(), Vector2(240, 0));
  EXPECT_EQ(view.FullRect->OffsetMax(), Vector2(-240, 0));
  EXPECT_EQ(view.Sidebars->OffsetMin().X, 240);
  EXPECT_EQ(view.Sidebars->OffsetMax().X, -240);
  EXPECT_TRUE(view.Sidebars->Owner().IsActive());
  EXPECT_FALSE(bar.Owner().IsActive());

  stage.Screen().Resize(960, 720);
  view.Configure({0, 150, 960, 540});
  // These offsets are twice the pixel distances: 150 above the game gives -300, and 720 - 150 -
  // 540 = 30 below it gives 60.
  EXPECT_EQ(view.FullRect->OffsetMin(), Vector2(0, 60));
  EXPECT_EQ(view.FullRect->OffsetMax(), Vector2(0, -300));
  EXPECT_FALSE(view.Sidebars->Owner().IsActive());
  EXPECT_EQ(bar.AnchoredPosition().Y, barY);

  stage.Screen().SetInsets(0, 20, 0, 0);
  view.Configure({0, 150, 960, 540});
  EXPECT_EQ(bar.AnchoredPosition().Y, 60);
}

TEST(GameView, FillsTheGapBelowAPortraitGame) {
  Stage stage;
  auto& view = stage.Open<GameView>(Growth::Minimal);
  auto& below = stage.Open<PortraitGameRectView>();
  view.GameRect = &below.Owner();
  view.Initialize();
  stage.Screen().Resize(1080, 2340);

  // 2340 - 412 - 1728 leaves 200 below the game for the filler; with the game at 612 nothing is
  // left.
  view.Configure({0, 412, 1080, 1728});
  EXPECT_TRUE(below.BottomBarFiller->Owner().IsActive());
  EXPECT_EQ(below.BottomBarFiller->Size().Y, 200);

  view.Configure({0, 612, 1080, 1728});
  EXPECT_FALSE(below.BottomBarFiller->Owner().IsActive());
}

TEST(TolvarGameArea, GivesTheSidesWhatTheReelsLeaveButAtLeastTheirMinimum) {
  Stage stage;
  auto& area = stage.Open<TolvarGameArea>();
  // The figures fit reels that take 0.82 * 2200 = 1804: of 3000 that leaves (3000 - 1804) / 2 /
  // 3000 = 0.19933 a side. Of 2000 it leaves only 0.049, so the minimum of 0.09 applies, as it
  // does for a width of zero.
  for (const auto& [safeWidth, side] : {std::pair{2000.0f, 0.09f}, {3000.0f, 0.19933f}, {0.0f, 0.09f}}) {
    area.Setup({0, 0, 2200, 1080}, {0, 0, safeWidth, 1080});
    EXPECT_NEAR(area.LeftPanel->FlexibleWidth, side, 1e-4);
    EXPECT_NEAR(area.RightPanel->FlexibleWidth, side, 1e-4);
    EXPECT_NEAR(area.GameArea->FlexibleWidth, 1 - 2 * side, 1e-4);
  }
}

TEST(TolvarGameView, KeepsClearOfNotchesAndBarsAndShowsItsSizesToQa) {
  GameStage stage;
  stage.Screen().Resize(2400, 1080);
  stage.Screen().SetInsets(120, 27, 0, 54);
  // Runs after the handler that GameStage adds in its constructor, so this area replaces the
  // default one.
  stage.Provider->PlayerCreated +=
      [](ScriptedPlayer& player, const GameLoadData&) { player.Area = {240, 0, 1920, 540}; };
  stage.AddToScreen<TolvarGameView>();
  stage.StartToGame();
  stage.Step();
  auto& view = stage.Shown<TolvarGameView>();
  EXPECT_EQ(view.FullRect->OffsetMin(), Vector2(120, 270));
  EXPECT_TRUE(view.BottomFill->Owner().IsActive());
  EXPECT_EQ(view.BottomFill->OffsetMax().Y, 270);

  // Both bars are 100 high.
  GameSafeArea& safeArea = *view.SafeArea;
  view.Rect().Parent()->Stretch();
  safeArea.Rect().Stretch();
  safeArea.BottomBarRect->Owner().SetParent(&view.Owner());
  safeArea.TopBarContainer->Owner().SetParent(&view.Owner());
  const auto configure = [&](float bottomBarCentre, float topBarCentre) {
    safeArea.BottomBarRect->SetPosition({0, bottomBarCentre, 0});
    safeArea.TopBarContainer->TopBarRectTransform().SetPosition({0, topBarCentre, 0});
    const RectTransform& rect = safeArea.Rect();
    safeArea.Configure();
    return std::vector{rect.AnchorMin().X, rect.AnchorMin().Y, rect.AnchorMax().X, rect.AnchorMax().Y};
  };
  using testing::FloatNear, testing::Pointwise;
  // The bars end at 0 and 1050, outside the insets, so the insets decide: 120 / 2400 = 0.05, 27 /
  // 1080 = 0.025 and 1 - 54 / 1080 = 0.95.
  EXPECT_THAT(configure(-50, 1100), Pointwise(FloatNear(1e-3f), {0.05f, 0.025f, 1.0f, 0.95f}));
  // Now the bars reach further in than the insets: up to 58 + 50 = 108, or 0.1 of 1080, and down
  // to 1022 - 50 = 972, or 0.9.
  EXPECT_THAT(configure(58, 1022), Pointwise(FloatNear(1e-3f), {0.05f, 0.1f, 1.0f, 0.9f}));

  EXPECT_FALSE(stage.Shows("TOLVAR"));
  stage.Get<SlotGameDebugModel>().SetTolvarDebugAreasEnabled(true);
  stage.LeaveGame();
  stage.OpenGame();
  EXPECT_TRUE(stage.Shows("Screen 2400 x 1080 // AR: 2"));
  EXPECT_TRUE(stage.Shows("TOLVAR 1920 x 540 // AR: 3.55"));
  EXPECT_TRUE(stage.Shows("Safe 100 x 100 // AR: 1"));
}

TEST(TolvarRectView, ScalesTheButtonAndFitsTheBarToTheGameOrTheScreen) {
  Stage stage;
  // Opens a new view for each case, as a second Initialize would scale sizes that are already
  // scaled.
  const auto layOut = [&](const Rectangle& game) -> TolvarRectView& {
    auto& view = stage.Open<TolvarRectView>();
    view.WidthDifference = 40;
    view.FullRect->Stretch();
    view.TolvarButton->SetAnchoredPosition({600, 30});
    view.Initialize(game);
    return view;
  };

  const TolvarRectView& narrow = layOut({488, 0, 944, 1080});
  EXPECT_EQ(narrow.TolvarButton->SizeDelta(), Vector2(50, 100));
  EXPECT_EQ(narrow.TolvarButton->AnchoredPosition(), Vector2(300, 30));
  EXPECT_EQ(narrow.BottomBar->SizeDelta(), Vector2(944, 100));

  // This game is four times as wide as the first, and so is the button, 200 against 50. It
  // overhangs a 1920 wide screen by 928 on each side, so the bar stays near the screen's width.
  const TolvarRectView& wide = layOut({-928, 0, 3776, 1080});
  EXPECT_EQ(wide.TolvarButton->SizeDelta(), Vector2(200, 100));
  EXPECT_EQ(wide.TolvarButton->AnchoredPosition(), Vector2(0, 30));
  EXPECT_EQ(wide.BottomBar->SizeDelta(), Vector2(1930, 110));
}

}  // namespace
}  // namespace qs::slots
