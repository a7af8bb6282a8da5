/*
 * Drives two screens of a slot game inside a staged client: the preloader shown while a game
 * loads, and the debug panel over a running game. The preloader tests own both inputs of the view,
 * the progress property and the artwork that the stage holds back, so each test decides when
 * either changes. The fixture starts the client before a view is opened. The debug test uses the
 * stage's scripted player and steps frames to see what the presenter copies into the view.
 */
#include <fstream>

#include "client/features/lobby/game_tile_configuration.h"
#include "client/features/slots/player/slot_game_debug_view.h"
#include "client/features/slots/session/test/session_stage.h"
#include "client/features/slots/slot_game_debug_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/root_view_manager.h"
#include "engine/files/folders.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_random.h"

namespace qs::slots {
namespace {

class GamePreloaderTest : public testing::Test {
 protected:
  // The texts must be on disk before the client starts. The twelve tips share the same words, so
  // the label reads the same whichever tip is picked. Feature 1 has no texts, which lets a test
  // see how a gap is handled.
  GamePreloaderTest() {
    JsonObject texts{{"TIP_LABEL", "Tip: {0}"}};
    for (int tip = 0; tip < 12; ++tip) texts[Format("TIP:{0}", tip)] = "be lucky";
    for (const int feature : {0, 2, 3}) {
      texts[Format("alpha:FEATURE_TITLE_{0}", feature)] = Format("title {0}", feature);
      texts[Format("alpha:FEATURE_DESCRIPTION_{0}", feature)] = Format("about {0}", feature);
    }
    // The temporary stream is destroyed at the end of this statement, so the file is complete
    // before the next one starts the client.
    std::ofstream(_stage.Platform().Folders->InstalledData + "/Resources/main_en.txt") << Json(texts).ToString();
    _stage.StartToLobby();
    // From here on the artwork stays pending until a test sets the result; with no source,
    // CountingTileArt would answer at once with an empty one.
    _stage.Art->Download.emplace();
  }

  GamePreloaderView& Open(int gameId) {
    Spawn(_stage.Get<views::IRootViewManager>().OpenGamePreloader(
        std::make_shared<GamePreloaderPayload>(GamePreloaderPayload{gameId, "alpha", _progress}), true));
    _stage.WaitForView(*views::ViewDefinitions::GamePreloader);
    return *_stage.Engine().GetScene().FindAll<GamePreloaderView>().at(0);
  }

  // The skeleton has two panels.
  static void AddPanel(GamePreloaderView& view) {
    std::vector panels(view.GameFeatures.begin(), view.GameFeatures.end());
    // The copy is appended, so panels.front() stays the template, and the view then has three
    // panels with the indexes 0 to 2.
    panels.push_back(&Instantiate(*panels.front(), &view.Owner()));
    view.GameFeatures = panels;
  }

