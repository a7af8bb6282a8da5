/*
 * Tries the lobby's small and expanded tiles with the sandbox's games, outside the lobby's own
 * list. The fixture starts the client first, because the tiles need its models, art and bundles.
 * Small tiles come from a pool and are set up by hand, while the expanded tile gets a presenter
 * and is opened for one game after another. The tests then read the labels, tap and drag, and
 * watch whether the expanded tile still holds a game.
 */
#include <set>

#include "client/core/assets/asset_bundles_service.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/lobby/tiles/expanded_game_tile_view.h"
#include "client/features/lobby/tiles/game_tile_view.h"
#include "client/features/lobby/tiles/template_pool.h"
#include "client/gui/views/presenter.h"
#include "engine/input/input_system.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

// The sandbox's tile templates with its games, on a canvas of their own.
class GameTileJourney : public Journey {
 protected:
  GameTileJourney() { StartToLobby(); }

  std::shared_ptr<lobby::GameTile> TileOf(int gameId) {
    return _stage.Get<lobby::ILobbyTilesProvider>().GetGameTile(gameId);
  }
  lobby::IGameTilesAssetLoader& Art() { return _stage.Get<lobby::IGameTilesAssetLoader>(); }
  assets::IAssetBundlesService& Bundles() { return _stage.Get<assets::IAssetBundlesService>(); }

  // Takes the steps that set up a tile: first its services, then the game, then the layout, the
  // details and the art. The art arrives later, so the tile is returned once its background has a
  // texture.
  lobby::GameTileView& ShowTile(int gameId) {
    auto& view = *_pool->GetItemFromPool(*Bundles().LoadAsset<GameObject>("GameTile"), _stage.Canvas())
                      .Get<lobby::GameTileView>();
    view.Initialise(*_pool, Bundles());
    view.SetGameTile(TileOf(gameId), false);
    view.Configure(0);
    view.CreateSlotMeta();
    view.LoadArt(Art());
    _stage.WaitUntil([&] { return view.BackgroundImage->GetTexture() != nullptr; }, 60);
    return view;
  }

  lobby::ExpandedGameTileView& CreateExpandedTile() {
    auto& view = *_stage.Open(*Bundles().LoadAsset<GameObject>("ExpandedGameTile")).Get<lobby::ExpandedGameTileView>();
    _stage.Get<views::PresenterBinder>().CreatePresenter(view);
    // Resetting the view after the hide animation is what clears its game. Without it, GameTile
    // would not turn null after a tap outside.
    view.OnHideAnimationComplete += {&view, &lobby::ExpandedGameTileView::Reset};
    return view;
  }
  // Waits for the art and for the end of the growing animation, so that a tap afterwards meets the
  // tile at its final place.
  void Expand(lobby::ExpandedGameTileView& view, int gameId) {
    view.Open(TileOf(gameId), Art(), Bundles());
    _stage.WaitUntil([&] { return view.BackgroundImage->GetTexture() && view.Model().IsMaximizeAnimationFinished(); });
  }

  // Created before the constructor's body runs and kept until the fixture goes, so it outlives the
  // tiles' use in a test.
  const std::shared_ptr<lobby::TemplatePool> _pool = Make<lobby::TemplatePool>();
};

TEST_F(GameTileJourney, TilesShowTheirGamesAndTheirJackpotsTick) {
  const std::pair<int, const char*> footers[] = {{11, "New"}, {13, "Coming soon"}, {15, "Locked"}};
  for (const auto& [gameId, footer] : footers) EXPECT_EQ(_stage.TextOf(ShowTile(gameId).FooterParent), footer);
  EXPECT_TRUE(ShowTile(10).Body->LockBadge->IsActiveInHierarchy());
  // The time left changes from run to run, so the form is checked and not the value, as in "12:34"
  // or "1:02:03".
  EXPECT_THAT(_stage.TextOf(ShowTile(3), "Main/Timer"), testing::MatchesRegex(".*[0-9]:[0-9][0-9]"));
  EXPECT_EQ(_stage.TextOf(ShowTile(20), "Ticker2"), "7,500");

  _stage.Wait(12);  // until the second values have arrived
  for (const int gameId : {1, 2}) {
    auto& tile = ShowTile(gameId);
    // A set keeps equal texts once. Ten frames must give ten entries, so a ticker that stands
    // still for a single frame fails.
    std::set<std::string> values;
    for (int frame = 0; frame < 10; ++frame) {
      _stage.Step();
      tile.UpdateJackpotTickers();
      values.insert(_stage.TextOf(tile, "Ticker0"));
    }
    EXPECT_EQ(values.size(), 10u) << "game " << gameId;
  }
}

TEST_F(GameTileJourney, OnlyATapOutsideClosesTheExpandedTile) {
  auto& view = CreateExpandedTile();
  Expand(view, 40);
  Tap({view, "Card"});
  // A drag that begins on the card must not count as a tap outside either.
  _stage.Drag({view, "Card"}, {-200, 0});
  _stage.Wait(1);
  EXPECT_NE(view.GameTile(), nullptr);
  _stage.TapAt({1, 1});
  // Time for the hide animation, after which the reset has cleared the game.
  _stage.Wait(0.4f);
  EXPECT_EQ(view.GameTile(), nullptr);

  // A tap on a small tile that is pressed and released within one frame.
  auto& small = ShowTile(40);
  small.BackgroundClick += [&](int) { view.Open(TileOf(40), Art(), Bundles()); };
  const Vector2 point = Reach::ForTap(small.Body->BackgroundButton->Owner()).Point;
  // No frame is stepped between press and release, so both reach the input system together. The
  // click must not get lost.
  _stage.Engine().Get<InputSystem>().PressPointer(0, point);
  _stage.Engine().Get<InputSystem>().ReleasePointer(0, point);
  _stage.Wait(1);
  EXPECT_NE(view.GameTile(), nullptr);
}

TEST_F(GameTileJourney, ThePlayButtonOpensAGameThatIsEnabled) {
  auto& view = CreateExpandedTile();
  // These games are locked or still to come, so their expanded tiles show a play button that can't
  // be tapped.
  for (const int unavailable : {10, 13, 15}) {
    Expand(view, unavailable);
    EXPECT_FALSE(_stage.CanTap(view.Body->PlayButton)) << "game " << unavailable;
  }
  // The same view is opened again for an enabled game, so the button has to recover from the
  // disabled state.
  Expand(view, 1);
  Tap(view.Body->PlayButton);
  WaitForWords("Any row wins");
  // The words can appear before the request is counted, hence the wait for exactly one load.
  _stage.WaitUntil([&] { return CountRequests("POST /games/load/{id}") == 1; });
}

}  // namespace
}  // namespace qs::sandbox