  SessionStage _stage;
  // 37.9 percent tells truncation from rounding: the view must show 37%, not 38%.
  const std::shared_ptr<bindings::BindableProperty<float>> _progress = Make<bindings::BindableProperty<float>>(0.379f);
};

TEST_F(GamePreloaderTest, ShowsTheProgressAndThenTheGamesFeatures) {
  GamePreloaderView& view = Open(7);
  EXPECT_TRUE(view.DefaultPreloaderContainer->IsActive());
  EXPECT_FALSE(view.GamePreloaderContainer->IsActive());
  EXPECT_EQ(_stage.TextOf(view.PercentageText), "37%");
  _progress->Set(1);
  EXPECT_EQ(_stage.TextOf(view.PercentageText), "100%");
  EXPECT_EQ(view.LoadingBar->Progress(), 1);

  // The third panel has to exist before the artwork arrives, because the panels are filled at that
  // moment.
  AddPanel(view);
  view.TipsText->TranslationKey = "TIP_LABEL";
  const auto tile = GrowData<app::LobbyGameTileConfiguration>();
  tile->PreloaderFeatureColor = Color{1, 0, 0, 1};
  const auto wild = std::make_shared<Sprite>();
  const auto iconOfTemplate = view.GameFeatures[1]->Icon->GetSprite();
  // Feature 1 has no text, 2 has no sprite, and 3 is beyond the number of panels.
  _stage.Art->Download->TrySetResult(lobby::ExpandedLobbyGameTileAssets{tile, {wild, wild, nullptr, wild}, nullptr});

  EXPECT_FALSE(view.DefaultPreloaderContainer->IsActive());
  EXPECT_TRUE(view.GamePreloaderContainer->IsActive());
  EXPECT_EQ(_stage.TextOf(view.TipsText), "Tip: be lucky");
  EXPECT_EQ(_stage.TextOf(view.GameFeatures[0]->Title), "title 0");
  EXPECT_EQ(view.GameFeatures[0]->Icon->GetSprite(), wild);
  // Features without text take no panel, so feature 2 moves up into panel 1.
  EXPECT_EQ(_stage.TextOf(view.GameFeatures[1]->Description), "about 2");
  EXPECT_EQ(view.GameFeatures[1]->Icon->GetSprite(), iconOfTemplate);
  EXPECT_EQ(*view.GameFeatures[1]->Background->Tint, *tile->PreloaderFeatureColor);
  // Features 0 and 2 fill two panels. Feature 3 has a text and a sprite, but its index is not
  // below the panel count of 3, so it does not move into the free panel, which is switched off.
  EXPECT_FALSE(view.GameFeatures[2]->Owner().IsActive());
  EXPECT_THAT(_stage.Platform().Log->Texts(LogKind::Warning),
              testing::Contains(testing::HasSubstr("Localisation key alpha:FEATURE_TITLE_1 not found.")));
}

TEST_F(GamePreloaderTest, IgnoresWhatArrivesAfterItHasClosed) {
  // The handle turns false once the view is destroyed, which the wait below relies on.
  const Handle view = &Open(7);
  EXPECT_TRUE(_stage.Art->HasReferences("alpha_art"));
  _stage.Get<views::IRootViewManager>().OpenGame();
  _stage.WaitUntil([&] { return !view; });
  EXPECT_THAT(_stage.Art->References, testing::IsEmpty());
  _progress->Set(1);
  _stage.Art->Download->TrySetResult();
  _stage.Step();  // the stage fails the test if either touched the destroyed view
}

TEST_F(GamePreloaderTest, ShowsOnlyTheDefaultForAnUnknownGame) {
  EXPECT_TRUE(Open(99).DefaultPreloaderContainer->IsActive());
  EXPECT_FALSE(_stage.Shows("37%"));
  EXPECT_THAT(_stage.Platform().Log->Texts(LogKind::Warning),
              testing::Contains(testing::HasSubstr("Game Tile data not found : 99: alpha")));
}

TEST(SlotGameDebugPresenterTest, FollowsThePlayerWhileThePanelIsOn) {
  SessionStage stage;
  stage.StartToLobby();
  stage.Loader().OpenGame(7);
  stage.WaitForGame();
  ScriptedPlayer& player = *stage.Provider->Player;
  auto& view = stage.Open<SlotGameDebugView>();
  view.Initialize();
  stage.Get<views::PresenterBinder>().CreatePresenter(view);
  EXPECT_FALSE(view.DebugPanel->IsActive());

  player.Spin();
  stage.Step();
  // The spin is already running, but the text still has the old state: it is not refreshed while
  // the panel is off.
  EXPECT_EQ(stage.TextOf(view.DebugInfo), "Playing: False, AutoSpin: False, Interactable: True");
  EXPECT_EQ(view.TriggerPanel->Alpha(), 0.5f);
  stage.Get<SlotGameDebugModel>().SetDebugPanelEnabled(true);
  stage.Step();
  EXPECT_TRUE(view.DebugPanel->IsActive());
  EXPECT_EQ(stage.TextOf(view.DebugInfo), "Playing: True, AutoSpin: False, Interactable: True");

  player.FinishSpin();
  // No step is needed here: the end of the spin reaches the view directly, and the trigger panel
  // goes from 0.5 back to 1.
  EXPECT_EQ(view.TriggerPanel->Alpha(), 1);
  view.TriggerButtonPressed(12);
  EXPECT_THAT(player.TriggeredFeatures, testing::ElementsAre(12));
}

}  // namespace
}  // namespace qs::slots
